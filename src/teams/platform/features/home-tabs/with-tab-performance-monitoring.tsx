import { performanceMonitor } from '@core/services/performance/monitor';
import type { NavigationEvent, TabType } from '@core/services/performance/types';
import { type ComponentType, memo, useEffect } from 'react';

/** A tab's screen that tells the performance monitor when it comes and goes. */
export function withTabPerformanceMonitoring<Props extends object>(
  Screen: ComponentType<Props>,
  tabName: string,
  tabType: TabType,
) {
  const log = (event: NavigationEvent['event']) =>
    performanceMonitor.logNavigationEvent({
      event,
      tabName,
      tabType,
      navigationId: performanceMonitor.getCurrentNavigationId(),
      timestamp: Date.now(),
    });

  function MonitoredScreen(props: Props) {
    useEffect(() => {
      if (!performanceMonitor.getIsEnabled()) return;
      log('mount');
      return () => log('unmount');
    }, []);
    return <Screen {...props} />;
  }

  const Monitored = memo(MonitoredScreen);
  Monitored.displayName = `withTabPerformanceMonitoring(${Screen.displayName || Screen.name || 'Component'})`;
  return Monitored;
}
