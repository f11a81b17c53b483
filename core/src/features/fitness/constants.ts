import { getStaticZelkHost } from '@core/services/config/hosts';

/** The cycling partner's loyalty-partner id. Its brand key is "soulcycle"; `isSoulCycle` accepts both. */
export const SOUL_CYCLE_ID = 'soul-cycle';

/** The gym partner. Its classes are booked in its own app. */
export const EQUINOX_BRAND = 'equinox';
/** How long before its start a class of the gym partner opens for booking. */
export const EQUINOX_REGISTRATION_WINDOW_HOURS = 26;

/** What a class at the cycling partner costs in points when it has no price of its own. */
export const SOULCYCLE_CLASS_POINT_COST = 3000;

/** The brand that a partner's own reservations get when they are listed among fitness bookings. */
export const FitnessExperiencePartnerIds = { SOUL_CYCLE: SOUL_CYCLE_ID } as const;

/** Class categories in display order. */
export const ALL_CATEGORIES: readonly string[] = [
  'barre',
  'boxing',
  'cycling',
  'dance',
  'hiit',
  'pilates',
  'regeneration',
  'running',
  'sculpt',
  'strength',
  'swim',
  'yoga',
];

/** Hidden unless the gym partner is enabled. */
export const EQUINOX_ONLY_CATEGORIES: ReadonlySet<string> = new Set(['dance', 'regeneration', 'swim']);

/** By brand key, in display order. */
export const BRAND_CATEGORIES: Readonly<Record<string, readonly string[]>> = {
  barrys: ['hiit', 'running', 'strength'],
  bft: ['hiit', 'strength'],
  corepoweryoga: ['yoga', 'sculpt'],
  cyclebar: ['cycling'],
  equinox: ALL_CATEGORIES,
  purebarre: ['barre', 'sculpt'],
  rumble: ['boxing', 'hiit'],
  soulcycle: ['cycling'],
  y6: ['yoga', 'sculpt'],
  y7: ['yoga'],
};

/** Where classes are searched for while the member's position is unknown. */
export const DEFAULT_FALLBACK_LOCATION = { latitude: 40.7128, longitude: -74.006 } as const;
export const NUMBER_CLASSES_TO_FETCH = 50;
/** Stands in for a brand's regions when they can't be listed. */
export const NEARBY_CLASSES_OPTION = { id: 'nearby', name: 'Near you' } as const;

const IMAGES = `${getStaticZelkHost()}/fitness`;
/** For an instructor without a picture. */
export const DEFAULT_INSTRUCTOR_IMAGE = `${IMAGES}/instructor.svg`;
export const INSTRUCTOR_FALLBACKS: readonly string[] = [DEFAULT_INSTRUCTOR_IMAGE];
export const ALL_BRANDS_IMAGE_URL = `${IMAGES}/all-brands.svg`;

/** Asks the image host for a square rendition; add it with `appendUrlParams`. */
export const FITNESS_SQUARE_IMGIX_PARAMS = { w: 400, h: 400, fit: 'crop' } as const;
