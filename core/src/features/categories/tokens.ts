import { getMainBodyDisplayKeys, isFilterNavigationKey } from '@core/features/placements/category-display/lookups';
import { categoryTokenToMerchantCategory } from '@core/features/placements/category-display/tokens';
import type { CategoryDisplayKeyItem } from '@core/features/placements/category-display/types';
import { ZelkCategory } from '@core/features/placements/types';
import type { NeighborhoodCategoryEntry } from './types';

export const NEIGHBORHOOD_CATEGORY_SHEET_TOKEN = 'NEIGHBORHOOD.CATEGORY';
export const NEIGHBORHOOD_CATEGORY_SHEET_TOKEN_LEGACY = 'NEIGHBORHOOD.CATEGORY.LEGACY';

export const getNeighborhoodCategorySheetToken = (redesign: boolean) =>
  redesign ? NEIGHBORHOOD_CATEGORY_SHEET_TOKEN : NEIGHBORHOOD_CATEGORY_SHEET_TOKEN_LEGACY;

export const resolveCategorySheetToken = (redesign: boolean, activeToken?: string | null): string =>
  !activeToken || activeToken === NEIGHBORHOOD_CATEGORY_SHEET_TOKEN
    ? getNeighborhoodCategorySheetToken(redesign)
    : activeToken;

export const isNeighborhoodCategorySheetToken = (token?: string | null) =>
  token === NEIGHBORHOOD_CATEGORY_SHEET_TOKEN || token === NEIGHBORHOOD_CATEGORY_SHEET_TOKEN_LEGACY;

export function zelkCategoryFromCategorySheetToken(token: string): ZelkCategory | undefined {
  if (token.includes('DINING')) return ZelkCategory.DINING;
  if (token.includes('EXPERIENCE')) return ZelkCategory.EXPERIENCES;
  return token.includes('FITNESS') ? ZelkCategory.FITNESS : undefined;
}

export const getCategoryFromToken = (token: string) => zelkCategoryFromCategorySheetToken(token) ?? ZelkCategory.DINING;

const THEMES = [
  [/^NEIGHBORHOOD/, 'neighborhood'],
  [/DINING/, 'dining'],
  [/TRAVEL|HOTEL/, 'travel'],
  [/FITNESS/, 'fitness'],
  [/PHARMACY/, 'pharmacy'],
  [/RIDE|LYFT|TRANSPORT/, 'ride'],
] as const;

export const themeContextFromCategorySheetToken = (token: string) =>
  THEMES.find(([pattern]) => pattern.test(token))?.[1] ?? 'neutral';

/** The buttons of a filter navigation that open a category. */
export const categoryEntriesOf = (navigation?: CategoryDisplayKeyItem): NeighborhoodCategoryEntry[] =>
  (navigation?.content?.buttons ?? []).flatMap(({ id, icon = '', label }) => {
    const categoryToken = navigation?.categorySheets?.[id];
    if (!categoryToken) return [];
    return { id, icon, label, categoryToken, merchantCategory: categoryTokenToMerchantCategory(categoryToken) };
  });

export const buildNeighborhoodCategories = (redesign: boolean) =>
  categoryEntriesOf(getMainBodyDisplayKeys(getNeighborhoodCategorySheetToken(redesign)).find(isFilterNavigationKey));

/** Names that links use, as written and then in lower case. */
const EXACT_ALIASES = new Map([
  ['StorefrontHome', 'storefront'],
  ['DiningCategory', 'dining'],
  ['FitnessCategory', 'fitness'],
  ['ExperiencesCategory', 'experiences'],
  ['RideshareCategory', 'rideshare'],
  ['PharmacyCategory', 'pharmacy'],
  ['ParkingCategory', 'parking'],
]);
const ALIASES = new Map([
  ['restaurants', 'dining'],
  ['rides', 'rideshare'],
  ['lyft', 'rideshare'],
  ['delivery', 'storefront'],
  ['home-delivery', 'storefront'],
  ['transportation', 'parking'],
  ['collection', 'swag'],
]);

export function getCategoryById(id: string, redesign: boolean) {
  const name = (EXACT_ALIASES.get(id) ?? id).toLowerCase();
  const wanted = ALIASES.get(name) ?? name;
  return buildNeighborhoodCategories(redesign).find((entry) => entry.id.toLowerCase() === wanted);
}
