import { SOUL_CYCLE_ID } from './constants';

export const BARRYS_ID = 'barrys';
export const COREPOWER_YOGA_ID = 'corepoweryoga';
export const RUMBLE_ID = 'rumble';
export const Y7_ID = 'y7';
export const CYCLE_BAR_ID = 'cyclebar';
export const PURE_BARRE_ID = 'purebarre';
export const Y6_ID = 'y6';
export const BFT_ID = 'bft';

const SOUL_CYCLE_BRAND = 'soulcycle';

const BRAND_NAMES: ReadonlyMap<string, string> = new Map([
  [SOUL_CYCLE_BRAND, 'SoulCycle'],
  [SOUL_CYCLE_ID, 'SoulCycle'],
  [BARRYS_ID, "Barry's"],
  [COREPOWER_YOGA_ID, 'CorePower Yoga'],
  [RUMBLE_ID, 'Rumble Boxing'],
  [Y7_ID, 'Y7'],
  [CYCLE_BAR_ID, 'CycleBar'],
  [PURE_BARRE_ID, 'Pure Barre'],
  [Y6_ID, 'Y6'],
  [BFT_ID, 'BFT'],
]);

/** A loyalty-partner id as a brand key; they differ for the cycling partner only. */
export const normalizeLpId = (lpId: string): string => (lpId === SOUL_CYCLE_ID ? SOUL_CYCLE_BRAND : lpId);

/** The display name of a brand key or loyalty-partner id, or the input if it has none. */
export const normalizeBrandName = (brand: string): string => BRAND_NAMES.get(brand) ?? brand;

export const MINDBODY_FEATURE_FLAG = 'local.merchants.feature.mindbody';
/** Holds the offers of all Mindbody brands. */
export const MINDBODY_PLACEMENT_NAME = 'mindbody_offers';

/** Studios that take bookings through Mindbody. */
export const isMindbodyBrand = (brand?: string): boolean => Boolean(brand?.startsWith('mindbody-'));

/** Brands whose offers stand under another key. */
const BRAND_TO_PLACEMENT_KEY = new Map([
  [COREPOWER_YOGA_ID, 'corepower'],
  [Y6_ID, 'yogasix'],
]);

/** The key of a brand's tile and offers on the fitness page. */
export const normalizeBrandKey = (brand: string): string => BRAND_TO_PLACEMENT_KEY.get(brand) ?? brand;
