export interface ShrinkState {
  /** The last offset taken into account. */
  lastY: number;
  /** Movement since the last decision, positive downwards. */
  acc: number;
}

export type ShrinkIntent = 'shrink' | 'grow' | undefined;

/** Decides from a list's offset whether the member reads on or comes back. Runs on the UI thread. */
export function scrollShrinkIntent(
  { lastY, acc }: ShrinkState,
  y: number,
  maxY: number,
  threshold = 12,
): { state: ShrinkState; intent: ShrinkIntent } {
  'worklet';
  const max = Math.max(0, maxY);
  if (y <= 0) return { state: { lastY: y, acc: 0 }, intent: 'grow' };
  // The list bounces past its end.
  if (y > max) return { state: { lastY: max, acc: 0 }, intent: undefined };
  const delta = y - lastY;
  const keepsDirection = acc === 0 || delta === 0 || Math.sign(delta) === Math.sign(acc);
  const moved = keepsDirection ? acc + delta : delta;
  if (Math.abs(moved) <= threshold) return { state: { lastY: y, acc: moved }, intent: undefined };
  return { state: { lastY: y, acc: 0 }, intent: moved > 0 ? 'shrink' : 'grow' };
}

/** How small the bar gets while the member reads on. */
export const MIN_NAV_SCALE = 0.85;
