import { MerchantCategory } from '@core/features/merchants/types';
import { ownValue } from '@core/services/utilities/own-value';

const PAGES = ['DINING', 'EXPERIENCES', 'FITNESS', 'NEIGHBORHOOD', 'PARKING', 'PHARMACY', 'REWARDS', 'RIDESHARE'];

const SHOWN_ON: Record<string, string> = { HOME: 'NEIGHBORHOOD', TRANSPORTATION: 'PARKING', TRAVEL: 'EXPERIENCES' };

/** "dining" becomes "DINING.CATEGORY". Throws for a category without a page. */
export function tokenizeCategory(category: unknown): string {
  const name = String(category).toUpperCase();
  const page = ownValue(SHOWN_ON, name) ?? name;
  if (PAGES.includes(page)) return `${page}.CATEGORY`;
  throw new Error(
    `Category "${name}" is not supported by the category-display configuration system. Supported categories: ${PAGES.join(', ')}`,
  );
}

export const getAllCategoryTokens = () => PAGES.map((page) => `${page}.CATEGORY`);

/** The neighborhood's older layout has a configuration but isn't a page token. */
export const isValidCategoryToken = (token: string) => getAllCategoryTokens().includes(token);

const MERCHANT_CATEGORIES = Object.values(MerchantCategory);

export const merchantCategoryToCategoryToken = (category?: string | null) =>
  tokenizeCategory(MERCHANT_CATEGORIES.find((known) => known === category) ?? 'NEIGHBORHOOD');

export const categoryTokenToMerchantCategory = (token?: string | null): MerchantCategory | null =>
  MERCHANT_CATEGORIES.find((category) => tokenizeCategory(category) === token) ?? null;
