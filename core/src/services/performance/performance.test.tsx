/*
 * Checks the performance tools through their shared instances, from single events up to the React
 * provider. A fixed fake clock makes timestamps and timers repeatable. The monitor, the collector
 * and the logger are module-wide, so each test starts by emptying the first two and switching the
 * monitor on, while the logger's history carries over. Two helpers write raw events to the
 * monitor, and several tests place their figures at a limit or just past it.
 */
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { performanceAnalytics } from './analytics';
import { type BenchmarkResult, PerformanceBenchmark } from './benchmark';
import { dataCollectionService } from './data-collection';
import { performanceLogger } from './logger';
import { performanceMonitor as monitor } from './monitor';
import { PerformanceProvider, useNavigationTracking, withPerformanceTracking } from './PerformanceProvider';
import { performanceReporter } from './reporter';
import type { NetworkEvent } from './types';

const NOW = Date.parse('2026-12-26T12:00:00Z');

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  monitor.clearData();
  monitor.setEnabled(true);
  dataCollectionService.reset();
});
afterEach(() => jest.useRealTimers());

/**
 * Without took the press stays without a focus. The default start lies 5 seconds before NOW, so
 * the events fall inside ranges that end at the present.
 */
const navigate = (id: string, took?: number, at = NOW - 5000, tabName = 'Rent') => {
  monitor.logNavigationEvent({ event: 'tab_press', tabName, tabType: 'bottom', navigationId: id, timestamp: at });
  if (took === undefined) return;
  monitor.logNavigationEvent({
    event: 'tab_focus',
    tabName,
    tabType: 'bottom',
    navigationId: id,
    timestamp: at + took,
  });
};
/**
 * The default time is 10 ms after the default press of navigate(), so it falls between press and
 * focus when the opening took longer than that.
 */
const request = (fields: Partial<NetworkEvent> = {}) =>
  monitor.logNetworkEvent({
    requestId: 'r',
    url: '/wallet',
    method: 'GET',
    status: 'started',
    timestamp: NOW - 4990,
    ...fields,
  });

test('records nothing while it is off, and never what is excluded', () => {
  monitor.setEnabled(false);
  navigate('a', 10);
  monitor.setEnabled(true);
  request({ url: '/analytics/x' });
  request({ method: 'options' });
  // The start time is null only when both lists are empty, so this also proves that navigate()
  // above left nothing.
  expect(monitor.getPerformanceStats()).toMatchObject({ totalNetworkEvents: 0, dataCollectionStartTime: null });
});

test('a navigation names what held it up, above each limit and not at it', () => {
  navigate('slow', 301);
  // Six starts, one above the limit of 5. The completed record that follows counts as a slow
  // request but not as a seventh concurrent one.
  for (let index = 0; index < 6; index += 1) request({ navigationId: 'slow' });
  request({ navigationId: 'slow', status: 'completed', duration: 1001 });
  expect(monitor.generateNavigationReport('slow')?.potentialBottlenecks).toEqual([
    'Slow navigation: 301ms (threshold: 300ms)',
    'High concurrent requests: 6 (threshold: 5)',
    'Slow requests detected: 1 requests > 1000ms',
  ]);
  navigate('fine', 300);
  expect(monitor.generateNavigationReport('fine')?.potentialBottlenecks).toEqual([]);
  navigate('open');
  expect(monitor.generateNavigationReport('open')?.navigationDuration).toBe(0);
  expect(monitor.generateNavigationReport('unknown')).toBeNull();
});

test('the score counts a slow navigation in two terms, and exports agree with it', () => {
  // The average is (350 + 100 + 100 + 100) / 4 = 162.5, with one opening above 300.
  for (const [index, took] of [350, 100, 100, 100].entries()) navigate(`n${index}`, took);
  expect(performanceAnalytics.generateInsights().performance.performanceScore).toBe(88);
  const csv = performanceAnalytics.exportData('csv').split('\n');
  expect([csv.length, csv[1], csv[7]]).toEqual([
    8,
    'Average Navigation Time,162.5,Navigation',
    'Performance Score,88,Overall',
  ]);
  for (let index = 0; index < 10; index += 1) request();
  for (let index = 0; index < 3; index += 1) request({ status: 'cancelled' });
  // toMatchObject compares array lengths, so this also rules out a second issue.
  expect(performanceAnalytics.detectIssues()).toMatchObject([{ type: 'frequent_cancellations', severity: 'medium' }]);
});

test('reports are sorted, filtered and summed up by tab', () => {
  // Logged first but pressed a second later than 'early', so the order in the export cannot come
  // from the order of logging.
  navigate('late', 300, NOW - 1000);
  navigate('early', 100, NOW - 2000, 'Wallet');
  const lines = performanceReporter.exportPerformanceData({ format: 'csv' }).split('\n');
  expect(lines).toHaveLength(3);
  expect(lines[1]).toBe('early,Wallet,bottom,100,0,0,0,0,0,2026-12-26T11:59:58.000Z');
  const slow = JSON.parse(performanceReporter.exportPerformanceData({ filterSlowNavigations: true }));
  expect(slow.metadata.reportCount).toBe(1);
  expect(performanceReporter.generateSummaryReport()).toMatchObject({
    averageNavigationTime: 200,
    tabPerformance: { 'Rent (bottom)': { averageTime: 300, reportCount: 1, issueCount: 0 } },
  });
  expect(performanceReporter.getQuickStats()).toMatchObject({ recentNavigationTime: 300, issuesDetected: 0 });
});

test('a collection learns patterns, raises each insight above its limit, and ends once', () => {
  dataCollectionService.startCollection();
  // The second start must be refused: it would replace the first pair of timers, which would then
  // outlive stopCollection().
  dataCollectionService.startCollection();
  // Both open the same tab, so they share one pattern: 200 and 400 average 300, which is not above
  // the limit and raises no slowness insight.
  navigate('a', 200, NOW);
  navigate('b', 400, NOW);
  // 20 requests over 2 navigations are 10 to 1, above 3. The 2 failures make 0.1, above 0.05 but
  // not above 0.1, hence 'medium'.
  for (let index = 0; index < 20; index += 1) request({ status: index < 2 ? 'failed' : 'completed', timestamp: NOW });
  // Enough for one data point and short of the first analysis at 120 seconds.
  jest.advanceTimersByTime(30_000);
  expect(dataCollectionService.getNavigationPatterns()).toMatchObject([
    { averageTime: 300, slowestTime: 400, fastestTime: 200 },
  ]);
  expect(dataCollectionService.getInsights()).toMatchObject([
    { title: 'High Network Activity' },
    { title: 'High Network Failure Rate', severity: 'medium', description: '10.0% of network requests are failing' },
  ]);
  expect(dataCollectionService.stopCollection()).toMatchObject({ totalNavigations: 2, slowNavigations: 1 });
  const before = performanceLogger.getLogHistory().length;
  // A timer still running would add log entries during these five minutes.
  jest.advanceTimersByTime(300_000);
  expect(performanceLogger.getLogHistory()).toHaveLength(before);
});

test('a benchmark passes within its tolerance and says which way it failed', async () => {
  const benchmark = new PerformanceBenchmark();
  // 200 with a tolerance of 15 percent allows up to 230, so 230 passes and 231 fails.
  const result = (actualValue: number): BenchmarkResult => ({
    test: { name: 'Tabs', targetMetric: 'navigation_time', expectedValue: 200, tolerance: 15, testDuration: 1 },
    actualValue,
    expectedValue: 200,
    passed: actualValue <= 230,
    variance: (actualValue / 200 - 1) * 100,
    timestamp: NOW,
    details: {},
  });
  expect(benchmark.generateReport([])).toBe('No benchmark results available.');
  const text = benchmark.generateReport([result(230), result(231)]);
  expect(text).toContain('Expected: 200 | Actual: 230.00 | Variance: +15.0%');
  expect(text).toContain('📈 Overall: 1/2 tests passed');
  expect(text).toContain('  Issue: Above expected threshold');

  // Plain objects inherit a property of this name, so a bare lookup by suite name would find
  // something.
  await expect(benchmark.runBenchmarkSuite('constructor')).rejects.toThrow('Unknown benchmark suite: constructor');
  // Left unawaited so that the next call meets a run in progress.
  const run = benchmark.runBenchmarkSuite('navigation');
  await expect(benchmark.runBenchmarkSuite('navigation')).rejects.toThrow('Benchmark is already running');
  await jest.advanceTimersByTimeAsync(40_000);
  expect(await run).toHaveLength(2);
  expect(benchmark.isRunningBenchmark()).toBe(false);
});

test('the provider follows the stored switch, and elements are marked where they appeared', () => {
  const wrapper = ({ children }: { children: ReactNode }) => <PerformanceProvider>{children}</PerformanceProvider>;
  const { result } = renderHook(useNavigationTracking, { wrapper });
  expect(result.current.startNavigation('Rent', 'bottom')).toBeNull();
  act(() => zelkStorage.setBoolean(appKeys.PERFORMANCE_MONITORING_ENABLED, true));
  expect(result.current.startNavigation('Rent', 'bottom')).toMatch(/^nav_\d+_1$/);
  result.current.completeNavigation('Rent', 'bottom');
  expect(performanceAnalytics.generateInsights().navigation.totalNavigations).toBe(1);

  const Tracked = withPerformanceTracking(() => null, 'card');
  const { unmount } = render(<Tracked />, { wrapper });
  // Moves on to another tab before the unmount; the mark must still say 'Rent'.
  result.current.startNavigation('Wallet', 'bottom');
  unmount();
  const marks = monitor.getNavigationEvents(0).filter(({ event }) => event.endsWith('mount'));
  expect(marks.map(({ event, tabName }) => `${event} ${tabName}`)).toEqual(['mount Rent', 'unmount Rent']);
  expect(() => renderHook(useNavigationTracking)).toThrow('usePerformance must be used within a PerformanceProvider');
});

test('elements are marked too when the monitor is switched on or off while they are there', () => {
  monitor.setEnabled(false);
  monitor.setCurrentTab('Rent', 'bottom');
  // Created once outside shown(), because a new component type on each render would make React
  // remount it and add marks of its own.
  const Tracked = withPerformanceTracking(() => null, 'card');
  const shown = (enabled: boolean) => (
    <PerformanceProvider enabled={enabled}>
      <Tracked />
    </PerformanceProvider>
  );
  const { rerender } = render(shown(false));
  rerender(shown(true));
  rerender(shown(false));
  // The element stayed in place throughout, so both marks come from the switch. The monitor
  // ignores events while off, so 'unmount' has to reach it before it is switched off.
  expect(monitor.getNavigationEvents(0).map(({ event }) => event)).toEqual(['mount', 'unmount']);
  expect(monitor.getIsEnabled()).toBe(false);
});
