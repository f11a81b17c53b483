import type { BenchmarkMetric, BenchmarkResult } from './benchmark';

const DOUBLE_LINE = '═'.repeat(50);
const LINE = '-'.repeat(30);

const ADVICE: Record<BenchmarkMetric, string> = {
  navigation_time: 'Optimize component loading and reduce initial API calls',
  request_frequency: 'Optimize API request patterns to reduce concurrent requests during navigation',
  performance_score: 'Address performance bottlenecks identified in debug panel',
  network_efficiency: 'Optimize API request patterns and caching strategies',
};

const signed = (percent: number) => `${percent > 0 ? '+' : ''}${percent.toFixed(1)}%`;

const resultLines = ({ test, passed, expectedValue, actualValue, variance }: BenchmarkResult, index: number) => [
  `${index + 1}. ${test.name}`,
  `   Status: ${passed ? '✅ PASS' : '❌ FAIL'}`,
  `   Expected: ${expectedValue} | Actual: ${actualValue.toFixed(2)} | Variance: ${signed(variance)}`,
  `   Tolerance: ±${test.tolerance}%`,
  '',
];

const failureLines = ({ test, expectedValue, actualValue, variance }: BenchmarkResult) => [
  `• ${test.name}:`,
  `  Expected: ${expectedValue} (±${test.tolerance}%)`,
  `  Actual: ${actualValue.toFixed(2)}`,
  `  Issue: ${variance > 0 ? 'Above' : 'Below'} expected threshold`,
  '',
];

export function benchmarkReport(results: BenchmarkResult[]): string {
  const [first] = results;
  if (!first) return 'No benchmark results available.';
  const failed = results.filter(({ passed }) => !passed);
  const advice =
    failed.length === 0
      ? ['🎉 All tests passed! Performance is meeting expectations.']
      : [
          `📊 ${failed.length} test(s) failed. Consider the following optimizations:`,
          '',
          ...failed.map(({ test }) => `• ${ADVICE[test.targetMetric]}`),
        ];
  return [
    '',
    '📊 PERFORMANCE BENCHMARK REPORT',
    DOUBLE_LINE,
    '',
    `📈 Overall: ${results.length - failed.length}/${results.length} tests passed`,
    `\u23F1\uFE0F  Run time: ${new Date(first.timestamp).toLocaleString()}`,
    '',
    '🧪 TEST RESULTS:',
    LINE,
    ...results.flatMap(resultLines),
    ...(failed.length > 0 ? ['❌ FAILED TESTS ANALYSIS:', LINE, ...failed.flatMap(failureLines)] : []),
    '💡 RECOMMENDATIONS:',
    LINE,
    ...advice,
    '',
    DOUBLE_LINE,
    '',
  ].join('\n');
}
