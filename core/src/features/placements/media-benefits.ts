import { isMultiplierOffer } from './rules';
import type { PlxOffer } from './types';

export const SearchResultCategory = {
  FITNESS_STUDIO: 'fitness_studio',
  FITNESS_CLASS: 'fitness_class',
  DINING: 'dining',
  HOME_DELIVERY: 'home_delivery',
  RESERVATION_TIME: 'reservation_time',
  EXPERIENCES: 'experiences',
  EVENT: 'event',
  HOTELS: 'hotels',
  FLIGHTS: 'flights',
} as const;
export type SearchResultCategory = (typeof SearchResultCategory)[keyof typeof SearchResultCategory];

/** A small mark on a card's picture: "+3X", or a benefit's title with its icon. */
export interface MediaBenefit {
  label: string;
  icon?: string;
}

export function extractMediaBenefitFromOffer(offer: PlxOffer): MediaBenefit | null {
  const { displayConfig: display } = offer;
  if (!display) return null;
  const value = offer.offerConfig?.primaryValue;
  if (value && isMultiplierOffer(offer))
    return { label: `+${Number.isInteger(Number(value)) ? Number(value) : value}X` };
  const label = display.inlineSmallTitle ?? display.inlineBenefitTitle;
  return label ? { label, icon: display.inlineSmallIcon ?? display.inlineBenefitIcon } : null;
}

const isNotOurCard = ({ issuerId }: PlxOffer) => issuerId !== 'ZELK_MASTERCARD';

const benefitsOf = (offers: readonly PlxOffer[] = []) =>
  offers.filter(isNotOurCard).flatMap((offer) => extractMediaBenefitFromOffer(offer) ?? []);

/** The benefits that the search attached to an entry, else those stacked on it. Our own card's are left out. */
export function extractMediaBenefits({ _serviceSearch, stackedOffers }: PlxOffer): MediaBenefit[] {
  const attached = (_serviceSearch?.offers ?? [])
    .filter(isNotOurCard)
    .flatMap((offer) => benefitsOf(offer.stackedOffers?.length ? offer.stackedOffers : [offer]));
  return attached.length > 0 ? attached : benefitsOf(stackedOffers);
}

export const benefitThumbnailFirstWord = (text: string) => text.trim().split(/\s/)[0] || text;

export const buildThumbnailProps = ({ label, icon, useText = false }: MediaBenefit & { useText?: boolean }) =>
  icon && !useText ? { icon } : { text02: benefitThumbnailFirstWord(label) };
