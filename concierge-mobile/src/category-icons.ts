export const CATEGORY_ICON_MAP = new Map([
  ['DINING', 'fork-knife-vertical-fill'],
  ['FITNESS', 'dumbell-fill'],
  ['PHARMACY', 'pill-bottle-fill'],
  ['RIDESHARE', 'car-front-fill'],
  ['TRANSPORTATION', 'car-front-fill'],
  ['PARKING', 'parking-fill'],
  ['VELLORA', 'vellora-fill'],
  ['EVERYDAY', 'dollar-coins-fill'],
  ['HOME_DELIVERY', 'store-fill'],
  ['SHOPPING', 'store-fill'],
  ['TRAVEL', 'plane-up-bold'],
  ['HOME', 'house-simple-fill'],
]);

/** For a prompt whose category has no icon. */
export const DEFAULT_ICON = 'sparkle-fill';

export const getCategoryIconToken = (category: string | undefined, fallback: string) =>
  CATEGORY_ICON_MAP.get(category?.toUpperCase() ?? '') ?? fallback;

export const getCategoryIconTokenWithDefault = (category?: string) =>
  getCategoryIconToken(category, 'fork-knife-vertical-fill');

export const getPromptIcon = (category: string) => getCategoryIconToken(category, DEFAULT_ICON);
