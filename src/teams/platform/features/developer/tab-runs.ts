import { zelkStorage } from '@platform/key-value/zelk-storage';
import { getCurrentSessionTabs, resetSession } from '../home-tabs/tab-navigation-marks';

type TabTimes = Record<string, { mountMs: number }>;

export interface TabRun {
  tabs: TabTimes;
}

interface TabSummary {
  runCount: number;
  latest?: TabRun;
  median?: TabTimes;
}

const KEY = 'tabProfiler.runs';
const KEPT_RUNS = 50;

/** Runs outlive the app, since a tab is first opened once in a run of it. */
export const getRuns = (): TabRun[] => zelkStorage.getObject<TabRun[]>(KEY) ?? [];
export const clearRuns = () => zelkStorage.remove(KEY);

/** Saves the session; false when no tab was opened in it. */
export function flushCurrentRun(): boolean {
  const tabs = getCurrentSessionTabs();
  if (Object.keys(tabs).length === 0) return false;
  zelkStorage.setObject(KEY, [...getRuns(), { tabs }].slice(-KEPT_RUNS));
  resetSession();
  return true;
}

function middle(values: number[]): number {
  const sorted = [...values].sort((one, other) => one - other);
  const half = Math.floor(sorted.length / 2);
  const upper = sorted[half] ?? 0;
  return sorted.length % 2 === 1 ? upper : ((sorted[half - 1] ?? upper) + upper) / 2;
}

export function getSummary(): TabSummary {
  const runs = getRuns();
  if (runs.length === 0) return { runCount: 0 };
  const keys = new Set(runs.flatMap(({ tabs }) => Object.keys(tabs)));
  const median = [...keys].map((key) => [
    key,
    { mountMs: middle(runs.flatMap(({ tabs }) => tabs[key]?.mountMs ?? [])) },
  ]);
  return { runCount: runs.length, latest: runs.at(-1), median: Object.fromEntries(median) };
}

export const tabLines = (tabs: TabTimes): string[] =>
  Object.entries(tabs).map(([tab, { mountMs }]) => `  ${tab}: ${Math.round(mountMs)}ms`);

export const getExportText = () =>
  getRuns()
    .map(({ tabs }, place) => [`Run ${place + 1}`, ...tabLines(tabs)].join('\n'))
    .join('\n');
