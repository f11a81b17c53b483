import type { CalendarDate } from '@core/services/time/calendar-date';
import { BRAND_CATEGORIES } from './constants';

export const TIMES_OF_DAY = { morning: 'Morning', afternoon: 'Afternoon', evening: 'Evening' } as const;

export interface ClassFilters {
  day: CalendarDate;
  category?: string;
  timeOfDay?: keyof typeof TIMES_OF_DAY;
}

export const getStudioCategories = (brand = '') =>
  (Object.hasOwn(BRAND_CATEGORIES, brand) && BRAND_CATEGORIES[brand]) || [];
