import { STARTUP_LABELS, type StartupRun, type StartupSummary } from '@app/start-up/startup-profiler';

const ms = (duration: number | undefined) => (duration === undefined ? '—' : `${Math.round(duration)}ms`);

const STEPS = ['jsToAppRenderMs', 'providersMs', 'linkingMs', 'navReadyToHideMs'] as const;
const stepLines = (run: StartupRun) => STEPS.map((step) => `  ${STARTUP_LABELS[step]}: ${ms(run[step])}`);

export function startupLines({ runCount, latest, median, p90 }: StartupSummary): string[] | undefined {
  if (!latest) return undefined;
  return [
    `Runs: ${runCount}`,
    '',
    `Latest: ${ms(latest.totalMs)}`,
    ...stepLines(latest),
    ...(median ? ['', `Median: ${ms(median.totalMs)}`] : []),
    ...(p90 ? [`P90: ${ms(p90.totalMs)}`] : []),
  ];
}
