import { BRAND_CATEGORIES } from '@core/features/fitness/constants';

export const TIMES_OF_DAY = { morning: 'Morning', afternoon: 'Afternoon', evening: 'Evening' } as const;

export interface ClassFilters {
  /** An instant of the selected day, as ISO text. */
  date: string;
  category?: string;
  timeOfDay?: keyof typeof TIMES_OF_DAY;
}

export const getStudioCategories = (brand = '') =>
  (Object.hasOwn(BRAND_CATEGORIES, brand) && BRAND_CATEGORIES[brand]) || [];

/** Today at any time. A brand with a single category always has it selected. */
export function getInitialClassFilters(brand: string | undefined, now: Date): ClassFilters {
  const categories = getStudioCategories(brand);
  return { date: now.toISOString(), category: categories.length === 1 ? categories[0] : undefined };
}
