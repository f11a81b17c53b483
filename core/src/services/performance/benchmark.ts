import { type PerformanceInsights, performanceAnalytics } from './analytics';
import { benchmarkReport } from './benchmark-report';
import { performanceMonitor } from './monitor';

export type BenchmarkMetric = 'navigation_time' | 'request_frequency' | 'performance_score' | 'network_efficiency';

export interface BenchmarkTest {
  name: string;
  targetMetric: BenchmarkMetric;
  expectedValue: number;
  /** Percent. */
  tolerance: number;
  testDuration: number;
}

export interface BenchmarkSuite {
  setupDuration: number;
  tests: BenchmarkTest[];
}

export interface BenchmarkResult {
  test: BenchmarkTest;
  actualValue: number;
  expectedValue: number;
  passed: boolean;
  /** Percent. */
  variance: number;
  timestamp: number;
  details: Record<string, unknown>;
}

interface RunOptions {
  clearDataBefore?: boolean;
  onProgress?: (test: BenchmarkTest, percent: number) => void;
  onComplete?: (results: BenchmarkResult[]) => void;
}

const STEP = 100;

const requestsPerNavigation = ({ network, navigation }: PerformanceInsights) =>
  navigation.totalNavigations > 0 ? network.totalRequests / navigation.totalNavigations : 0;

/** Timed tests against the live monitor, while somebody uses the app. */
export class PerformanceBenchmark {
  static readonly TEST_SUITES: Readonly<Record<string, BenchmarkSuite>> = {
    navigation: {
      setupDuration: 1000,
      tests: [
        {
          name: 'Opening tabs',
          targetMetric: 'navigation_time',
          expectedValue: 150,
          tolerance: 100,
          testDuration: 20_000,
        },
        {
          name: 'Overall score',
          targetMetric: 'performance_score',
          expectedValue: 100,
          tolerance: 15,
          testDuration: 10_000,
        },
      ],
    },
    network: {
      setupDuration: 1000,
      tests: [
        {
          name: 'Requests for each tab',
          targetMetric: 'request_frequency',
          expectedValue: 3,
          tolerance: 70,
          testDuration: 20_000,
        },
        {
          name: 'Network efficiency',
          targetMetric: 'network_efficiency',
          expectedValue: 100,
          tolerance: 30,
          testDuration: 10_000,
        },
      ],
    },
  };

  private isRunning = false;
  private currentSuite: string | null = null;
  private results: BenchmarkResult[] = [];

  async runBenchmarkSuite(suiteName: string, options: RunOptions = {}): Promise<BenchmarkResult[]> {
    const { clearDataBefore = true, onProgress, onComplete } = options;
    if (this.isRunning) throw new Error('Benchmark is already running');
    const suites = PerformanceBenchmark.TEST_SUITES;
    const suite = Object.hasOwn(suites, suiteName) ? suites[suiteName] : undefined;
    if (!suite) throw new Error(`Unknown benchmark suite: ${suiteName}`);
    this.isRunning = true;
    this.currentSuite = suiteName;
    this.results = [];
    try {
      if (clearDataBefore) performanceMonitor.clearData();
      if (suite.setupDuration > 0) await this.delay(suite.setupDuration);
      for (const test of suite.tests) {
        this.results.push(await this.runSingleTest(test, (percent) => onProgress?.(test, percent)));
      }
      onComplete?.(this.getLatestResults());
      return this.getLatestResults();
    } finally {
      this.isRunning = false;
      this.currentSuite = null;
    }
  }

  async runSingleTest(test: BenchmarkTest, onProgress?: (percent: number) => void): Promise<BenchmarkResult> {
    performanceMonitor.clearData();
    const start = Date.now();
    for (let elapsed = 0; elapsed < test.testDuration; elapsed = Date.now() - start) {
      onProgress?.(Math.min((elapsed / test.testDuration) * 100, 100));
      await this.delay(STEP);
    }
    const { expectedValue, tolerance, targetMetric } = test;
    const actualValue = this.calculateMetricValue(targetMetric);
    const variance = ((actualValue - expectedValue) / expectedValue) * 100;
    return {
      test,
      actualValue,
      expectedValue,
      passed: Math.abs(variance) <= tolerance,
      variance,
      timestamp: Date.now(),
      details: this.collectTestDetails(targetMetric),
    };
  }

  calculateMetricValue(metric: string): number {
    const insights = performanceAnalytics.generateInsights();
    switch (metric) {
      case 'navigation_time':
        return insights.navigation.averageNavigationTime;
      case 'request_frequency':
        return requestsPerNavigation(insights);
      case 'performance_score':
        return insights.performance.performanceScore;
      case 'network_efficiency':
        return this.calculateNetworkEfficiency(insights);
      default:
        throw new Error(`Unknown metric: ${metric}`);
    }
  }

  calculateNetworkEfficiency(insights: PerformanceInsights): number {
    const ratio = requestsPerNavigation(insights);
    let efficiency = insights.network.averageRequestDuration > 1000 ? 70 : 100;
    if (ratio > 5) efficiency -= 30;
    else if (ratio < 3) efficiency += 15;
    if (ratio > 15) efficiency -= 25;
    else if (ratio >= 3 && ratio < 5) efficiency += 10;
    return Math.min(Math.max(efficiency, 0), 100);
  }

  collectTestDetails(metric: BenchmarkMetric): Record<string, unknown> {
    const { isEnabled: _, ...stats } = performanceMonitor.getPerformanceStats();
    const insights = performanceAnalytics.generateInsights();
    const { navigation, network, performance } = insights;
    if (metric === 'navigation_time') {
      const { totalNavigations, slowestNavigation, fastestNavigation, navigationsByTab } = navigation;
      return {
        ...stats,
        navigationDetails: { totalNavigations, slowestNavigation, fastestNavigation, navigationsByTab },
      };
    }
    if (metric === 'performance_score') {
      const { correlatedNavigations, bottleneckNavigations, improvementSuggestions } = performance;
      return {
        ...stats,
        performanceDetails: {
          correlatedNavigations: correlatedNavigations.length,
          bottleneckNavigations: bottleneckNavigations.length,
          improvementSuggestions,
        },
      };
    }
    const { totalRequests, requestsByTab, requestsByStatus, slowestRequest } = network;
    return {
      ...stats,
      networkDetails: {
        totalRequests,
        requestsByTab,
        requestsByStatus,
        slowestRequest,
        requestsPerNavigation: requestsPerNavigation(insights),
      },
    };
  }

  generateReport = benchmarkReport;
  delay = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds));
  isRunningBenchmark = () => this.isRunning;
  getCurrentSuite = () => this.currentSuite;
  getLatestResults = () => [...this.results];
}

export const performanceBenchmark = new PerformanceBenchmark();
