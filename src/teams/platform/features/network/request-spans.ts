import type { HttpFailure, RequestConfigLike } from '@core/services/errors/http-failure';
import { performanceMonitor } from '@core/services/performance/monitor';
import { randomUuid } from '@platform/random';

/** Requests under way while the monitor is on: when each began, and where the member was. */
const spans = new Map<string, number>();

const describe = ({ url = '', method }: RequestConfigLike) => ({ url, method: method?.toUpperCase() || 'UNKNOWN' });

export function setupRequestPerformanceMonitoring<Config extends RequestConfigLike>(config: Config): Config {
  if (!performanceMonitor.getIsEnabled()) return config;
  const requestId = `physical_${randomUuid()}`;
  const timestamp = Date.now();
  spans.set(requestId, timestamp);
  config._performanceRequestId = requestId;
  performanceMonitor.logNetworkEvent({
    timestamp,
    requestId,
    ...describe(config),
    status: 'started',
    tabContext: performanceMonitor.getCurrentTab(),
    navigationId: performanceMonitor.getCurrentNavigationId(),
  });
  return config;
}

function end(config: RequestConfigLike | undefined, status: 'completed' | 'failed') {
  const requestId = config?._performanceRequestId;
  if (!config || !requestId) return;
  const startTime = spans.get(requestId);
  // A span that ends while the monitor is off is only forgotten.
  spans.delete(requestId);
  if (startTime === undefined || !performanceMonitor.getIsEnabled()) return;
  const timestamp = Date.now();
  performanceMonitor.logNetworkEvent({
    timestamp,
    requestId,
    ...describe(config),
    status,
    duration: timestamp - startTime,
  });
}

export const handleResponsePerformanceMonitoring = (response: { config?: RequestConfigLike }) =>
  end(response.config, 'completed');
export const handleErrorPerformanceMonitoring = (error: HttpFailure) => end(error.config, 'failed');
