/*
 * Turns the figures of a time range report into findings that carry a text, the numbers behind it
 * and advice. Three private checks read the report and return undefined while their figure is at
 * or below its limit; immediateInsights runs them in a fixed order and drops the undefined
 * results. slowestPatternInsight words the finding for one learned tab pattern and tests nothing,
 * so its caller decides whether the pattern is slow enough. Nothing is stored here: the caller
 * keeps, logs and caps the results.
 */
import { PERFORMANCE_CONFIG } from './config';
import type { TimeRangeReport } from './types';

/** How long it takes to open one tab, and what that sets off. */
export interface NavigationPattern {
  fromTab: 'unknown';
  toTab: string;
  count: number;
  averageTime: number;
  slowestTime: number;
  fastestTime: number;
  /**
   * The largest number of network records seen between a press and its focus, not a sum or an
   * average.
   */
  concurrentRequests: number;
}

export interface CollectionInsight {
  type: 'bottleneck' | 'pattern' | 'warning';
  severity: 'high' | 'medium';
  title: string;
  description: string;
  data: Record<string, unknown>;
  recommendations: string[];
  timestamp: number;
}

/**
 * Read once when the module loads, so a limit changed later in PERFORMANCE_CONFIG does not reach
 * slowNavigation.
 */
const { NAVIGATION_TIMEOUT_THRESHOLD } = PERFORMANCE_CONFIG;

function slowNavigation({ averageNavigationTime }: TimeRangeReport): CollectionInsight | undefined {
  if (averageNavigationTime <= NAVIGATION_TIMEOUT_THRESHOLD) return undefined;
  return {
    type: 'bottleneck',
    severity: 'high',
    title: 'Slow Navigation Performance',
    description: `Average navigation time (${averageNavigationTime.toFixed(0)}ms) exceeds threshold (${NAVIGATION_TIMEOUT_THRESHOLD}ms)`,
    data: { averageTime: averageNavigationTime, threshold: NAVIGATION_TIMEOUT_THRESHOLD },
    recommendations: [
      'Check for API requests firing during navigation',
      'Review component mounting/unmounting patterns',
      'Consider lazy loading for heavy components',
    ],
    timestamp: Date.now(),
  };
}

function highActivity({ totalRequests, totalNavigations }: TimeRangeReport): CollectionInsight | undefined {
  // The floor of 1 keeps the ratio finite when requests came without a navigation: 4 requests and
  // 0 navigations give 4, which is above 3.
  const ratio = totalRequests / Math.max(totalNavigations, 1);
  if (ratio <= 3) return undefined;
  return {
    type: 'pattern',
    severity: 'medium',
    title: 'High Network Activity',
    description: `High ratio of network requests to navigations (${ratio.toFixed(1)}:1). This may indicate excessive API calls during navigation.`,
    data: { ratio, totalRequests, totalNavigations },
    recommendations: [
      'Review API call patterns during navigation',
      'Consider request deduplication',
      'Implement request caching where appropriate',
    ],
    timestamp: Date.now(),
  };
}

function highFailureRate({ networkSummary }: TimeRangeReport): CollectionInsight | undefined {
  const { failedRequests, totalRequests } = networkSummary;
  // With no failures the division is skipped, so an empty report gives 0 and not NaN. 2 failures
  // among 20 give 0.1: above 0.05, so it is reported, but not above 0.1, so it stays 'medium'.
  const failureRate = failedRequests > 0 ? failedRequests / totalRequests : 0;
  if (failureRate <= 0.05) return undefined;
  return {
    type: 'warning',
    severity: failureRate > 0.1 ? 'high' : 'medium',
    title: 'High Network Failure Rate',
    description: `${(failureRate * 100).toFixed(1)}% of network requests are failing`,
    data: { failureRate, failedRequests, totalRequests },
    recommendations: [
      'Check network connectivity',
      'Review API endpoint availability',
      'Implement better error handling and retries',
    ],
    timestamp: Date.now(),
  };
}

/** What a report says at once, worst first. */
export const immediateInsights = (report: TimeRangeReport): CollectionInsight[] =>
  [slowNavigation(report), highActivity(report), highFailureRate(report)].flatMap((insight) => insight ?? []);

export const slowestPatternInsight = (patternKey: string, pattern: NavigationPattern): CollectionInsight => ({
  type: 'bottleneck',
  severity: 'high',
  title: 'Slowest Navigation Pattern Identified',
  description: `Tab "${pattern.toTab}" has the slowest average navigation time (${pattern.averageTime.toFixed(0)}ms)`,
  data: { pattern, patternKey },
  recommendations: [
    `Focus optimization efforts on "${pattern.toTab}" tab`,
    'Profile component mounting and API calls for this tab',
    'Consider preloading data for this tab',
  ],
  timestamp: Date.now(),
});
