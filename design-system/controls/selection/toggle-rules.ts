/** Half of this distance to either side of the start turns the switch fully on or off. */
const FULL_DRAG = 40;

export function dragProgress(translationX: number) {
  'worklet';
  return Math.min(1, Math.max(0, (translationX + FULL_DRAG / 2) / FULL_DRAG));
}

export function isOnAfterDrag(progress: number) {
  'worklet';
  return progress > 0.5;
}
