/**
 * The start-up service's place: the durations of a start as the platform's own performance marks, where profilers
 * and the browser's tools read them.
 */
export const startUpMetrics = {
  /** The member can press things. */
  markInteractive() {
    performance.mark?.('app-interactive');
  },
  /** Durations in milliseconds. */
  send(timings: Record<string, number | undefined>) {
    performance.mark?.('start-up-timings', { detail: timings });
  },
};
