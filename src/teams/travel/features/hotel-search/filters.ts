import { HotelSearchSort } from '@travel/hotels/enums';
import { getTotalRateFromNightly } from '@travel/hotels/rates';
import { DEFAULT_MIN_RATING } from '@travel/search/links';

export const HotelSortOptions = {
  RECOMMENDED: 'RECOMMENDED',
  PRICE_ASCENDING: 'PRICE_ASCENDING',
  PRICE_DESCENDING: 'PRICE_DESCENDING',
  RATING_ASCENDING: 'RATING_ASCENDING',
  RATING_DESCENDING: 'RATING_DESCENDING',
} as const;
export type HotelSortOptions = (typeof HotelSortOptions)[keyof typeof HotelSortOptions];

export interface PriceRange {
  /** Dollars a night. */
  min?: number;
  /** Infinity or absent: no limit. */
  max?: number;
}

export interface HotelFilters {
  selectedSort: HotelSortOptions;
  /** The fewest stars; 1 takes every hotel. */
  selectedRating: number;
  selectedRange: PriceRange;
  selectedAmenities: string[];
  shouldFilterByDvra?: true;
}

export const HOTEL_DEFAULT_FILTERS: HotelFilters = {
  selectedSort: HotelSortOptions.RECOMMENDED,
  selectedRating: DEFAULT_MIN_RATING,
  selectedRange: { min: 0, max: Number.POSITIVE_INFINITY },
  selectedAmenities: [],
};

export const HOTEL_SORT_OPTIONS: readonly { name: HotelSortOptions; label: string }[] = [
  { name: HotelSortOptions.RECOMMENDED, label: 'Recommended' },
  { name: HotelSortOptions.PRICE_ASCENDING, label: 'Price: low to high' },
  { name: HotelSortOptions.PRICE_DESCENDING, label: 'Price: high to low' },
  { name: HotelSortOptions.RATING_DESCENDING, label: 'Stars: high to low' },
  { name: HotelSortOptions.RATING_ASCENDING, label: 'Stars: low to high' },
];

const SORTS: Partial<Record<HotelSortOptions, HotelSearchSort>> = {
  PRICE_ASCENDING: HotelSearchSort.priceAscending,
  PRICE_DESCENDING: HotelSearchSort.priceDescending,
  RATING_ASCENDING: HotelSearchSort.ratingAscending,
  RATING_DESCENDING: HotelSearchSort.ratingDescending,
};

export interface HotelFilterParams {
  isDvra?: true;
  /** Codes joined by commas. */
  amenities?: string;
  sort?: HotelSearchSort;
  /** For the whole stay, in dollars. */
  minPrice?: number;
  maxPrice?: number;
  minRating?: number;
}

export function formatFilterParamsForHotelSearch({
  filters,
  numNights,
}: {
  filters: HotelFilters;
  numNights: number;
}): HotelFilterParams {
  const { selectedSort, selectedRating, selectedRange, selectedAmenities, shouldFilterByDvra } = filters;
  const { min, max } = selectedRange;
  return {
    isDvra: shouldFilterByDvra,
    amenities: selectedAmenities.length > 0 ? selectedAmenities.join(',') : undefined,
    sort: SORTS[selectedSort],
    minPrice: min ? getTotalRateFromNightly(min, numNights) : undefined,
    maxPrice: max && Number.isFinite(max) ? getTotalRateFromNightly(max, numNights) : undefined,
    minRating: selectedRating === DEFAULT_MIN_RATING ? undefined : selectedRating,
  };
}

export interface RouteFilters {
  amenities?: string;
  minPrice?: number;
  maxPrice?: number;
  minRating?: number;
  sort?: HotelSortOptions;
  dvra?: boolean;
}

export function readRouteFilters({ amenities, minPrice, maxPrice, minRating, sort, dvra }: RouteFilters): HotelFilters {
  const hasRange = minPrice !== undefined || maxPrice !== undefined;
  return {
    ...HOTEL_DEFAULT_FILTERS,
    ...(amenities && { selectedAmenities: amenities.split(',').filter(Boolean) }),
    ...(hasRange && { selectedRange: { min: minPrice ?? 0, max: maxPrice ?? Number.POSITIVE_INFINITY } }),
    ...(minRating !== undefined && { selectedRating: minRating }),
    ...(sort !== undefined && { selectedSort: sort }),
    ...(dvra && { shouldFilterByDvra: true }),
  };
}

export const hasPriceFilter = ({ selectedRange: { min, max } }: HotelFilters): boolean =>
  Boolean(min) || (max !== undefined && Number.isFinite(max));

/** The order of the list leaves no hotel out. */
export const isFiltering = (filters: HotelFilters): boolean =>
  filters.selectedRating > 1 ||
  filters.selectedAmenities.length > 0 ||
  Boolean(filters.shouldFilterByDvra) ||
  hasPriceFilter(filters);
