import { area, curveMonotoneX, line } from 'd3-shape';

export type Point = [x: number, y: number];

/** A monotone curve never swings past its data, so it can't suggest a peak or a negative amount that isn't there. */
export const smoothLine = (points: Point[]) => line().curve(curveMonotoneX)(points) ?? '';

export const smoothArea = (points: Point[], baseline: number) =>
  area().curve(curveMonotoneX).y0(baseline)(points) ?? '';

/** `count` + 1 round values from at most `min` to at least `max`. */
export function axisTicks(min: number, max: number, count: number): number[] {
  const roughStep = Math.max(1, (max - min) / count);
  const magnitude = 10 ** Math.floor(Math.log10(roughStep));
  const startFor = (step: number) => Math.floor(min / step) * step;
  const step =
    [1, 2, 2.5, 5, 10, 20]
      .map((factor) => factor * magnitude)
      .find((candidate) => Number.isInteger(candidate) && startFor(candidate) + candidate * count >= max) ?? roughStep;
  return Array.from({ length: count + 1 }, (_, index) => startFor(step) + index * step);
}

/** Where each value starts and how much it takes, as fractions of a whole ring. Negative values take nothing. */
export function ringShares(values: number[], total = 0): { start: number; share: number }[] {
  const amounts = values.map((value) => Math.max(0, value || 0));
  const sum = (list: number[]) => list.reduce((all, amount) => all + amount, 0);
  const whole = Math.max(total, sum(amounts)) || 1;
  return amounts.map((amount, index) => ({ start: sum(amounts.slice(0, index)) / whole, share: amount / whole }));
}
