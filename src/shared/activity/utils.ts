import { formatNumber } from '@core/services/format/shared-formatters';
import { ownValue } from '@core/services/utilities/own-value';
import type { IconToken } from '@kit/icons/icon-token';
import type { ColorToken } from '@kit/theme/color-tokens';
import type { ColorContext } from '@kit/theme/options';

const category = (
  label: string,
  iconName: IconToken,
  context: ColorContext,
  colorOverride: ColorToken,
  iconContrast?: 'on-dark',
) => ({
  label,
  iconName,
  context,
  colorOverride,
  iconContrast,
});

const OTHER = category('Other', 'three-dot-horizontal-regular', 'neutral', 'visual/fixed/neutral/neutral-fixed-muted');

export const CATEGORY_CONFIG: Record<string, typeof OTHER> = {
  ZELK_REFERRALS: category('Referrals', 'gift-box-fill', 'neutral', 'visual/brand/alt/zelk-navy'),
  ZELK_ECOSYSTEM: category('Zelk Ecosystem', 'zelk-points-fill', 'neutral', 'visual/brand/alt/zelk-juniper', 'on-dark'),
  DINING: category('Dining', 'fork-knife-vertical-fill', 'dining', 'visual/brand/alt/zelk-fallow', 'on-dark'),
  FITNESS: category('Fitness', 'dumbell-fill', 'fitness', 'visual/fixed/validation/success-fixed-muted'),
  GAS: category('Gas', 'gas-fill', 'neutral', 'visual/fixed/validation/warning-fixed-muted'),
  GROCERY: category('Grocery', 'grocery-cart-regular', 'grocery', 'visual/fixed/validation/success-fixed-soft'),
  HOME: category('Rent', 'house-simple-fill', 'home', 'visual/brand/core/zelk-blue'),
  OTHER,
  PHARMACY: category('Pharmacy', 'pill-fill', 'pharmacy', 'visual/fixed/validation/error-fixed-muted'),
  RIDESHARE: category('Rideshare', 'car-front-fill', 'ride', 'visual/fixed/validation/error-fixed-soft'),
  SHOPPING: category('Shopping', 'shopping-bag-fill', 'neutral', 'visual/brand/alt/zelk-flame', 'on-dark'),
  TRAVEL: category('Travel', 'suitcase-rolling-fill', 'travel', 'visual/fixed/validation/warning-fixed-soft'),
};

export const getCategoryConfig = (key = '') => ownValue(CATEGORY_CONFIG, key) ?? OTHER;
export const getCategoryContext = (key = '') => getCategoryConfig(key).context;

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

export const formatSpendTick = (value: number) => `$${formatNumber(Math.round(value))}`;
export const formatPointsTick = (value: number) =>
  value === 0 || value >= 1000 ? `${Math.round(value / 1000)}k` : String(Math.round(value));
