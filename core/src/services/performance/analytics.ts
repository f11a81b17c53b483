import { ONE_HOUR, PERFORMANCE_CONFIG } from './config';
import { countBy, distinctNavigationIds, largest, mean } from './figures';
import { performanceMonitor } from './monitor';
import type { NavigationEvent, NavigationReport, NetworkEvent } from './types';

const { NAVIGATION_TIMEOUT_THRESHOLD, CONCURRENT_REQUEST_THRESHOLD, SLOW_REQUEST_THRESHOLD } = PERFORMANCE_CONFIG;

export interface TimeRange {
  start?: number;
  end?: number;
}

/** A tab's press with its focus. */
export interface NavigationPair {
  tabName: string;
  startTime: number;
  endTime: number;
  duration: number;
  navigationId: string;
}

export interface PerformanceIssue {
  type: 'slow_navigation' | 'frequent_cancellations' | 'long_request_duration';
  severity: 'high' | 'medium';
  description: string;
  suggestedAction: string;
  metrics: Record<string, number>;
}

const isSlow = ({ navigationDuration }: NavigationReport) => navigationDuration > NAVIGATION_TIMEOUT_THRESHOLD;
const isCrowded = ({ concurrentRequests }: NavigationReport) => concurrentRequests > CONCURRENT_REQUEST_THRESHOLD;
const hasBottleneck = ({ potentialBottlenecks }: NavigationReport) => potentialBottlenecks.length > 0;

const asExtreme = (pair: NavigationPair | null) =>
  pair && { tabName: pair.tabName, duration: pair.duration, timestamp: pair.startTime };

/** Turns the monitor's events into figures, suggestions and one score. */
export class PerformanceAnalytics {
  generateInsights({ start, end = Date.now() }: TimeRange = {}) {
    const from = start ?? Date.now() - ONE_HOUR;
    const navigation = performanceMonitor.getNavigationEvents(from, end);
    const network = performanceMonitor.getNetworkEvents(from, end);
    return {
      navigation: this.analyzeNavigationPerformance(navigation),
      network: this.analyzeNetworkPerformance(network),
      performance: this.analyzeOverallPerformance(navigation, network),
    };
  }

  analyzeNavigationPerformance(events: NavigationEvent[]) {
    const pairs = this.groupNavigationPairs(events);
    const presses = events.filter(({ event }) => event === 'tab_press');
    return {
      averageNavigationTime: mean(pairs.map(({ duration }) => duration).filter((duration) => duration > 0)),
      slowestNavigation: asExtreme(largest(pairs, ({ duration }) => duration)),
      fastestNavigation: asExtreme(largest(pairs, ({ duration }) => -duration)),
      navigationsByTab: countBy(presses, ({ tabName }) => tabName),
      totalNavigations: pairs.length,
    };
  }

  analyzeNetworkPerformance(events: NetworkEvent[]) {
    const byStatus = countBy(events, ({ status }) => status);
    const totalRequests = byStatus.started ?? 0;
    const cancelledRequests = byStatus.cancelled ?? 0;
    const completed = events.filter(({ status }) => status === 'completed');
    const durationOf = ({ duration = 0 }: NetworkEvent) => duration;
    const slowest = largest(completed, durationOf);
    return {
      totalRequests,
      cancelledRequests,
      cancelledRequestsPercentage: totalRequests > 0 ? (cancelledRequests / totalRequests) * 100 : 0,
      averageRequestDuration: mean(completed.map(durationOf).filter((duration) => duration > 0)),
      requestsByTab: countBy(
        events.filter(({ tabContext }) => tabContext),
        ({ tabContext }) => tabContext ?? '',
      ),
      requestsByStatus: byStatus,
      slowestRequest:
        slowest && durationOf(slowest) > 0
          ? { url: slowest.url, duration: durationOf(slowest), method: slowest.method }
          : null,
    };
  }

  analyzeOverallPerformance(navigationEvents: NavigationEvent[], _networkEvents: NetworkEvent[] = []) {
    const reports = performanceMonitor.reportsOf(navigationEvents);
    return {
      correlatedNavigations: reports,
      bottleneckNavigations: reports.filter(hasBottleneck),
      improvementSuggestions: this.generateImprovementSuggestions(reports),
      performanceScore: this.calculatePerformanceScore(reports),
    };
  }

  groupNavigationPairs(events: NavigationEvent[]): NavigationPair[] {
    return distinctNavigationIds(events).flatMap((navigationId) => {
      const ofNavigation = events.filter((event) => event.navigationId === navigationId);
      const press = ofNavigation.find(({ event }) => event === 'tab_press');
      const focus = ofNavigation.find(({ event }) => event === 'tab_focus');
      if (!press || !focus) return [];
      const { tabName, timestamp: startTime } = press;
      const endTime = focus.timestamp;
      return { tabName, startTime, endTime, duration: endTime - startTime, navigationId };
    });
  }

  generateImprovementSuggestions(reports: NavigationReport[]): string[] {
    const slow = reports.filter(isSlow).length;
    const crowded = reports.filter(isCrowded).length;
    const tabs = [...new Set(reports.filter(hasBottleneck).map(({ tabName }) => tabName))];
    const suggestions: string[] = [];
    if (slow > 0) {
      suggestions.push(
        `${slow} navigations are slower than ${NAVIGATION_TIMEOUT_THRESHOLD}ms. Consider optimizing loading states.`,
      );
    }
    if (crowded > 0) {
      suggestions.push(
        `${crowded} navigations have high concurrent requests. Request cancellation is helping, but consider reducing initial API calls.`,
      );
    }
    if (tabs.length > 0) {
      suggestions.push(`Performance issues detected in tabs: ${tabs.join(', ')}. Review component loading strategies.`);
    }
    if (suggestions.length > 0) return suggestions;
    return ['Navigation performance looks good! Request cancellation is working effectively.'];
  }

  calculatePerformanceScore(reports: NavigationReport[]): number {
    if (reports.length === 0) return 100;
    const shareOf = (test: (report: NavigationReport) => boolean) => reports.filter(test).length / reports.length;
    const score = 100 - 30 * shareOf(isSlow) - 25 * shareOf(isCrowded) - 20 * shareOf(hasBottleneck);
    return Math.min(Math.max(Math.round(score), 0), 100);
  }

  detectIssues(range?: TimeRange): PerformanceIssue[] {
    const { navigation, network } = this.generateInsights(range);
    const { averageNavigationTime } = navigation;
    const { cancelledRequestsPercentage: cancelledPercentage, averageRequestDuration, totalRequests } = network;
    const issues: PerformanceIssue[] = [];
    if (averageNavigationTime > NAVIGATION_TIMEOUT_THRESHOLD) {
      issues.push({
        type: 'slow_navigation',
        severity: averageNavigationTime > 2 * NAVIGATION_TIMEOUT_THRESHOLD ? 'high' : 'medium',
        description: `Average navigation time is ${Math.round(averageNavigationTime)}ms`,
        suggestedAction: 'Optimize component loading and reduce initial API calls',
        metrics: { averageNavigationTime, threshold: NAVIGATION_TIMEOUT_THRESHOLD },
      });
    }
    if (cancelledPercentage > 20) {
      issues.push({
        type: 'frequent_cancellations',
        severity: cancelledPercentage > 40 ? 'high' : 'medium',
        description: `${Math.round(cancelledPercentage)}% of requests are being cancelled`,
        suggestedAction: 'Review API call timing and consider request debouncing',
        metrics: { cancelledPercentage, totalRequests },
      });
    }
    if (averageRequestDuration > SLOW_REQUEST_THRESHOLD) {
      issues.push({
        type: 'long_request_duration',
        severity: averageRequestDuration > 2 * SLOW_REQUEST_THRESHOLD ? 'high' : 'medium',
        description: `Average request duration is ${Math.round(averageRequestDuration)}ms`,
        suggestedAction: 'Optimize API responses or implement better caching',
        metrics: { averageRequestDuration, threshold: SLOW_REQUEST_THRESHOLD },
      });
    }
    return issues;
  }

  exportData(format = 'json', range?: TimeRange): string {
    const insights = this.generateInsights(range);
    if (format === 'json') return JSON.stringify(insights, null, 2);
    const { navigation, network, performance } = insights;
    return [
      'Metric,Value,Category',
      `Average Navigation Time,${navigation.averageNavigationTime},Navigation`,
      `Total Navigations,${navigation.totalNavigations},Navigation`,
      `Total Requests,${network.totalRequests},Network`,
      `Cancelled Requests,${network.cancelledRequests},Network`,
      `Cancelled Percentage,${network.cancelledRequestsPercentage},Network`,
      `Average Request Duration,${network.averageRequestDuration},Network`,
      `Performance Score,${performance.performanceScore},Overall`,
    ].join('\n');
  }
}

export type PerformanceInsights = ReturnType<PerformanceAnalytics['generateInsights']>;
export const performanceAnalytics = new PerformanceAnalytics();
