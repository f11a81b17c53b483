/*
 * Starts benchmark suites and shows the report of their latest results. The service holds the real
 * state; the component keeps a snapshot of it, taken on mount, after a start and at intervals
 * while a suite runs. A suite already running is thus picked up when the panel mounts.
 */
import { PerformanceBenchmark, performanceBenchmark } from '@core/services/performance/benchmark';
import { Button } from '@kit/controls/buttons/Button';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { orTell } from '../../../parts/developer/tell-failure';
import { Panel } from './Panel';

const suites = Object.keys(PerformanceBenchmark.TEST_SUITES);
const LOOK_MS = 500;

/**
 * Takes both values together, so the buttons and the report show the same moment.
 */
const read = () => ({
  running: performanceBenchmark.getCurrentSuite(),
  results: performanceBenchmark.getLatestResults(),
});

/** Timed tests that watch somebody use the app, so they go on while the dashboard is closed. */
export function Benchmarks() {
  const [{ running, results }, setState] = useState(read);

  useEffect(() => {
    // No polling while idle. When a look finds that the suite has ended, `running` changes and the
    // cleanup stops the timer.
    if (!running) return;
    const timer = setInterval(() => setState(read()), LOOK_MS);
    return () => clearInterval(timer);
  }, [running]);

  function start(suite: string) {
    void orTell('Benchmark', () => performanceBenchmark.runBenchmarkSuite(suite));
    // Reads at once, because the timer only starts after a snapshot shows a running suite.
    setState(read());
  }

  return (
    <Panel title="Benchmarks" note="Start one, then use the tabs. It clears what was recorded before.">
      <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
        {suites.map((suite) => (
          <Button
            key={suite}
            content={`Run ${suite}`}
            color="secondary"
            size="small"
            isDisabled={running !== null && running !== suite}
            isLoading={running === suite}
            onPress={() => start(suite)}
          />
        ))}
      </Box>
      {results.length > 0 && (
        <Body.Xs mode="mono" selectable>
          {performanceBenchmark.generateReport(results).trim()}
        </Body.Xs>
      )}
    </Panel>
  );
}
