/*
 * Checks the dashboard's pure calculations at their limits: grouping, speed levels, tab figures,
 * issues and time slices. Three small builders fill in the fields a case doesn't care about, so a
 * test shows just the times, ids and durations that decide its result.
 */
import type { NavigationEvent, NetworkEvent } from '@core/services/performance/types';
import { sliceActivity } from './activity';
import { type GroupedNavigation, getPerformanceLevel, groupNavigations } from './navigation-groups';
import { analyseTab, findIssues } from './tab-analysis';

/**
 * Without a `navigationId` the event belongs to no navigation and has to stand alone.
 */
const mark = (event: NavigationEvent['event'], timestamp: number, navigationId?: string): NavigationEvent => ({
  event,
  timestamp,
  navigationId,
  tabName: 'Rent',
  tabType: 'bottom',
});
/**
 * Builds a leader directly, without grouping. It ends at `timestamp + duration`, and its id 'n'
 * lets a call be tied to it.
 */
const took = (duration: number, timestamp = 10_000): GroupedNavigation => ({
  ...mark('tab_press', timestamp, 'n'),
  duration,
  isGroupLeader: true,
});
/**
 * `more` is spread last, so a case can replace any default, such as the status.
 */
const call = (timestamp: number, more: Partial<NetworkEvent> = {}): NetworkEvent => ({
  timestamp,
  requestId: `r${timestamp}`,
  url: '/wallet',
  method: 'GET',
  status: 'started',
  ...more,
});

test('a press and its focus lead their navigation, else a mount and what follows it; newest first', () => {
  // The events of 'pressed' come out of order, so the result depends on sorting. It takes 420 -
  // 100 = 320 ms, and 'mounted' takes 2900 - 2000 = 900 ms. 'unfinished' has no focus and 'last'
  // has nothing after its mount, so neither gets a leader.
  const entries = groupNavigations([
    mark('tab_blur', 50),
    mark('tab_focus', 420, 'pressed'),
    mark('mount', 110, 'pressed'),
    mark('tab_press', 100, 'pressed'),
    mark('tab_press', 1000, 'unfinished'),
    mark('mount', 2000, 'mounted'),
    mark('unmount', 2900, 'mounted'),
    mark('mount', 3000, 'last'),
  ]);
  // `join` writes undefined as nothing, which leaves two spaces at the end of entries without a
  // duration and level.
  expect(
    entries.map(({ event, isGroupLeader, duration, performanceLevel }) =>
      [event, isGroupLeader, duration, performanceLevel].join(' '),
    ),
  ).toEqual([
    'mount false  ',
    'mount true 900 Slow',
    'tab_press false  ',
    'tab_press true 320 Good',
    'tab_blur false  ',
  ]);
  // The related events include the leader itself: press, mount and focus.
  expect(entries[3]?.relatedEvents).toHaveLength(3);
});

test.each([
  [299, 'Fast'],
  [300, 'Good'],
  [800, 'Slow'],
  [1500, 'Very Slow'],
])('%i ms is %s', (duration, level) => {
  expect(getPerformanceLevel(duration)).toBe(level);
});

test('a tab is told by its middle and its mean, and its calls by when they left', () => {
  // Sorted, these are 100, 200, 300 and 900: the middle is (200 + 300) / 2 and the mean 1500 / 4.
  const durations = analyseTab(
    'Rent',
    [900, 100, 300, 200].map((duration) => took(duration)),
    [],
  );
  expect(durations).toMatchObject({
    medianNavigationTime: 250,
    averageNavigationTime: 375,
    fastestNavigation: 100,
    slowestNavigation: 900,
    performanceCategory: 'Good',
  });
  // The navigation ends at 10 100; calls count from a second before it to five seconds after it.
  const moments = [8999, 9000, 10_100, 11_100, 13_100, 15_100, 15_101];
  // The first and last calls fall outside the window. The others have delays of -1100, 0, 1000,
  // 3000 and 5000 ms, so the upper limit of each pattern is hit exactly, and three are above 0.
  // The total still counts all seven.
  const calls = analyseTab(
    'Rent',
    [took(100)],
    moments.map((moment) => call(moment)),
  );
  expect(calls).toMatchObject({
    totalApiCalls: 7,
    apiCallsAfterNavigation: 3,
    requestPatterns: { immediate: 2, quick: 1, delayed: 1, late: 1 },
  });
});

test('a navigation has issues above each limit and not at it', () => {
  // Ten calls, one of 1000 ms, and a navigation of 2000 ms: each value lies right at its limit.
  const quiet = [...Array.from({ length: 9 }, (_, index) => call(10_000 + index)), call(10_500, { duration: 1000 })];
  expect(findIssues(took(2000), quiet)).toBeUndefined();
  // Far outside the time window, so it is related by its id alone and makes the eleventh call.
  const far = call(90_000, { navigationId: 'n', status: 'failed', duration: 1001 });
  expect(findIssues(took(2001), [...quiet, far])).toMatchObject({
    apiCallCount: 11,
    issues: [
      'Very slow navigation (>2s)',
      'High API activity (11 calls)',
      'Failed API requests detected',
      '1 slow API requests (>1s)',
    ],
  });
});

test('the recorded time is cut into equal slices', () => {
  // With two slices over 10 000 ms, 4999 falls in the first and 5000 in the second. The call at
  // the very end would land in a third slice and is held in the last. The completed event isn't
  // counted.
  const events = [call(0), call(4999), call(5000), call(10_000), call(10_000, { status: 'completed' })];
  expect(sliceActivity([mark('tab_press', 2500)], events, 2)).toEqual({
    requests: [2, 2],
    presses: [0.25],
    seconds: 10,
  });
  // A single moment spans no time, so there is nothing to slice.
  expect(sliceActivity([], [call(1)], 2)).toBeUndefined();
});
