import { getCountryName } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import { LocationSearchType } from './enums';
import type { HotelRoom, LocationSearchResult } from './types';

/** The first line of a destination suggestion. */
export const getSearchResultName = ({ hotelSuggestion, locationSuggestion }: LocationSearchResult): string =>
  hotelSuggestion?.name ?? locationSuggestion?.preferredName ?? locationSuggestion?.name ?? '';

const joinParts = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(', ');

/** The second line of a destination suggestion: where the place is. */
export function getLocationLabel({ hotelSuggestion, locationSuggestion, searchType }: LocationSearchResult): string {
  if (searchType === LocationSearchType.hotel) {
    const { city, stateProvince, countryCode } = hotelSuggestion?.address ?? {};
    return joinParts(city?.trim(), stateProvince, getCountryName(countryCode));
  }
  return joinParts(locationSuggestion?.region?.name, locationSuggestion?.country?.name);
}

type Group = NonNullable<LocationSearchResult['group']>;

const GROUPS: Record<LocationSearchType, Group> = {
  HOTEL_SEARCH: 'hotels',
  LANDMARK_SEARCH: 'places',
  REGION_SEARCH: 'places',
  CITY_SEARCH: 'cities',
};

const LIMITS: Record<Group, number> = { hotels: Number.POSITIVE_INFINITY, places: 3, cities: 3 };

/** Hotels come last. The kind of the first other suggestion leads. */
export function groupHotelLocationAutocompleteResults(results: LocationSearchResult[]): LocationSearchResult[] {
  const grouped: Record<Group, LocationSearchResult[]> = { hotels: [], places: [], cities: [] };
  for (const result of results) {
    const group = GROUPS[result.searchType] ?? 'cities';
    if (grouped[group].length < LIMITS[group]) grouped[group].push({ ...result, group });
  }
  const first = results.find(({ searchType }) => searchType !== LocationSearchType.hotel);
  const { hotels, places, cities } = grouped;
  return first && GROUPS[first.searchType] === 'places'
    ? [...places, ...cities, ...hotels]
    : [...cities, ...places, ...hotels];
}

interface RoomsAndGuests {
  numGuestAdults: number;
  childrenAges?: number[];
  numRooms: number;
  /** Counts everybody as guests, without ages. */
  showGuests?: boolean;
}

/** "2 rooms, 2 adults, 2 children (4y, 7y)" or "1 room, 4 guests". */
export function formatNumberRoomsAndGuests(search: RoomsAndGuests): string {
  const { numGuestAdults, childrenAges = [], numRooms, showGuests = false } = search;
  const rooms = pluralizeUnit({ count: numRooms, singularUnitName: 'room', showCount: true });
  if (showGuests) {
    const count = numGuestAdults + childrenAges.length;
    return `${rooms}, ${pluralizeUnit({ count, singularUnitName: 'guest', showCount: true })}`;
  }
  const adults = pluralizeUnit({ count: numGuestAdults, singularUnitName: 'adult', showCount: true });
  if (childrenAges.length === 0) return `${rooms}, ${adults}`;
  const children = pluralizeUnit({
    count: childrenAges.length,
    singularUnitName: 'child',
    pluralUnitName: 'children',
    showCount: true,
  });
  return `${rooms}, ${adults}, ${children} (${childrenAges.map((age) => `${age}y`).join(', ')})`;
}

/** "1 king bed, 1 sofa bed"; empty when the beds are unknown. */
export const getBedsText = (bedTypes: HotelRoom['bedTypes']): string =>
  (bedTypes ?? [])
    .filter(({ type, count }) => type && count > 0)
    .map(({ type, count }) => `${count} ${type.toLowerCase().replace(/_/g, ' ')} ${count > 1 ? 'beds' : 'bed'}`)
    .join(', ');
