/*
 * Records tab and network events in two capped lists and computes reports from them on demand. The
 * log methods drop excluded events, fill in a missing navigation id (and, for requests, a missing
 * tab) from the current one, and append. A shared navigation id ties a press, its focus and its
 * requests together, so setCurrentNavigationId() has to run before events that carry no id of
 * their own. Reading works in layers: generateNavigationReport() handles one id, reportsOf() many,
 * and the time range report and the issue search build on those.
 */
import { ONE_HOUR, PERFORMANCE_CONFIG } from './config';
import { countBy, distinctNavigationIds, mean } from './figures';
import { performanceLogger } from './logger';
import type {
  NavigationEvent,
  NavigationReport,
  NetworkEvent,
  PerformanceIssueSet,
  PerformanceStats,
  TabType,
  TimeRangeReport,
} from './types';

/** How long after a press without a focus requests still count as set off by it. */
const WINDOW_WITHOUT_FOCUS = 1000;

/**
 * Both ends are included. Leaving out the end makes the range open towards later times.
 */
const within =
  (start: number, end = Number.POSITIVE_INFINITY) =>
  ({ timestamp }: { timestamp: number }) =>
    timestamp >= start && timestamp <= end;

/** Records how fast tabs open and which requests they set off. Off, it costs a test of one flag. */
export class PerformanceMonitor {
  /**
   * In order of arrival, which need not be the order of their timestamps.
   */
  private navigationEvents: NavigationEvent[] = [];
  private networkEvents: NetworkEvent[] = [];
  /**
   * Taken from the stored switch once, when the instance is built; later changes come through
   * setEnabled().
   */
  private isEnabled = PERFORMANCE_CONFIG.ENABLED;
  readonly maxEvents = PERFORMANCE_CONFIG.MAX_EVENTS;
  readonly NAVIGATION_TIMEOUT_THRESHOLD = PERFORMANCE_CONFIG.NAVIGATION_TIMEOUT_THRESHOLD;
  readonly CONCURRENT_REQUEST_THRESHOLD = PERFORMANCE_CONFIG.CONCURRENT_REQUEST_THRESHOLD;
  readonly SLOW_REQUEST_THRESHOLD = PERFORMANCE_CONFIG.SLOW_REQUEST_THRESHOLD;
  private currentTab?: { name: string; type: TabType };
  private currentNavigationId?: string;

  logNavigationEvent(event: NavigationEvent) {
    if (!this.isEnabled || PERFORMANCE_CONFIG.NAVIGATION.EXCLUDE_TABS.includes(event.tabName)) return;
    // An id on the event wins over the current one. The spread makes a copy, so the caller's
    // object stays as it was.
    const record = { ...event, navigationId: event.navigationId ?? this.currentNavigationId };
    this.navigationEvents.push(record);
    this.trim();
    performanceLogger.logNavigation(`${event.event} - ${event.tabName} (${event.tabType})`, record);
  }

  logNetworkEvent(event: NetworkEvent) {
    if (!this.isEnabled) return;
    const { EXCLUDE_URLS, EXCLUDE_METHODS } = PERFORMANCE_CONFIG.NETWORK;
    // The patterns match anywhere in the address: '/analytics/x' is dropped.
    if (EXCLUDE_URLS.some((pattern) => pattern.test(event.url))) return;
    if (EXCLUDE_METHODS.includes(event.method.toUpperCase())) return;
    const record = {
      ...event,
      tabContext: event.tabContext ?? this.currentTab?.name,
      navigationId: event.navigationId ?? this.currentNavigationId,
    };
    this.networkEvents.push(record);
    this.trim();
    // Later states of a request are stored but add no line to the log.
    if (event.status !== 'started') return;
    performanceLogger.logNetwork(`${event.method} ${event.url} - Tab: ${record.tabContext}`, record);
  }

  /**
   * Runs after each append, so a list is over its limit by one at most and a single shift is
   * enough.
   */
  private trim() {
    if (this.navigationEvents.length > this.maxEvents) this.navigationEvents.shift();
    if (this.networkEvents.length > this.maxEvents) this.networkEvents.shift();
  }

  private bottlenecks(duration: number, concurrentRequests: number, network: NetworkEvent[]): string[] {
    const texts: string[] = [];
    if (duration > this.NAVIGATION_TIMEOUT_THRESHOLD) {
      texts.push(`Slow navigation: ${duration}ms (threshold: ${this.NAVIGATION_TIMEOUT_THRESHOLD}ms)`);
    }
    if (concurrentRequests > this.CONCURRENT_REQUEST_THRESHOLD) {
      texts.push(`High concurrent requests: ${concurrentRequests} (threshold: ${this.CONCURRENT_REQUEST_THRESHOLD})`);
    }
    // A record without a duration counts as 0 and so is not slow. This looks at the navigation's
    // whole traffic, not just the part before the focus.
    const slow = network.filter((event) => (event.duration ?? 0) > this.SLOW_REQUEST_THRESHOLD).length;
    if (slow > 0) texts.push(`Slow requests detected: ${slow} requests > ${this.SLOW_REQUEST_THRESHOLD}ms`);
    return texts;
  }

  generateNavigationReport(navigationId: string): NavigationReport | null {
    const isOfNavigation = (event: { navigationId?: string }) => event.navigationId === navigationId;
    const navigation = this.navigationEvents.filter(isOfNavigation);
    const press = navigation.find(({ event }) => event === 'tab_press');
    // Without a press there is no start time and no tab to report.
    if (!press) return null;
    const focus = navigation.find(({ event }) => event === 'tab_focus');
    const network = this.networkEvents.filter(isOfNavigation);
    // 0 also stands for a navigation that has no focus yet.
    const navigationDuration = focus ? focus.timestamp - press.timestamp : 0;
    const isInWindow = within(press.timestamp, focus?.timestamp ?? press.timestamp + WINDOW_WITHOUT_FOCUS);
    // Counting starts alone keeps a request from being counted again when its completion is
    // recorded under the same id.
    const triggered = network.filter((event) => event.status === 'started' && isInWindow(event));
    return {
      navigationId,
      navigationDuration,
      tabName: press.tabName,
      tabType: press.tabType,
      concurrentRequests: triggered.length,
      requestsTriggeredDuringNavigation: triggered,
      potentialBottlenecks: this.bottlenecks(navigationDuration, triggered.length, network),
      timestamp: press.timestamp,
      events: { navigation, network },
    };
  }

  reportsOf(events: NavigationEvent[]): NavigationReport[] {
    // Ids whose press is not in the store give null and drop out here.
    return distinctNavigationIds(events).flatMap((id) => this.generateNavigationReport(id) ?? []);
  }

  generateTimeRangeReport(start: number, end: number): TimeRangeReport {
    // The range picks the ids, but each report then reads the full store: a press just before the
    // start still counts if its focus falls inside.
    const reports = this.reportsOf(this.getNavigationEvents(start, end));
    const network = this.getNetworkEvents(start, end);
    const completed = network.filter(({ status }) => status === 'completed');
    return {
      totalNavigations: reports.length,
      totalRequests: network.length,
      averageNavigationTime: mean(reports.map(({ navigationDuration }) => navigationDuration)),
      slowNavigations: reports.filter((report) => report.navigationDuration > this.NAVIGATION_TIMEOUT_THRESHOLD),
      networkSummary: {
        totalRequests: network.length,
        failedRequests: network.filter(({ status }) => status === 'failed').length,
        averageRequestTime: mean(completed.map(({ duration }) => duration ?? 0)),
        requestsByTab: countBy(network, ({ tabContext }) => tabContext ?? 'unknown'),
      },
    };
  }

  detectPerformanceIssues(): PerformanceIssueSet {
    const now = Date.now();
    const isRecent = within(now - ONE_HOUR);
    return {
      slowNavigations: this.generateTimeRangeReport(now - ONE_HOUR, now).slowNavigations,
      highConcurrencyEvents: this.reportsOf(this.navigationEvents.filter(isRecent)).filter(
        ({ concurrentRequests }) => concurrentRequests > this.CONCURRENT_REQUEST_THRESHOLD,
      ),
      failedRequests: this.networkEvents.filter((event) => event.status === 'failed' && isRecent(event)),
    };
  }

  getPerformanceStats(): PerformanceStats {
    // Arrival order is no guide to the earliest time, hence the minimum over both lists; the null
    // avoids the Infinity that Math.min() gives for no arguments.
    const moments = [...this.navigationEvents, ...this.networkEvents].map(({ timestamp }) => timestamp);
    return {
      totalNavigationEvents: this.navigationEvents.length,
      totalNetworkEvents: this.networkEvents.length,
      uniqueNavigations: distinctNavigationIds(this.navigationEvents).length,
      dataCollectionStartTime: moments.length > 0 ? Math.min(...moments) : null,
      isEnabled: this.isEnabled,
    };
  }

  getNavigationEvents = (start: number, end?: number) => this.navigationEvents.filter(within(start, end));
  getNetworkEvents = (start: number, end?: number) => this.networkEvents.filter(within(start, end));

  setCurrentTab(name: string, type: TabType) {
    this.currentTab = { name, type };
  }

  getCurrentTab = () => this.currentTab?.name;

  setCurrentNavigationId(id: string) {
    this.currentNavigationId = id;
  }

  getCurrentNavigationId = () => this.currentNavigationId;

  /**
   * Turning it off stops recording but keeps what is stored, so reports can still be made.
   */
  setEnabled(isEnabled: boolean) {
    this.isEnabled = isEnabled;
  }

  getIsEnabled = () => this.isEnabled;

  /**
   * The current tab, the current navigation id and the enabled flag survive this.
   */
  clearData() {
    this.navigationEvents = [];
    this.networkEvents = [];
  }
}

export const performanceMonitor = new PerformanceMonitor();
