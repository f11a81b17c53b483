import type { Browser } from 'playwright-core';

export interface BenchTools {
  browser: Browser;
  /** The app and its local service, which no other benchmark has used. */
  url: string;
  /** The browser build, for a benchmark that starts further services. */
  folder: string;
  runs: number;
  /** Those after the names on the command line: how much to do, say. */
  numbers: number[];
}

/** What a file `scripts/bench/<name>.bench.ts` exports as `bench`. `npm run bench -- <name>` runs it alone. */
export interface Bench {
  name: string;
  run: (tools: BenchTools) => Promise<Figure[]>;
}

export interface Figure {
  label: string;
  value: number;
  unit: string;
  /** The most that it should be. */
  target?: number;
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? Number.NaN;
}
