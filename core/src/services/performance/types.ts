export type TabType = 'top' | 'bottom';

/** Times are milliseconds, moments milliseconds since the epoch. */
export interface NavigationEvent {
  event: 'tab_press' | 'tab_focus' | 'tab_blur' | 'mount' | 'unmount';
  tabName: string;
  tabType: TabType;
  /** Opened by the press of a tab; what follows is filed under it. */
  navigationId?: string;
  timestamp: number;
  duration?: number;
}

export interface NetworkEvent {
  timestamp: number;
  requestId: string;
  url: string;
  method: string;
  status: 'started' | 'completed' | 'failed' | 'cancelled';
  duration?: number;
  tabContext?: string;
  navigationId?: string;
}

/** One press of a tab and what it set off. */
export interface NavigationReport {
  navigationId: string;
  navigationDuration: number;
  tabName: string;
  tabType: TabType;
  concurrentRequests: number;
  requestsTriggeredDuringNavigation: NetworkEvent[];
  potentialBottlenecks: string[];
  timestamp: number;
  events: { navigation: NavigationEvent[]; network: NetworkEvent[] };
}

export interface TimeRangeReport {
  totalNavigations: number;
  totalRequests: number;
  averageNavigationTime: number;
  slowNavigations: NavigationReport[];
  networkSummary: {
    totalRequests: number;
    failedRequests: number;
    averageRequestTime: number;
    requestsByTab: Record<string, number>;
  };
}

export interface PerformanceIssueSet {
  slowNavigations: NavigationReport[];
  highConcurrencyEvents: NavigationReport[];
  failedRequests: NetworkEvent[];
}

export interface PerformanceStats {
  totalNavigationEvents: number;
  totalNetworkEvents: number;
  uniqueNavigations: number;
  dataCollectionStartTime: number | null;
  isEnabled: boolean;
}
