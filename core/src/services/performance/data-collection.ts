/*
 * Samples the performance monitor on two timers while a session runs, and gathers what it finds
 * into insights and a summary. Every 30 seconds a data point updates the per-tab patterns and
 * checks the report of the session so far; every two minutes an analysis looks for the slowest
 * pattern. Both write to the same insight list, from which the summary draws its texts and advice.
 * startCollection() opens a session and stopCollection() ends it with one last pass; the events
 * themselves stay in the monitor.
 */
import {
  type CollectionInsight,
  immediateInsights,
  type NavigationPattern,
  slowestPatternInsight,
} from './collection-insights';
import { PERFORMANCE_CONFIG } from './config';
import { distinctNavigationIds, largest } from './figures';
import { performanceLogger } from './logger';
import { performanceMonitor } from './monitor';
import type { TimeRangeReport } from './types';

const ANALYSIS_INTERVAL = 120_000;
const LOOK_BACK = 300_000;
const MOST_INSIGHTS = 50;
const MOST_RECOMMENDATIONS = 10;

/**
 * The navigation and request totals and the average cover the session; slowNavigations and
 * concurrentRequestEvents come from the monitor's view of the last hour.
 */
export interface SessionSummary {
  sessionId: string;
  startTime: number;
  endTime: number;
  totalNavigations: number;
  totalNetworkRequests: number;
  averageNavigationTime: number;
  slowNavigations: number;
  concurrentRequestEvents: number;
  insights: string[];
  recommendations: string[];
}

/** A timed run over the monitor's data: learns how each tab opens and says what stands out. */
export class DataCollectionService {
  private isCollecting = false;
  private insights: CollectionInsight[] = [];
  /**
   * Keyed by tab name and tab type, as in 'Rent_bottom'. Starting a new session keeps the patterns
   * and insights; reset() empties both.
   */
  private navigationPatterns = new Map<string, NavigationPattern>();
  /**
   * Works in an initializer because generateSessionId is a prototype method; as an arrow field
   * declared further down it would still be undefined here.
   */
  private sessionId = this.generateSessionId();
  private sessionStartTime = Date.now();
  private timers: ReturnType<typeof setInterval>[] = [];

  generateSessionId(): string {
    const digits = Array.from({ length: 9 }, () => Math.floor(Math.random() * 36).toString(36)).join('');
    return `session_${Date.now()}_${digits}`;
  }

  startCollection() {
    // A second start would overwrite the timers array and leave the first pair running with
    // nothing to clear it by.
    if (this.isCollecting) {
      performanceLogger.warn('Data collection already in progress', { sessionId: this.sessionId });
      return;
    }
    this.isCollecting = true;
    this.sessionStartTime = Date.now();
    this.sessionId = this.generateSessionId();
    const { sessionId } = this;
    performanceLogger.info('Starting baseline data collection', { sessionId, startTime: this.sessionStartTime });
    const { REPORT_INTERVAL, NAVIGATION_TIMEOUT_THRESHOLD, CONCURRENT_REQUEST_THRESHOLD } = PERFORMANCE_CONFIG;
    this.timers = [
      setInterval(() => this.collectDataPoint(), REPORT_INTERVAL),
      setInterval(() => this.analyzeCollectedData(), ANALYSIS_INTERVAL),
    ];
    performanceLogger.info('Data collection started', {
      sessionId,
      config: {
        reportInterval: REPORT_INTERVAL,
        navigationThreshold: NAVIGATION_TIMEOUT_THRESHOLD,
        concurrentThreshold: CONCURRENT_REQUEST_THRESHOLD,
      },
    });
  }

  stopCollection(): SessionSummary {
    if (!this.isCollecting) {
      performanceLogger.warn('No data collection in progress');
      return this.generateSessionSummary();
    }
    this.isCollecting = false;
    for (const timer of this.timers.splice(0)) clearInterval(timer);
    // One last pass takes in events since the latest tick. It must come before the summary, which
    // reads the insights it adds.
    this.collectDataPoint();
    this.analyzeCollectedData();
    const summary = this.generateSessionSummary();
    performanceLogger.info('Data collection completed', {
      sessionId: this.sessionId,
      duration: Date.now() - this.sessionStartTime,
      summary,
    });
    return summary;
  }

  isCollectionActive = () => this.isCollecting;

  getCurrentSession = () => ({
    sessionId: this.sessionId,
    startTime: this.sessionStartTime,
    isActive: this.isCollecting,
  });

  collectDataPoint() {
    const timestamp = Date.now();
    // The range begins at the session start, so the figures are cumulative and a lasting problem
    // raises its insight again at each data point.
    const report = performanceMonitor.generateTimeRangeReport(this.sessionStartTime, timestamp);
    this.updateNavigationPatterns();
    this.detectImmediateIssues(report);
    const { totalNavigations, totalRequests, averageNavigationTime } = report;
    performanceLogger.debug('Data point collected', {
      sessionId: this.sessionId,
      timestamp,
      totalNavigations,
      totalRequests,
      averageNavigationTime,
    });
  }

  updateNavigationPatterns() {
    const events = performanceMonitor.getNavigationEvents(Date.now() - LOOK_BACK);
    for (const id of distinctNavigationIds(events)) {
      const navigation = events.filter(({ navigationId }) => navigationId === id);
      const press = navigation.find(({ event }) => event === 'tab_press');
      const focus = navigation.find(({ event }) => event === 'tab_focus');
      // A press still waiting for its focus is passed over and can be picked up by a later pass
      // while both events are within the look-back.
      if (!press || !focus) continue;
      const requests = performanceMonitor.getNetworkEvents(press.timestamp, focus.timestamp).length;
      this.learn(`${press.tabName}_${press.tabType}`, press.tabName, focus.timestamp - press.timestamp, requests);
    }
  }

  /**
   * Folds one opening time into the running figures of a tab. The old average is weighted by the
   * old count: 200 and then 400 give (200 * 1 + 400) / 2 = 300. On the first sample the time
   * itself seeds both extremes, since a start at 0 would hold fastestTime at 0 for good.
   */
  private learn(key: string, toTab: string, time: number, requests: number) {
    const known = this.navigationPatterns.get(key);
    const count = (known?.count ?? 0) + 1;
    this.navigationPatterns.set(key, {
      fromTab: 'unknown',
      toTab,
      count,
      averageTime: ((known?.averageTime ?? 0) * (count - 1) + time) / count,
      slowestTime: Math.max(known?.slowestTime ?? time, time),
      fastestTime: Math.min(known?.fastestTime ?? time, time),
      concurrentRequests: Math.max(known?.concurrentRequests ?? 0, requests),
    });
  }

  detectImmediateIssues(report: TimeRangeReport) {
    for (const insight of immediateInsights(report)) {
      this.insights.push(insight);
      performanceLogger.logIssue(`${insight.title}: ${insight.description}`, insight);
    }
    // Drops the oldest beyond 50. analyzeCollectedData() adds without trimming, so the list can be
    // longer until the next data point.
    this.insights = this.insights.slice(-MOST_INSIGHTS);
  }

  analyzeCollectedData() {
    const issues = performanceMonitor.detectPerformanceIssues();
    const slowest = largest([...this.navigationPatterns], ([, { averageTime }]) => averageTime);
    // largest() gives null while no pattern is known. An average of exactly 300 adds nothing.
    if (slowest && slowest[1].averageTime > PERFORMANCE_CONFIG.NAVIGATION_TIMEOUT_THRESHOLD) {
      this.insights.push(slowestPatternInsight(...slowest));
    }
    performanceLogger.logReport('Periodic analysis completed', {
      sessionId: this.sessionId,
      duration: Date.now() - this.sessionStartTime,
      insights: this.insights.length,
      patterns: this.navigationPatterns.size,
      issues: {
        slowNavigations: issues.slowNavigations.length,
        highConcurrency: issues.highConcurrencyEvents.length,
        failedRequests: issues.failedRequests.length,
      },
    });
  }

  generateSessionSummary(): SessionSummary {
    const endTime = Date.now();
    const report = performanceMonitor.generateTimeRangeReport(this.sessionStartTime, endTime);
    const issues = performanceMonitor.detectPerformanceIssues();
    // The set removes repeated advice and keeps first-seen order, so the cut to 10 favours the
    // oldest insights.
    const recommendations = new Set(this.insights.flatMap((insight) => insight.recommendations));
    return {
      sessionId: this.sessionId,
      startTime: this.sessionStartTime,
      endTime,
      totalNavigations: report.totalNavigations,
      totalNetworkRequests: report.totalRequests,
      averageNavigationTime: report.averageNavigationTime,
      slowNavigations: issues.slowNavigations.length,
      concurrentRequestEvents: issues.highConcurrencyEvents.length,
      insights: this.insights.map(({ title, description }) => `${title}: ${description}`),
      recommendations: [...recommendations].slice(0, MOST_RECOMMENDATIONS),
    };
  }

  getInsights = (): CollectionInsight[] => [...this.insights];
  getNavigationPatterns = (): NavigationPattern[] => [...this.navigationPatterns.values()];
  exportData = () => null;

  reset() {
    // Stopping comes first because its final pass can add insights and patterns, which the next
    // lines then clear. With no session running it merely logs a warning.
    this.stopCollection();
    this.insights = [];
    this.navigationPatterns.clear();
    // Empties the shared monitor too, so its other readers lose their events as well.
    performanceMonitor.clearData();
    this.sessionId = this.generateSessionId();
    this.sessionStartTime = Date.now();
    performanceLogger.info('Data collection service reset', { newSessionId: this.sessionId });
  }
}

export const dataCollectionService = new DataCollectionService();
