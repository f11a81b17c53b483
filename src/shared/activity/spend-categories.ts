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
