import { isValidZelkDeepLink } from '@core/services/navigation/linking-screens';
import { getMerchantLocation } from './merchant';
import { type PlxOffer, ZelkCategory } from './types';

export interface OfferCardBadgeData {
  iconName?: string;
  title?: string;
  shouldShow: boolean;
  displayText: string;
}

/** The badge shows its own title, else where the merchant is. It needs an icon. */
export function getOfferCardBadgeData(offer: PlxOffer, distanceText?: string): OfferCardBadgeData {
  const { badgeIconName: iconName, badgeTitle: title } = offer.displayConfig ?? {};
  const location = getMerchantLocation(offer);
  return {
    iconName,
    title,
    shouldShow: Boolean(iconName && (title || location || distanceText)),
    displayText: title || `${location ?? ''} ${distanceText ?? ''}`.trim(),
  };
}

export type StrikethroughParse =
  | { hasStrikethrough: false; display: string }
  | { hasStrikethrough: true; display: string; oldValue: string; newValue: string; prefix?: string };

/** Reads "Earn [STRIKE:2X|3X]". Whatever follows the first marker is dropped. */
export function parseStrikethrough(text: string): StrikethroughParse {
  const marker = /\[STRIKE:([^|]+)\|([^\]]+)\]/.exec(text);
  if (!marker) return { hasStrikethrough: false, display: text };
  const [, oldValue = '', newValue = ''] = marker;
  const prefix = text.slice(0, marker.index).trim() || undefined;
  return { hasStrikethrough: true, display: `${oldValue} ${newValue}`, oldValue, newValue, prefix };
}

/** In the order in which `getContextFromBenefit` tries them. */
const SHARED_CONTEXTS = [
  ['HOME', 'home'],
  ['DINING', 'dining'],
  ['FITNESS', 'fitness'],
  ['RIDESHARE', 'ride'],
  ['TRAVEL', 'travel'],
  ['PHARMACY', 'pharmacy'],
] as const;

export type BenefitContext = (typeof SHARED_CONTEXTS)[number][1] | 'grocery' | 'neutral';

/** The theme context of a category. */
export function getContextFromBenefitV2(category?: ZelkCategory | null): BenefitContext {
  if (category === ZelkCategory.SHOPPING) return 'grocery';
  return SHARED_CONTEXTS.find(([name]) => name === category)?.[1] ?? 'neutral';
}

/** The theme context of a text that contains a category's name, such as "DINING.CATEGORY". */
export function getContextFromBenefit(text?: string | null): BenefitContext | undefined {
  const context = SHARED_CONTEXTS.find(([name]) => text?.includes(name))?.[1];
  return context ?? (text?.includes('GROCERY') ? 'grocery' : undefined);
}

/** `externalUrlMobile` is the content service's name for the link, `mobile` the placement service's. */
export interface PlxHeadingLink {
  externalUrlMobile?: string | null;
  mobile?: string | null;
}

export function getValidPlxHeadingDeeplink(source?: string, link?: PlxHeadingLink | null): string | undefined {
  if (source !== 'plx' || !link) return undefined;
  const url = 'externalUrlMobile' in link ? link.externalUrlMobile : link.mobile;
  return url && isValidZelkDeepLink(url) ? url : undefined;
}

/** The parameters of the `Merchant` route. */
export interface MerchantPdpNavParams {
  merchantId: string;
  offer: PlxOffer;
  useCatalogId: boolean;
}

/** An empty catalog id doesn't fall back to the merchant id: that merchant has no page. */
export function getMerchantPdpNavParams(offer: PlxOffer): MerchantPdpNavParams | null {
  const { catalogId, zelkMerchantId } = offer.merchant ?? {};
  const merchantId = catalogId ?? zelkMerchantId;
  return merchantId ? { merchantId, offer, useCatalogId: Boolean(catalogId) } : null;
}

/** "" for anything that isn't a text. */
export const trimText = (value: unknown) => (typeof value === 'string' ? value.trim() : '');

function keySuffix({ zelkCategory, item, categoryDetails }: PlxOffer, index: number) {
  if (zelkCategory !== ZelkCategory.FITNESS) return trimText(item?.zelkItemId) || index;
  const fitness = Array.isArray(categoryDetails?.fitness) ? undefined : categoryDetails?.fitness;
  return trimText(fitness?.startDateTime) || trimText(fitness?.className) || `fit-${index}`;
}

/** Two classes of one studio that start together share a key, so a list has to cope with duplicates. */
export const getOfferCardKey = (offer: PlxOffer, index: number) =>
  `${offer.campaignId ?? ''}-${offer.merchant?.zelkMerchantId ?? ''}-${keySuffix(offer, index)}`;

/**
 * Keys for the offers of a list. Each stays the same wherever its offer stands: a card whose place in the ranking changes
 * keeps its open details, and a row the offer in front.
 */
export function getOfferKeys(offers: readonly PlxOffer[]): string[] {
  const counts = new Map<string, number>();
  return offers.map((offer) => {
    const key = getOfferCardKey(offer, 0);
    const earlier = counts.get(key) ?? 0;
    counts.set(key, earlier + 1);
    return earlier === 0 ? key : `${key}-${earlier}`;
  });
}
