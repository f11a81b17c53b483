import { formatNumber } from '@core/services/format/shared-formatters';
import { formatAwardDollars, getDollarAmountByStrategy, getMonthFreeRentLabel } from './amounts';
import {
  type AwardAmountStrategy,
  type AwardBundle,
  type AwardBundleItem,
  AwardUnit,
  type DisplayBundle,
} from './types';

const isPoints = ({ unit }: AwardBundleItem) => unit === AwardUnit.fixedPointAmount;

export const hasUnit = (items: AwardBundleItem[], unit: AwardUnit) => items.some((item) => item.unit === unit);

/** Adds up the items of one unit, unless they are counted differently (weeks and cents). */
export function groupBundleItemsByUnit(items: AwardBundleItem[]): AwardBundleItem[] {
  const groups = new Map<string, AwardBundleItem>();
  for (const item of items) {
    const key = `${item.unit}:${item.amountStrategy}`;
    const first = groups.get(key);
    groups.set(key, first ? { ...first, amount: first.amount + item.amount } : item);
  }
  return [...groups.values()];
}

export const sortBundleItemsByUnitPointsAsFirst = (entries: AwardBundleItem[]) => [
  ...entries.filter(isPoints),
  ...entries.filter((entry) => !isPoints(entry)),
];

export function getBundles(option?: { bundles?: AwardBundle[] }): DisplayBundle[] {
  return (option?.bundles ?? [])
    .filter(({ items }) => items.length > 0)
    .map(({ id, items }) => ({
      id,
      items: sortBundleItemsByUnitPointsAsFirst(groupBundleItemsByUnit(items)),
      isFeatured: items.some(isPoints),
    }))
    .sort((one, other) => Number(other.isFeatured) - Number(one.isFeatured));
}

/** A placeholder that the service doesn't know: never offer it as a choice. */
const FALLBACK_BUNDLE: DisplayBundle = {
  id: 'fallback',
  isFeatured: true,
  items: [
    { id: 'fallback', amount: 0, unit: AwardUnit.fixedPointAmount, amountStrategy: 'POINTS' },
    { id: 'fallback_lyft', amount: 0, unit: AwardUnit.lyft, amountStrategy: 'USD_CENTS' },
    { id: 'fallback_zelk_credit', amount: 0, unit: AwardUnit.fitness, amountStrategy: 'USD_CENTS' },
  ],
};

export const injectFallbackBundle = (bundles: DisplayBundle[]) =>
  bundles.some(({ isFeatured }) => isFeatured) ? bundles : [FALLBACK_BUNDLE, ...bundles];

const TRANSFORMS = { getBundles, injectFallbackBundle };
export const useTransformOptionsToBundles = () => TRANSFORMS;

export interface BundleItemConfigBase {
  getDisplayText: (item: AwardBundleItem) => string;
  /** What the member can do with it. */
  description: string;
}

/** Without an amount that this version can work out, `name` stands alone: never "$0". */
const inDollars =
  (noun: string, name: string) =>
  ({ amount, amountStrategy }: AwardBundleItem) => {
    const dollars = getDollarAmountByStrategy(amountStrategy, amount);
    return dollars > 0 ? `${formatAwardDollars(dollars)} ${noun}` : name;
  };

const IN_WEEKS = new Set<AwardAmountStrategy>(['WEEKS_OF_RENT', 'TRUE_WEEKS_OF_RENT']);

const BASE_CONFIGS: Partial<Record<AwardUnit, BundleItemConfigBase>> = {
  FIXED_POINT_AMOUNT: {
    getDisplayText: ({ amount }) => (amount > 0 ? `${formatNumber(amount)} points` : 'Points'),
    description: 'Use points for travel, rent, fitness classes, and more.',
  },
  GIFT_CARD: {
    getDisplayText: inDollars('in gift cards', 'Gift cards'),
    description: 'Spend it on gift cards from brands you choose.',
  },
  LYFT_CREDIT: {
    getDisplayText: inDollars('ride credit', 'Ride credit'),
    description: 'Put it toward your next ride.',
  },
  ZELK_CREDIT: {
    getDisplayText: inDollars('fitness credit', 'Fitness credit'),
    description: 'Put it toward a class at a studio near you.',
  },
  ZELK_CASH: {
    getDisplayText: inDollars('Zelk Cash', 'Zelk Cash'),
    description: 'Spend it across Zelk, dollar for dollar.',
  },
  FIXED_AMOUNT_CENTS: { getDisplayText: inDollars('credit', 'Credit'), description: 'A credit from your property.' },
  RENT_CONCESSION: {
    getDisplayText: (item) =>
      item.amount > 0 && IN_WEEKS.has(item.amountStrategy)
        ? getMonthFreeRentLabel(item.amount, item.amountStrategy)
        : inDollars('off rent', 'Money off rent')(item),
    description: 'A credit toward your rent',
  },
};

export const getBundleBaseItemConfigByAwardUnit = (unit: AwardUnit) => BASE_CONFIGS[unit];
export const useGetBundleItemConfigBase = () => ({ getBundleBaseItemConfigByAwardUnit });

/** "5,000 points + $50 Zelk Cash". A bundle of kinds that have no text is an award all the same. */
export const describeBundle = ({ items }: Pick<AwardBundle, 'items'>) =>
  items.flatMap((item) => BASE_CONFIGS[item.unit]?.getDisplayText(item) ?? []).join(' + ') || 'Award';

const AMORTIZATION_TEXTS = new Map([
  ['FRONT_LOAD', 'Your full reward will be applied at the start of your lease.'],
  ['BACK_LOAD', 'Your full reward will be applied at the end of your lease.'],
  ['EVENLY', 'Your reward will be distributed in monthly installments over the course of your lease.'],
  ['ALL_FRONT_LOAD', 'Your full reward will be applied to your account immediately.'],
  ['CUSTOM_AMORTIZATION', 'Your reward will be distributed in custom installments throughout your lease.'],
]);

/** Follows a sentence that has no period of its own. */
export const getRentConcessionAmortizationText = (strategy = 'DEFAULT') =>
  `. ${AMORTIZATION_TEXTS.get(strategy) ?? 'Your reward distribution details will be confirmed.'}`;
