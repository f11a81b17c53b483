import { toCurrencyString } from '@core/services/format/shared-formatters';
import { formatCalendarDate, toPastDay } from '@core/services/time/calendar-date';
import { getCreditAmount, hasExpired } from './rules';
import { type AvailableCreditItem, CreditCategory, type CreditConfig, type LoyaltyCreditInstance } from './types';

export const creditConfigs = {
  fitness: {
    category: CreditCategory.Fitness,
    icon: 'barbell-regular',
    middle: { label: 'Fitness credit' },
    screen: 'FitnessCategory',
  },
  blade: {
    category: CreditCategory.Blade,
    icon: 'helicopter-regular',
    middle: { label: 'BLADE credit' },
    screen: 'TravelBladeScreen',
  },
  collection: {
    category: CreditCategory.Collection,
    icon: 'gift-regular',
    middle: { label: 'Collection credit' },
    screen: 'CollectionHome',
  },
  giftCards: {
    category: CreditCategory.GiftCards,
    icon: 'gift-cards-regular',
    middle: { label: 'Gift card credit' },
    screen: 'GiftCardHome',
  },
  hotel: {
    category: CreditCategory.Hotel,
    icon: 'hotel-bed-regular',
    middle: { label: 'Hotel credit' },
    screen: 'TravelHotelsScreen',
  },
} satisfies Record<string, CreditConfig>;

export type CreditConfigKey = keyof typeof creditConfigs;

export const getAllCreditConfigKeys = () => Object.keys(creditConfigs) as CreditConfigKey[];

export const isValidCreditConfigKey = (key: string): key is CreditConfigKey => Object.hasOwn(creditConfigs, key);

export const getCreditConfig = (key: string): CreditConfig | undefined =>
  isValidCreditConfigKey(key) ? creditConfigs[key] : undefined;

/** The table is constant, so the result changes only with the key. */
export const useCreditConfig = getCreditConfig;

const keyOfCategory = (category?: CreditCategory) =>
  getAllCreditConfigKeys().find((key) => creditConfigs[key].category === category);

export const getCreditConfigOf = (category: CreditCategory): CreditConfig | undefined =>
  getCreditConfig(keyOfCategory(category) ?? '');

export const getCreditConfigKey = (credit: LoyaltyCreditInstance) => keyOfCategory(credit.typeDetails?.category);

/** "$25 Hotel credit" for a credit with a dollar value, else its own description. */
export function getCreditMiddleLabel(credit: LoyaltyCreditInstance, category: CreditCategory): string {
  const key = keyOfCategory(category);
  const name = key ? creditConfigs[key].middle.label : 'Credit';
  const amount = Number(credit.redemptionDetail) || getCreditAmount(credit);
  if (amount > 0) return `${toCurrencyString(amount, { onlyPreserveExistingDecimals: true })} ${name}`;
  return credit.typeDetails?.description || name;
}

export const formatExpiration = (date: string | Date, verb: string): string =>
  `${verb} ${formatCalendarDate(date, 'MMM D, YYYY')}`;

/** Undefined for a credit with nothing to show, or of a category that this version doesn't know. */
export function toAvailableCreditItem(credit: LoyaltyCreditInstance, now: number): AvailableCreditItem | undefined {
  const { id, redeemedDate, expirationDate, redemptionDetail, typeDetails } = credit;
  const detail = redemptionDetail ?? typeDetails?.redemptionDetail ?? typeDetails?.description;
  const configKey = getCreditConfigKey(credit);
  if (!detail || !configKey) return undefined;

  const config = creditConfigs[configKey];
  const isExpired = hasExpired(credit, now);
  const redemptionText = redeemedDate ? formatExpiration(toPastDay(redeemedDate), 'Redeemed') : undefined;
  const expiryVerb = isExpired ? 'Expired' : 'Expires';
  const expiryText = expirationDate ? formatExpiration(expirationDate, expiryVerb) : undefined;
  return {
    id,
    configKey,
    config: { ...config, middle: { ...config.middle, label: getCreditMiddleLabel(credit, config.category) } },
    isRedeemed: Boolean(redeemedDate),
    isExpired,
    redemptionDate: redemptionText,
    expirationDate: expiryText,
    description: redemptionText ?? expiryText,
  };
}
