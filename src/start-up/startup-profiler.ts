import { zelkStorage } from '@platform/key-value/zelk-storage';
import { between } from './splash-metrics';

/** Durations of one start in milliseconds. */
export interface StartupRun {
  totalMs?: number;
  jsToAppRenderMs?: number;
  providersMs?: number;
  linkingMs?: number;
  navReadyToHideMs?: number;
}

export interface StartupSummary {
  runCount: number;
  latest?: StartupRun;
  median?: StartupRun;
  p90?: StartupRun;
}

const KEY = 'startupProfiler.runs';
const KEPT_RUNS = 50;

export const STARTUP_LABELS: Record<keyof StartupRun, string> = {
  totalMs: 'Latest',
  jsToAppRenderMs: 'JS→Render',
  providersMs: 'Providers',
  linkingMs: 'Linking',
  navReadyToHideMs: 'Nav→Hide',
};
const fields = Object.keys(STARTUP_LABELS) as (keyof StartupRun)[];

export const getRuns = (): StartupRun[] => zelkStorage.getObject<StartupRun[]>(KEY) ?? [];

export const clearRuns = () => zelkStorage.remove(KEY);

export function recordStartupRun() {
  const run: StartupRun = {
    totalMs: between('start', 'splashHidden'),
    jsToAppRenderMs: between('start', 'appRender'),
    providersMs: between('appRender', 'providersMounted'),
    linkingMs: between('start', 'linkingResolved'),
    navReadyToHideMs: between('navigatorReady', 'splashHidden'),
  };
  zelkStorage.setObject(KEY, [...getRuns(), run].slice(-KEPT_RUNS));
}

/** The value below which the given share of the runs lies. */
function percentile(runs: StartupRun[], share: number): StartupRun {
  const run: StartupRun = {};
  for (const field of fields) {
    const values = runs.flatMap((one) => one[field] ?? []).sort((a, b) => a - b);
    const value = values[Math.min(values.length - 1, Math.ceil(values.length * share) - 1)];
    if (value !== undefined) run[field] = value;
  }
  return run;
}

export function getSummary(): StartupSummary {
  const runs = getRuns();
  if (runs.length === 0) return { runCount: 0 };
  return { runCount: runs.length, latest: runs.at(-1), median: percentile(runs, 0.5), p90: percentile(runs, 0.9) };
}

export const getExportText = () =>
  getRuns()
    .map((run, index) => {
      const durations = fields.map((field) => `${STARTUP_LABELS[field]} ${Math.round(run[field] ?? 0)} ms`);
      return `${index + 1}. ${durations.join(', ')}`;
    })
    .join('\n');
