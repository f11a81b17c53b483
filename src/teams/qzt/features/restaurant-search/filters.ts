import type { DiningVisit } from '@app/shared/tabs/params';
import { parseDiningDeeplinkFilters } from '@app/teams/local-merchants/features/category/dining-params';
import { getChosenTime } from '@core/features/categories/filter-rules';
import { getPartySize } from '@core/features/placements/concierge-texts';
import type { RestaurantSearchFilters } from '@core/features/restaurants/types';
import { formatDate } from '@core/services/time/date-pattern';

interface FilterOption {
  /** The chip's label. */
  text: string;
  /** What the search gets. */
  filterName: string | number;
  categoryName: string;
}

export interface FilterSheetConfig {
  key: 'cuisine' | 'priceRating';
  title: string;
  itemsPerRow: number;
  /** Without an apply button, each choice searches at once. */
  displayApply: boolean;
  showClear: boolean;
  options: FilterOption[];
}

const CUISINES = [
  'American',
  'BBQ',
  'Brunch',
  'French',
  'Greek',
  'Indian',
  'Italian',
  'Mexican',
  'Spanish',
  'Thai',
  'Vegan / Vegetarian',
];

export const cuisineFilter: FilterSheetConfig = {
  key: 'cuisine',
  title: 'Cuisine',
  itemsPerRow: 3,
  displayApply: true,
  showClear: true,
  options: CUISINES.map((text) => ({ text, filterName: text, categoryName: 'cuisine' })),
};

export const priceFilter: FilterSheetConfig = {
  key: 'priceRating',
  title: 'Price',
  itemsPerRow: 4,
  displayApply: false,
  showClear: true,
  options: ['$', '$$', '$$$', '$$$$'].map((text) => ({
    text,
    filterName: text.length,
    categoryName: 'priceRating',
  })),
};

/** Searches for these words. */
export const popularCategoriesSearch = [
  { name: 'American', icon: 'burger-line' },
  { name: 'Sushi', icon: 'sushi-line' },
  { name: 'Italian', icon: 'noodles-line' },
];

export const isChosen = (filters: RestaurantSearchFilters, key: FilterSheetConfig['key'], name: string | number) =>
  (filters[key] as (string | number)[] | undefined)?.includes(name) ?? false;

/** Drops a chosen option and adds another one. */
export function toggleOption(
  filters: RestaurantSearchFilters,
  key: FilterSheetConfig['key'],
  name: string | number,
): RestaurantSearchFilters {
  const chosen: (string | number)[] = filters[key] ?? [];
  return { ...filters, [key]: chosen.includes(name) ? chosen.filter((other) => other !== name) : [...chosen, name] };
}

/** The search for the party and the time that led to it. */
export function withVisit(search: RestaurantSearchFilters, visit: DiningVisit): RestaurantSearchFilters {
  const asked = parseDiningDeeplinkFilters(visit);
  const time = getChosenTime(asked, 'DINING');
  // Its quarter hours are not among the search's times.
  time?.setMinutes(time.getMinutes() < 30 ? 0 : 30);
  return {
    ...search,
    partySize: getPartySize(asked) ?? search.partySize,
    datetime: time ? formatDate(time, 'YYYY-MM-DDTHH:mmZ') : search.datetime,
  };
}
