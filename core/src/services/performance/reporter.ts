import { MINUTE_MS } from '@core/services/time/durations';
import { type PerformanceInsights, performanceAnalytics } from './analytics';
import { ONE_HOUR, PERFORMANCE_CONFIG } from './config';
import { mean } from './figures';
import { performanceMonitor } from './monitor';
import type { NavigationReport } from './types';

const { NAVIGATION_TIMEOUT_THRESHOLD, CONCURRENT_REQUEST_THRESHOLD } = PERFORMANCE_CONFIG;
const FIVE_MINUTES = 300_000;

export interface NavigationReportWithMetrics extends NavigationReport {
  metrics: {
    averageRequestTime: number;
    slowestRequestTime: number;
    failedRequests: number;
    cancelledRequests: number;
  };
}

interface TabPerformance {
  averageTime: number;
  reportCount: number;
  issueCount: number;
}

export interface SummaryReport {
  totalReports: number;
  averageNavigationTime: number;
  slowNavigationCount: number;
  highConcurrencyCount: number;
  commonBottlenecks: string[];
  tabPerformance: Record<string, TabPerformance>;
  timeRange: { start: number; end: number };
}

export interface SessionReport {
  session: SummaryReport;
  insights: PerformanceInsights;
  recommendations: string[];
}

export interface ExportOptions {
  format?: 'json' | 'csv' | 'summary' | (string & {});
  timeRange?: { start: number; end: number };
  filterSlowNavigations?: boolean;
  minNavigationTime?: number;
  includeNetworkDetails?: boolean;
}

const asJson = (value: unknown) => JSON.stringify(value, null, 2);

const CSV_HEADER = [
  'NavigationId',
  'TabName',
  'TabType',
  'Duration(ms)',
  'ConcurrentRequests',
  'BottleneckCount',
  'AvgRequestTime(ms)',
  'FailedRequests',
  'CancelledRequests',
  'Timestamp',
];

const csvLine = (report: NavigationReportWithMetrics) =>
  [
    report.navigationId,
    report.tabName,
    report.tabType,
    report.navigationDuration,
    report.concurrentRequests,
    report.potentialBottlenecks.length,
    report.metrics.averageRequestTime,
    report.metrics.failedRequests,
    report.metrics.cancelledRequests,
    new Date(report.timestamp).toISOString(),
  ].join(',');

function mostCommon(texts: string[], most: number): string[] {
  const counts = new Map<string, number>();
  for (const text of texts) counts.set(text, (counts.get(text) ?? 0) + 1);
  return [...counts]
    .sort(([, one], [, other]) => other - one)
    .slice(0, most)
    .map(([text]) => text);
}

function byTab(reports: NavigationReport[]): Record<string, TabPerformance> {
  const tabs: Record<string, TabPerformance> = {};
  for (const { tabName, tabType, navigationDuration, potentialBottlenecks } of reports) {
    const key = `${tabName} (${tabType})`;
    const { averageTime, reportCount, issueCount } = tabs[key] ?? { averageTime: 0, reportCount: 0, issueCount: 0 };
    tabs[key] = {
      averageTime: (averageTime * reportCount + navigationDuration) / (reportCount + 1),
      reportCount: reportCount + 1,
      issueCount: issueCount + (potentialBottlenecks.length > 0 ? 1 : 0),
    };
  }
  for (const tab of Object.values(tabs)) tab.averageTime = Math.round(tab.averageTime);
  return tabs;
}

function recommend(session: SummaryReport): string[] {
  const { averageNavigationTime, slowNavigationCount, totalReports, highConcurrencyCount, commonBottlenecks } = session;
  const recommendations: string[] = [];
  if (averageNavigationTime > NAVIGATION_TIMEOUT_THRESHOLD) {
    recommendations.push(
      `Session average navigation time (${averageNavigationTime}ms) exceeds target. Consider optimizing component loading.`,
    );
  }
  if (slowNavigationCount > totalReports * 0.2) {
    const percent = Math.round((slowNavigationCount / totalReports) * 100);
    recommendations.push(`${percent}% of navigations are slow. Review API call patterns during navigation.`);
  }
  if (highConcurrencyCount > 0) {
    recommendations.push(
      `${highConcurrencyCount} navigations had high concurrent requests. Consider implementing request cancellation or debouncing.`,
    );
  }
  if (commonBottlenecks.length > 0) {
    recommendations.push(`Common performance bottlenecks detected: ${commonBottlenecks.slice(0, 3).join(', ')}`);
  }
  if (recommendations.length > 0) return recommendations;
  return ['Navigation performance is within acceptable ranges for this session.'];
}

/** Reports for developers, as records or as text. */
export class PerformanceReporter {
  generateNavigationReport(navigationId: string): NavigationReportWithMetrics | null {
    const report = performanceMonitor.generateNavigationReport(navigationId);
    if (!report) return null;
    const { network } = report.events;
    const ofStatus = (wanted: string) => network.filter(({ status }) => status === wanted);
    const durations = ofStatus('completed').flatMap(({ duration }) => (duration && duration > 0 ? [duration] : []));
    return {
      ...report,
      metrics: {
        averageRequestTime: Math.round(mean(durations)),
        slowestRequestTime: Math.max(0, ...durations),
        failedRequests: ofStatus('failed').length,
        cancelledRequests: ofStatus('cancelled').length,
      },
    };
  }

  generateReportsForTimeRange(start: number, end: number): NavigationReportWithMetrics[] {
    return performanceMonitor
      .reportsOf(performanceMonitor.getNavigationEvents(start, end))
      .flatMap(({ navigationId }) => this.generateNavigationReport(navigationId) ?? [])
      .sort((one, other) => one.timestamp - other.timestamp);
  }

  generateSummaryReport(start = Date.now() - ONE_HOUR, end = Date.now()): SummaryReport {
    const reports = this.generateReportsForTimeRange(start, end);
    return {
      totalReports: reports.length,
      averageNavigationTime: Math.round(mean(reports.map(({ navigationDuration }) => navigationDuration))),
      slowNavigationCount: reports.filter((report) => report.navigationDuration > NAVIGATION_TIMEOUT_THRESHOLD).length,
      highConcurrencyCount: reports.filter((report) => report.concurrentRequests > CONCURRENT_REQUEST_THRESHOLD).length,
      commonBottlenecks: mostCommon(
        reports.flatMap(({ potentialBottlenecks }) => potentialBottlenecks),
        5,
      ),
      tabPerformance: byTab(reports),
      timeRange: { start, end },
    };
  }

  exportPerformanceData(options: ExportOptions = {}): string {
    const { format = 'json', filterSlowNavigations, minNavigationTime = NAVIGATION_TIMEOUT_THRESHOLD } = options;
    const timeRange = options.timeRange ?? { start: Date.now() - ONE_HOUR, end: Date.now() };
    if (format === 'summary') return asJson(this.generateSummaryReport(timeRange.start, timeRange.end));

    const reports = this.generateReportsForTimeRange(timeRange.start, timeRange.end).filter(
      ({ navigationDuration }) => !filterSlowNavigations || navigationDuration >= minNavigationTime,
    );
    if (format === 'csv') return [CSV_HEADER.join(','), ...reports.map(csvLine)].join('\n');
    if (format !== 'json') return asJson(reports);
    const metadata = { exportTime: new Date().toISOString(), timeRange, reportCount: reports.length, options };
    const shown = options.includeNetworkDetails
      ? reports
      : reports.map((report) => ({ ...report, events: { ...report.events, network: [] } }));
    return asJson({ metadata, reports: shown });
  }

  generateSessionReport(): SessionReport {
    const end = Date.now();
    const start = performanceMonitor.getPerformanceStats().dataCollectionStartTime ?? end - ONE_HOUR;
    const session = this.generateSummaryReport(start, end);
    return {
      session,
      insights: performanceAnalytics.generateInsights({ start, end }),
      recommendations: recommend(session),
    };
  }

  async saveReportToFile(_fileName: string, options?: ExportOptions): Promise<string> {
    this.exportPerformanceData(options);
    console.warn('[PerformanceReporter] File saving is only available in development mode');
    return '';
  }

  clearAllData = () => performanceMonitor.clearData();

  getQuickStats() {
    const now = Date.now();
    const stats = performanceMonitor.getPerformanceStats();
    const since = stats.dataCollectionStartTime;
    const recent = this.generateReportsForTimeRange(now - FIVE_MINUTES, now).at(-1);
    return {
      dataCollectionTime: since === null ? 'No data' : `${Math.round((now - since) / MINUTE_MS)} minutes`,
      totalEvents: stats.totalNavigationEvents + stats.totalNetworkEvents,
      recentNavigationTime: recent?.navigationDuration ?? null,
      issuesDetected: performanceAnalytics.detectIssues().length,
    };
  }
}

export const performanceReporter = new PerformanceReporter();
