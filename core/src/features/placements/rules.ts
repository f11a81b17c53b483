import { type PlxOffer, ValueType, ZelkCategory } from './types';

/** Identifies an offer in analytics. Lists use `getOfferCardKey`. */
export const getOfferId = ({ campaignId, merchant }: PlxOffer) =>
  `${campaignId ?? ''}_${merchant?.zelkMerchantId ?? ''}`;

export const getOfferTarget = (offer?: PlxOffer) => offer?.routing?.destination ?? offer?.routing?.pdp;

/** The offer's details come before its link: they hold something to do first, such as claiming it. */
export const opensDetailsFirst = (offer: PlxOffer) => Boolean(getOfferTarget(offer)?.actionKeys?.length);

export const isMultiplierOffer = ({ offerConfig }: PlxOffer) =>
  offerConfig?.valueFormat?.toUpperCase() === 'MULTIPLIER';

const isExperienceCategory = (category?: ZelkCategory) =>
  category === ZelkCategory.EXPERIENCES || category === ZelkCategory.COMEDY;

/** Comedy counts as an experience here, and the merchant's own category doesn't. */
export const isExperienceListingOffer = ({ zelkCategory, _serviceSearch, valueType, item }: PlxOffer) =>
  isExperienceCategory(zelkCategory) ||
  isExperienceCategory(_serviceSearch?.category) ||
  valueType === ValueType.EXPERIENCES ||
  valueType === ValueType.EXCLUSIVE_EXPERIENCE ||
  item?.sourceCatalogName === 'EXPERIENCES';

/** `FITNESS` makes one offer of each class, and drops offers without details. Other keys change nothing. */
export function expandItemOffers(offers: PlxOffer[], itemKey?: string | null): PlxOffer[] {
  if (itemKey !== ZelkCategory.FITNESS) return offers;
  return offers.flatMap((offer) => {
    const { categoryDetails } = offer;
    if (!categoryDetails) return [];
    const classes = categoryDetails.fitness;
    if (!Array.isArray(classes) || classes.length === 0) return offer;
    return classes.map((fitness) => ({ ...offer, categoryDetails: { ...categoryDetails, fitness } }));
  });
}
