import { formatCurrencyDollarsOnly } from '@core/services/format/money';

/** The periods that carry a label: all of up to eight, else the first, the last and evenly spaced ones between. */
export function getVisibleTickIndices(length: number, maxLabels = 5): number[] {
  if (length <= 8) return Array.from({ length }, (_, index) => index);
  const count = Math.max(2, Math.min(maxLabels, Math.floor((length - 1) / 2) + 1));
  return Array.from({ length: count }, (_, index) => Math.round((index * (length - 1)) / (count - 1)));
}

export const shouldShowTickLabel = (index: number, visible: number[]) => visible.includes(index);

/** Zero, half the maximum and the maximum. A history without any values still has a scale. */
export function valueTicks(values: number[]): number[] {
  const max = Math.max(1, ...values);
  return [0, max / 2, max];
}

export const formatSpendTick = (value: number) => formatCurrencyDollarsOnly.format(value);

export const formatPointsTick = (value: number) =>
  value === 0 || value >= 1000 ? `${Math.round(value / 1000)}k` : String(Math.round(value));
