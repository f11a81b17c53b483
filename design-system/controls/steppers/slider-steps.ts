export interface SliderRange {
  min: number;
  max: number;
  step: number;
}

/** The value at a share of the way, on a step or on one of the two ends. */
export function valueAt(share: number, { min, max, step }: SliderRange) {
  'worklet';
  const inside = Math.min(1, Math.max(0, share));
  if (inside === 1 || max <= min) return max;
  const steps = Math.round(((max - min) * inside) / step);
  return Math.min(max, min + steps * step);
}

export function shareOf(value: number, { min, max }: SliderRange) {
  'worklet';
  if (max <= min) return 0;
  return Math.min(1, Math.max(0, (value - min) / (max - min)));
}

/** From an end that lies between two steps, the next value is a step again. */
export function stepBy(value: number, steps: number, range: SliderRange) {
  const { min, max, step } = range;
  const place = (value - min) / step;
  const next = steps > 0 ? Math.floor(place) + steps : Math.ceil(place) + steps;
  return Math.min(max, Math.max(min, min + next * step));
}
