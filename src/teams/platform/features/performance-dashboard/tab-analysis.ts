/*
 * Works out what opening each tab costs in time and calls, and which single navigations had
 * trouble. Both paths relate calls to a navigation by a time window around it, though the windows
 * differ and the issues also match by id. The input should be group leaders, since an entry
 * without a duration counts as 0 ms.
 */
import { mean } from '@core/services/performance/figures';
import type { NetworkEvent } from '@core/services/performance/types';
import { type GroupedNavigation, getPerformanceLevel, groupBy, type PerformanceLevel } from './navigation-groups';

/** Calls by how long after the tab stood there they left. */
export interface RequestPatterns {
  /**
   * Includes calls that left before the navigation ended, so their delay is negative or 0.
   */
  immediate: number;
  quick: number;
  delayed: number;
  /**
   * More than 3000 ms after the end, up to the 5000 ms where the window closes.
   */
  late: number;
}

/** Times are whole milliseconds. */
export interface TabAnalysis {
  tabName: string;
  navigations: number;
  averageNavigationTime: number;
  medianNavigationTime: number;
  fastestNavigation: number;
  slowestNavigation: number;
  /**
   * Follows the mean, not the median.
   */
  performanceCategory: PerformanceLevel;
  /**
   * Counts each call given for the tab, even outside the window of its navigations.
   */
  totalApiCalls: number;
  averageApiCalls: number;
  /**
   * A call inside the windows of two navigations counts twice, here and in the patterns.
   */
  apiCallsAfterNavigation: number;
  requestPatterns: RequestPatterns;
}

export interface NavigationIssue {
  navigationId?: string;
  tabName: string;
  navigationDuration: number;
  /**
   * Calls tied to the navigation by id or by time, whatever their status.
   */
  apiCallCount: number;
  timestamp: number;
  issues: string[];
}

const endOf = ({ timestamp, duration = 0 }: GroupedNavigation) => timestamp + duration;
/**
 * Returns a test for one event, with both ends included. A navigation at 10 000 that took 100 ms,
 * with 1000 before and 5000 after, accepts 9000 to 15 100.
 */
const isAround = (navigation: GroupedNavigation, before: number, after: number) => {
  const [start, end] = [navigation.timestamp - before, endOf(navigation) + after];
  return ({ timestamp }: NetworkEvent) => timestamp >= start && timestamp <= end;
};

/**
 * Takes milliseconds since the end of the navigation. Upper limits are included: 1000 is quick,
 * 1001 delayed.
 */
function patternOf(delay: number): keyof RequestPatterns {
  if (delay <= 0) return 'immediate';
  if (delay <= 1000) return 'quick';
  return delay <= 3000 ? 'delayed' : 'late';
}

/**
 * Needs ascending numbers. An odd count gives the middle one, an even count the mean of the middle
 * two, and an empty list 0.
 */
function median(sorted: number[]): number {
  const half = Math.floor(sorted.length / 2);
  const upper = sorted[half] ?? 0;
  return sorted.length % 2 === 1 ? upper : ((sorted[half - 1] ?? upper) + upper) / 2;
}

export function analyseTab(tabName: string, navigations: GroupedNavigation[], apiCalls: NetworkEvent[]): TabAnalysis {
  // `map` has made a new array, so sorting leaves the input alone. The order also puts the fastest
  // first and the slowest last.
  const durations = navigations.map(({ duration = 0 }) => duration).sort((one, other) => one - other);
  // Measured from the end of each navigation, not from its press.
  const delays = navigations.flatMap((navigation) =>
    apiCalls.filter(isAround(navigation, 1000, 5000)).map(({ timestamp }) => timestamp - endOf(navigation)),
  );
  const requestPatterns: RequestPatterns = { immediate: 0, quick: 0, delayed: 0, late: 0 };
  for (const delay of delays) requestPatterns[patternOf(delay)] += 1;
  // Stays unrounded for the level: a mean of 299.6 is shown as 300 but still ranks as Fast.
  const average = mean(durations);
  return {
    tabName,
    navigations: navigations.length,
    averageNavigationTime: Math.round(average),
    medianNavigationTime: Math.round(median(durations)),
    fastestNavigation: durations[0] ?? 0,
    slowestNavigation: durations.at(-1) ?? 0,
    performanceCategory: getPerformanceLevel(average),
    totalApiCalls: apiCalls.length,
    averageApiCalls: navigations.length > 0 ? Math.round(apiCalls.length / navigations.length) : 0,
    apiCallsAfterNavigation: delays.filter((delay) => delay > 0).length,
    requestPatterns,
  };
}

/** Every tab that was opened, most opened first. A tab's calls are those that left while it was current. */
export function analyseTabs(navigations: GroupedNavigation[], network: NetworkEvent[]): TabAnalysis[] {
  // Only the start of a request counts, so events with another status add nothing to a tab's
  // calls.
  const started = network.filter(({ status }) => status === 'started');
  // Tabs opened equally often keep the order in which they first appear in `navigations`.
  return [...groupBy(navigations, ({ tabName }) => tabName)]
    .map(([tabName, ofTab]) => {
      const calls = started.filter(({ tabContext }) => tabContext === tabName);
      return analyseTab(tabName, ofTab, calls);
    })
    .sort((one, other) => other.navigations - one.navigations);
}

/** What was wrong with one navigation; nothing when all was well. */
export function findIssues(navigation: GroupedNavigation, network: NetworkEvent[]): NavigationIssue | undefined {
  const { navigationId, tabName, timestamp, duration = 0 } = navigation;
  // Narrower than the window in `analyseTab`: from 500 ms before the start to 3000 ms after the
  // end.
  const isNear = isAround(navigation, 500, 3000);
  // A call with the same id is related however late it is. The check for undefined keeps a
  // navigation without an id from matching all calls that have none.
  const related = network.filter(
    (event) => (navigationId !== undefined && event.navigationId === navigationId) || isNear(event),
  );
  // A call without a duration counts as 0 ms and so is never slow.
  const slow = related.filter((event) => (event.duration ?? 0) > 1000).length;
  // Each check gives either its text or false, and the filter drops the false ones. The limits
  // themselves are still fine: 2000 ms and 10 calls raise nothing.
  const issues = [
    duration > 2000 && 'Very slow navigation (>2s)',
    related.length > 10 && `High API activity (${related.length} calls)`,
    related.some(({ status }) => status === 'failed') && 'Failed API requests detected',
    slow > 0 && `${slow} slow API requests (>1s)`,
  ].filter((issue) => issue !== false);
  if (issues.length === 0) return undefined;
  return { navigationId, tabName, navigationDuration: duration, apiCallCount: related.length, timestamp, issues };
}
