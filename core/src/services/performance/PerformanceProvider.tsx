import { appKeys } from '@platform/key-value/keys';
import { useZelkBoolean } from '@platform/key-value/zelk-storage';
import {
  type ComponentType,
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
} from 'react';
import { performanceMonitor } from './monitor';
import type { NavigationEvent, NetworkEvent, TabType } from './types';

/** The newest context value's calls; they are the same for the provider's life. */
function createCalls() {
  let counter = 0;
  return {
    logNavigationEvent: (event: Omit<NavigationEvent, 'timestamp'>) =>
      performanceMonitor.logNavigationEvent({ ...event, timestamp: Date.now() }),
    logNetworkEvent: (event: Omit<NetworkEvent, 'timestamp'>) =>
      performanceMonitor.logNetworkEvent({ ...event, timestamp: Date.now() }),
    setNavigationId: (id: string) => performanceMonitor.setCurrentNavigationId(id),
    setCurrentTab: (name: string, type: TabType) => performanceMonitor.setCurrentTab(name, type),
    getCurrentTab: () => performanceMonitor.getCurrentTab(),
    generateNavigationReport: (id: string) => performanceMonitor.generateNavigationReport(id),
    getStats: () => performanceMonitor.getPerformanceStats(),
    clearData: () => performanceMonitor.clearData(),
    /** The collection is loaded here, since members' phones never run one. */
    resetData: async () => (await import('./data-collection')).dataCollectionService.reset(),
    generateNavigationId: () => {
      counter += 1;
      return `nav_${Date.now()}_${counter}`;
    },
  };
}

type PerformanceContextValue = ReturnType<typeof createCalls> & { isEnabled: boolean };

const PerformanceContext = createContext<PerformanceContextValue | undefined>(undefined);
export default PerformanceContext;

/** Switches the monitor on and off: by its property, else by the developers' stored switch. */
export function PerformanceProvider({ children, enabled }: { children: ReactNode; enabled?: boolean }) {
  const [stored] = useZelkBoolean(appKeys.PERFORMANCE_MONITORING_ENABLED);
  const [calls] = useState(createCalls);
  const isEnabled = enabled ?? stored ?? false;
  // On before the elements inside mark that they are there, off after they have marked that they leave.
  useLayoutEffect(() => {
    if (isEnabled) performanceMonitor.setEnabled(true);
  }, [isEnabled]);
  useEffect(() => {
    if (!isEnabled) performanceMonitor.setEnabled(false);
  }, [isEnabled]);
  return <PerformanceContext.Provider value={{ ...calls, isEnabled }}>{children}</PerformanceContext.Provider>;
}

export function usePerformance(): PerformanceContextValue {
  const context = useContext(PerformanceContext);
  if (!context) throw new Error('usePerformance must be used within a PerformanceProvider');
  return context;
}

/** Marks when the calling element comes and goes; another key renews the marks. */
export function useComponentPerformanceTracking(key: string, tabType: TabType = 'top'): void {
  const { isEnabled, logNavigationEvent, getCurrentTab } = usePerformance();
  useEffect(() => {
    if (!isEnabled) return;
    const tabName = getCurrentTab() ?? '';
    logNavigationEvent({ event: 'mount', tabName, tabType });
    return () => logNavigationEvent({ event: 'unmount', tabName, tabType });
  }, [key, tabType, isEnabled]);
}

/** The marks of a tab bar: pressed, shown, left. */
export function useNavigationTracking() {
  const { isEnabled, logNavigationEvent, setNavigationId, setCurrentTab, generateNavigationId } = usePerformance();
  const mark = (event: 'tab_focus' | 'tab_blur') => (tabName: string, tabType: TabType) => {
    if (isEnabled) logNavigationEvent({ event, tabName, tabType });
  };
  return {
    isEnabled,
    startNavigation(tabName: string, tabType: TabType): string | null {
      if (!isEnabled) return null;
      const navigationId = generateNavigationId();
      setNavigationId(navigationId);
      setCurrentTab(tabName, tabType);
      logNavigationEvent({ event: 'tab_press', tabName, tabType, navigationId });
      return navigationId;
    },
    completeNavigation: mark('tab_focus'),
    blurNavigation: mark('tab_blur'),
  };
}

export function withPerformanceTracking<Props extends object>(
  Element: ComponentType<Props>,
  key: string,
  tabType: TabType = 'top',
): ComponentType<Props> {
  function Tracked(props: Props) {
    useComponentPerformanceTracking(key, tabType);
    return <Element {...props} />;
  }
  Tracked.displayName = `withPerformanceTracking(${Element.displayName || Element.name || 'Component'})`;
  return Tracked;
}
