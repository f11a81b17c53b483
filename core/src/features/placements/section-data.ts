/*
 * Reads benefits, photos, the concierge summary and bookable times straight from an offer, without
 * a card's slot config. `extractLocalSectionData` runs one extractor for each on the same offer,
 * and none depends on another's result. The category helpers settle two cases: whether a
 * description may stand in for a missing reason, and whether a class's times go before its
 * studio's.
 */
import { isObject } from '@core/services/utilities/value-by-path';
import { trimText } from './offer-card';
import { extractImagesData } from './slots/extractors';
import type { PlxSlotData, PlxTimeSlot } from './slots/types';
import type { OfferDisplayConfig, PlxOffer } from './types';

export interface LocalSectionBenefit {
  icon: string;
  label: string;
  description?: string;
}

export interface ConciergeSummary {
  heading: string;
  bullets: readonly string[];
}

/** What a card reads straight from its offer, beside its slot data. */
export interface LocalSectionData {
  benefits: LocalSectionBenefit[];
  images: PlxSlotData['images'];
  conciergeSummary: ConciergeSummary;
  timeSlots: PlxTimeSlot[];
}

/**
 * The offer's own category wins; the merchant's and the search service's count only where the ones
 * before are null or undefined.
 */
export const getOfferCategory = ({ zelkCategory, merchant, _serviceSearch }: PlxOffer) =>
  zelkCategory ?? merchant?.category ?? _serviceSearch?.category;

const isExperienceItem = ({ valueType, item }: PlxOffer) =>
  valueType === 'EXCLUSIVE_EXPERIENCE' || item?.sourceCatalogName === 'EXPERIENCES';

/** Unlike its namesake in `rules.ts`, it counts the merchant's category and doesn't count comedy. */
export const isExperienceListingOffer = (offer: PlxOffer) =>
  isExperienceItem(offer) ||
  [offer.zelkCategory, offer.valueType, offer.merchant?.category, offer._serviceSearch?.category].includes(
    'EXPERIENCES',
  );

export const isDiningExperiencesListing = (offer: PlxOffer) =>
  offer.zelkCategory === 'DINING' && isExperienceItem(offer);

/**
 * Blank texts are skipped and the winner is trimmed. The result is an empty string, not undefined,
 * when nothing is left.
 */
export const experienceDescriptionFallbackCopy = ({ _serviceSearch, item, displayConfig, merchant }: PlxOffer) =>
  [
    _serviceSearch?.description,
    item?.description,
    displayConfig?.description,
    displayConfig?.featuredDescription,
    displayConfig?.baseDescription,
    displayConfig?.emphasisDescription,
    merchant?.description,
  ]
    .map(trimText)
    .find(Boolean) ?? '';

function toBenefit(display?: OfferDisplayConfig): LocalSectionBenefit[] {
  // Title, icon and description are each chosen on their own, so one benefit can mix both sets.
  // `??` keeps an empty small title, and the check below then drops the benefit.
  const label = display?.inlineSmallTitle ?? display?.inlineBenefitTitle;
  const icon = display?.inlineSmallIcon ?? display?.inlineBenefitIcon;
  const description = display?.inlineSmallDescription ?? display?.inlineBenefitDescription;
  return label && icon ? [{ icon, label, description }] : [];
}

const extractBenefits = (offer: PlxOffer) =>
  [offer, ...(offer.stackedOffers ?? [])].flatMap((entry) => toBenefit(entry?.displayConfig));

/**
 * `trimText` only decides which entries stay; those that do keep their spaces, as in "Cozy ".
 */
const toBullets = (list: unknown): string[] => (Array.isArray(list) ? list.filter(trimText) : []);

function extractConciergeSummary(offer: PlxOffer): ConciergeSummary {
  const reason = trimText(offer.scoreReason);
  const prompts = toBullets(offer.categoryDetails?.conciergePrompts);
  // Prompts and reasons are never mixed: one usable prompt hides all the reasons.
  const bullets = prompts.length > 0 ? prompts : toBullets(offer.categoryDetails?.reasonBullets);
  const needsDescription = !reason && bullets.length === 0 && isExperienceListingOffer(offer);
  return { heading: needsDescription ? experienceDescriptionFallbackCopy(offer) : reason, bullets };
}

/**
 * Only the presence of the `time` key is checked here, not its type. A slot counts as available
 * unless `available` is exactly false.
 */
const toSlots = (list: unknown): PlxTimeSlot[] =>
  (Array.isArray(list) ? (list as Partial<PlxTimeSlot>[]) : [])
    .filter((entry) => isObject(entry) && 'time' in entry)
    .map(({ time, available, location }) => ({ time: time as string, available: available !== false, location }));

function extractFitnessClassSlots(details: PlxOffer['categoryDetails']): PlxTimeSlot[] {
  const fitness = details?.fitness;
  // A list of classes has no single time to offer, so the caller goes on to the studio's times.
  if (!fitness || Array.isArray(fitness)) return [];
  const slots = toSlots(fitness.availableTimes).filter(({ time }) => typeof time === 'string');
  const start = trimText(fitness.startDateTime);
  // The start time stands in only when the class lists no usable times of its own.
  return slots.length === 0 && start ? [{ time: start, available: true }] : slots;
}

function extractTimeSlots(offer: PlxOffer): PlxTimeSlot[] {
  const classSlots = getOfferCategory(offer) === 'FITNESS' ? extractFitnessClassSlots(offer.categoryDetails) : [];
  return classSlots.length > 0 ? classSlots : toSlots(offer.categoryDetails?.availableTimes);
}

export const extractLocalSectionData = (offer: PlxOffer): LocalSectionData => ({
  benefits: extractBenefits(offer),
  images: extractImagesData(offer, {}),
  conciergeSummary: extractConciergeSummary(offer),
  timeSlots: extractTimeSlots(offer),
});
