import type { PointAmount } from '@core/services/format/money';
import { decodeHtmlEntities } from '@core/services/text/html-entities';
import { parseInTimezone } from '@core/services/time/date-time';
import { isKnownZone } from '@core/services/time/zone-offset';
import { type DisplayTypeV2, Platform } from './display-types';
import { isUsableImageUrl } from './images';
import { transformMerchant } from './merchant';
import { createFormattedOffer, formatOfferValue, mapTexts, OfferValueErrorText } from './offer-values';
import {
  captureProcessingError,
  ErrorCategory,
  type ProcessingErrorReporter,
  reportProcessingError,
} from './processing-errors';
import type { OfferDisplayConfig, OfferMerchant, OfferTileBenefit, PlxOffer, ValueType } from './types';

const withMerchantDefaults = (merchant: OfferMerchant): OfferMerchant => ({
  ...merchant,
  zelkMerchantId: merchant.zelkMerchantId || '',
  zelkMerchantName: merchant.zelkMerchantName || '',
  groupName: merchant.groupName || '',
  neighborhoodName: merchant.neighborhoodName || '',
  description: merchant.description || '',
  assets: {
    ...merchant.assets,
    coverImageUrl: merchant.assets?.coverImageUrl || '',
    logoUrl: merchant.assets?.logoUrl || '',
    additionalImages: merchant.assets?.additionalImages ?? [],
  },
});

/** Fills the texts that cards read and picks the images. An invalid image URL is reported and kept. */
export function applyDefaultsToOffer(offer: PlxOffer, reporter?: ProcessingErrorReporter): PlxOffer {
  const { merchant } = offer;
  const display = offer.displayConfig ?? {};
  const campaignId = offer.campaignId || '';

  function pickImage(kind: 'cover' | 'hero') {
    const url = display[`${kind}ImageUrl`] || merchant?.assets?.coverImageUrl || '';
    if (url && !isUsableImageUrl(url)) {
      captureProcessingError(
        {
          message: `Invalid ${kind} image URL in display config`,
          component: 'applyDefaultsToOffer',
          errorCategory: ErrorCategory.DATA_QUALITY,
          context: { campaignId, merchantId: merchant?.zelkMerchantId, source: `displayConfig.${kind}ImageUrl`, url },
        },
        reporter,
      );
    }
    return url;
  }

  return {
    ...offer,
    campaignId,
    displayConfig: {
      ...display,
      title: display.title || '',
      benefitTitle: display.benefitTitle || '',
      description: display.description || '',
      benefitDescription: display.benefitDescription || '',
      featuredTitle: display.featuredTitle || '',
      featuredDescription: display.featuredDescription || '',
      ctaText: display.ctaText || '',
      actionedCtaText: display.actionedCtaText || '',
      coverImageUrl: pickImage('cover'),
      heroImageUrl: pickImage('hero'),
    },
    ...(merchant && { merchant: withMerchantDefaults(merchant) }),
  };
}

/** Matches the name in double braces, in single braces, or bare. */
function placeholderPattern(field: string) {
  const name = `offerConfig\\.${field}\\b`;
  return new RegExp(`\\{\\{\\s*${name}\\s*\\}\\}|\\{\\s*${name}\\s*\\}|${name}`, 'g');
}

const VALUE_PLACEHOLDER = placeholderPattern('primaryValue');
const CURRENCY_PLACEHOLDER = placeholderPattern('currency');

/** Fills every placeholder in every text of the offer, then decodes HTML entities. */
export function interpolateValueAndConfig(offer: PlxOffer, reporter?: ProcessingErrorReporter): PlxOffer {
  const valueText = formatOfferValue(offer, reporter);
  const currency = offer.offerConfig?.currency ?? '';
  return mapTexts(offer, (text) =>
    decodeHtmlEntities(text.replace(VALUE_PLACEHOLDER, () => valueText).replace(CURRENCY_PLACEHOLDER, () => currency)),
  );
}

const UTC_TIME = /^\d{4}-\d{2}-\d{2}T[\d:.]+Z$/;

/**
 * Cards show a time as its text says it, so a studio's times that come in UTC are written on the studio's clock. A zone
 * that the device doesn't know is taken out: reading a time in it throws.
 */
function onStudioClock(details: PlxOffer['categoryDetails']) {
  const zone = [details?.fitness].flat().find((item) => item?.locationTimezone)?.locationTimezone;
  if (!zone) return details;
  if (!isKnownZone(zone)) {
    return { ...details, fitness: [details?.fitness].flat().map((item) => ({ ...item, locationTimezone: undefined })) };
  }
  return mapTexts(details, (text) =>
    UTC_TIME.test(text) ? parseInTimezone(text, zone).format('YYYY-MM-DD[T]HH:mm:ssZ') : text,
  );
}

function extractOfferTileBenefits({ displayConfig: display }: PlxOffer): OfferTileBenefit | undefined {
  const inline = {
    inlineBenefitIcon: display?.inlineBenefitIcon,
    inlineBenefitTitle: display?.inlineBenefitTitle,
    inlineBenefitBadgeTitle: display?.inlineBenefitBadgeTitle,
    inlineBenefitDescription: display?.inlineBenefitDescription,
  };
  if (!Object.values(inline).some(Boolean)) return undefined;
  return {
    ...inline,
    featuredInlineBenefitIcon: display?.featuredInlineBenefitIcon,
    featuredInlineBenefitTitle: display?.featuredInlineBenefitTitle,
    featuredInlineBenefitBadgeTitle: display?.featuredInlineBenefitBadgeTitle,
    featuredInlineDescription: display?.featuredInlineDescription,
  };
}

function constructFinalOffer(offer: PlxOffer, tiles: OfferTileBenefit[]): PlxOffer {
  if (!offer.merchant) return offer;
  return {
    ...offer,
    merchant: {
      ...offer.merchant,
      zelkMerchantName: offer.merchant.zelkMerchantName ?? '',
      coverImageUrl: offer.displayConfig?.coverImageUrl,
      ...(tiles.length > 1 && { offerTileBenefits: tiles }),
    },
  };
}

const rankOf = (offer: PlxOffer) => offer.rank ?? Number.POSITIVE_INFINITY;

/** Keeps each merchant's best-ranked offer, where its first offer stood, with the tiles of all its offers. */
export function groupOffersByMerchant(offers: readonly PlxOffer[]): PlxOffer[] {
  const groups = new Map<string | number, { best: PlxOffer; tiles: OfferTileBenefit[] }>();
  for (const [index, offer] of offers.entries()) {
    // Offers without a merchant id may belong to different merchants, so each gets a group of its own.
    const key = String(offer.merchant?.zelkMerchantId ?? '') || index;
    const group = groups.get(key) ?? { best: offer, tiles: [] };
    groups.set(key, group);
    if (rankOf(offer) < rankOf(group.best)) group.best = offer;
    const tile = extractOfferTileBenefits(offer);
    if (tile) group.tiles.push(tile);
  }
  return [...groups.values()].map(({ best, tiles }) => constructFinalOffer(best, tiles));
}

const VALUE_TYPE_PRIORITY: readonly (ValueType | undefined)[] = [
  'EXCLUSIVE_EXPERIENCE',
  'EARN_POINTS',
  'TRANSFER_POINTS',
  'REDEEM_POINTS',
  'BENEFIT_ACCESS',
  'REDEEM_DOLLAR_CREDIT',
  'EARN_DOLLAR_CREDIT',
];

function priorityOf({ valueType }: PlxOffer) {
  const position = VALUE_TYPE_PRIORITY.indexOf(valueType);
  return position === -1 ? VALUE_TYPE_PRIORITY.length : position;
}

/** A stable sort. Other value types, and offers without one, come last. */
export const sortOffersByValueType = (offers?: readonly PlxOffer[] | null): PlxOffer[] =>
  [...(offers ?? [])].sort((a, b) => priorityOf(a) - priorityOf(b));

const withSmallFields = (display?: OfferDisplayConfig): OfferDisplayConfig => ({
  ...display,
  inlineSmallIcon: display?.inlineSmallIcon ?? display?.inlineBenefitIcon,
  inlineSmallTitle: display?.inlineSmallTitle ?? display?.inlineBenefitTitle,
  inlineSmallDescription: display?.inlineSmallDescription ?? display?.inlineBenefitDescription,
});

const UNUSABLE_VALUE_TEXTS = ['', OfferValueErrorText.MISSING, OfferValueErrorText.INVALID];

const lacksQuotedValue = (offer: PlxOffer) =>
  UNUSABLE_VALUE_TEXTS.includes(formatOfferValue(offer)) && JSON.stringify(offer).search(VALUE_PLACEHOLDER) !== -1;

export interface OfferTransformOptions {
  offers?: readonly PlxOffer[] | null;
  /** Puts offers of one value type together, by priority. Otherwise the service's order stays. */
  groupOffers?: boolean;
  /** Keeps one offer per merchant. */
  groupMerchants?: boolean;
  /** Fills absent `inlineSmall…` fields from the `inlineBenefit…` ones. */
  shouldMapOfferFields?: boolean;
  /** The service decides who gets an offer, so these three neither hide nor change one. */
  userPointsBalance?: PointAmount;
  platform?: Platform;
  cardId?: string;
}

/**
 * Turns the service's offers into what cards draw. Run it once per response: entities must not be decoded twice.
 * An offer that is malformed, or whose texts quote a value that it doesn't have, is reported and left out.
 */
export function transformOffersForDisplay(
  { offers, groupOffers, groupMerchants, shouldMapOfferFields }: OfferTransformOptions,
  reporter: ProcessingErrorReporter = reportProcessingError,
): PlxOffer[] {
  const prepareAll = (list: readonly PlxOffer[]) => list.flatMap((offer) => (offer ? (tryToPrepare(offer) ?? []) : []));

  function leaveOut({ campaignId, valueType, offerConfig }: PlxOffer, message: string): undefined {
    captureProcessingError(
      {
        message,
        component: 'transformOffersForDisplay',
        errorCategory: ErrorCategory.INVALID_OFFER_DATA,
        context: { campaignId, valueType, offerConfig },
      },
      reporter,
    );
  }

  function tryToPrepare(offer: PlxOffer): PlxOffer | undefined {
    try {
      return prepare(offer);
    } catch (error) {
      return leaveOut(offer, `Offer can't be read: ${error}`);
    }
  }

  function prepare({ stackedOffers, _serviceSearch: search, ...fields }: PlxOffer): PlxOffer | undefined {
    // Nested offers have values of their own, so they stay out of this offer's substitution.
    const own: PlxOffer = { ...fields, ...(search && { _serviceSearch: { ...search, offers: undefined } }) };
    if (lacksQuotedValue(own)) return leaveOut(own, 'Offer text quotes a value that is missing or invalid');

    // Defaults first: formatting replaces the merchant's cover with the display cover, even an absent one.
    const { merchant, ...offer } = interpolateValueAndConfig(createFormattedOffer(applyDefaultsToOffer(own, reporter)));
    return {
      ...offer,
      ...(offer.categoryDetails && { categoryDetails: onStudioClock(offer.categoryDetails) }),
      ...(own.merchant && merchant && { merchant: transformMerchant(merchant, offer.campaignId, reporter) }),
      ...(shouldMapOfferFields && { displayConfig: withSmallFields(offer.displayConfig) }),
      ...(stackedOffers && { stackedOffers: prepareAll(stackedOffers) }),
      ...(search?.offers && { _serviceSearch: { ...offer._serviceSearch, offers: prepareAll(search.offers) } }),
    };
  }

  const prepared = prepareAll(offers ?? []);
  const grouped = groupMerchants ? groupOffersByMerchant(prepared) : prepared;
  return groupOffers ? sortOffersByValueType(grouped) : grouped;
}

/** The entry for placement lists. No display type groups its offers. */
export const transformOffers = (
  userPointsBalance: PointAmount | undefined,
  offers: OfferTransformOptions['offers'],
  _displayType?: DisplayTypeV2,
  cardId?: string,
) =>
  transformOffersForDisplay({
    offers,
    groupOffers: false,
    groupMerchants: false,
    userPointsBalance,
    platform: Platform.MOBILE,
    shouldMapOfferFields: true,
    cardId,
  });
