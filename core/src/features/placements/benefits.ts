import { formatDate } from '@core/services/time/date-pattern';
import { splitMilliseconds } from '@core/services/time/event-countdown';
import { type PlxOffer, ValueType, ZelkCategory } from './types';

/** Several offers of one category, presented as one benefit. */
export interface MarketplaceBenefit {
  category?: ZelkCategory;
  valueType?: ValueType;
  title?: string;
  description?: string;
  disclaimer?: string;
  tallImageUrl?: string;
  wideImageUrl?: string;
  tallVideoUrl?: string | null;
  wideVideoUrl?: string | null;
  buttonText?: string;
  icon?: string;
  webLink?: string;
  mobileLink?: string;
  fullDescription?: string | null;
  fullButtonText?: string | null;
  displayRank?: number;
  offers?: PlxOffer[];
}

/** The promotion day is the first of a month, by the device's calendar. It is today until that day ends. */
export function getPromoTarget(now = new Date()): { label: string; endDateISO: string } {
  const month = now.getMonth() + (now.getDate() === 1 ? 0 : 1);
  return {
    label: formatDate(new Date(now.getFullYear(), month, 1), 'MMM D'),
    endDateISO: new Date(now.getFullYear(), month, 2).toISOString(),
  };
}

/** Until the promotion day ends: "3d 5h", or "5h" on its last day. */
export function getTimeRemaining(now = new Date()): string {
  const { days, hours } = splitMilliseconds(Date.parse(getPromoTarget(now).endDateISO) - now.getTime());
  return days >= 1 ? `${days}d ${hours}h` : `${hours}h`;
}

export const normalizeBenefitsToOffers = (benefits: readonly MarketplaceBenefit[]): PlxOffer[] =>
  benefits.map(({ category, title, description, icon, fullDescription, fullButtonText, ...benefit }) => ({
    zelkCategory: category,
    valueType: benefit.valueType,
    redirectUrl: benefit.webLink,
    routing: benefit.offers?.[0]?.routing,
    rank: benefit.displayRank,
    stackedOffers: benefit.offers,
    displayConfig: {
      title,
      baseTitle: title,
      baseDescription: description,
      baseDisclaimer: benefit.disclaimer,
      tallImageUrl: benefit.tallImageUrl,
      wideImageUrl: benefit.wideImageUrl,
      tallVideoUrl: benefit.tallVideoUrl ?? '',
      wideVideoUrl: benefit.wideVideoUrl ?? '',
      buttonText: benefit.buttonText,
      badgeIconName: icon,
      webLink: benefit.webLink,
      mobileLink: benefit.mobileLink,
      genericBenefitTitle: title,
      genericBenefitDescription: description,
      genericBenefitIcon: icon,
      benefitsDisplay: {
        genericBenefitEnum: category,
        ...(fullDescription && { fullDescription }),
        ...(fullButtonText && { fullButtonText }),
      },
    },
  }));

export const camelToUpperSnake = (text: string) => text.replace(/([a-z])([A-Z])/g, '$1_$2').toUpperCase();

export interface BenefitCategoryFilter {
  category: ZelkCategory;
  valueType: ValueType;
}

/** The service names filters in camel case. One with a missing or unknown name is dropped. */
export const transformBenefitCategoryFilters = (
  filters: readonly { category?: string | null; valueType?: string | null }[],
): BenefitCategoryFilter[] =>
  filters
    .map(({ category, valueType }) => ({
      category: camelToUpperSnake(category ?? ''),
      valueType: camelToUpperSnake(valueType ?? ''),
    }))
    .filter(
      (filter): filter is BenefitCategoryFilter =>
        Object.hasOwn(ZelkCategory, filter.category) && Object.hasOwn(ValueType, filter.valueType),
    );
