import type { DynamicFilterDefinition, QuickFilter } from '@core/features/categories/types';
import type { DisplayScreenPlacement } from '@core/features/placements/records';
import type { CompositeResult, ResultDrivenFilter } from '@core/features/placements/requests';
import { motifUrl } from '../pictures/catalog.ts';
import { KINDS, type MerchantKind, TRADES } from '../town/trades.ts';
import { placement } from './placement.ts';

export const LISTING = {
  layout: ['DIVIDER_LIST', 'VERTICAL_LIST'],
  card: 'LISTING_RESULT',
  count: 20,
} satisfies Partial<Parameters<typeof placement>[1]>;

type Options = string[] | Record<string, string>;

const select = (controlType: string) => (key: string, displayName: string, options: Options) => ({
  key,
  displayName,
  controlType,
  groupKey: key,
  options: (Array.isArray(options) ? options.map((name) => [name, name]) : Object.entries(options)).map(
    ([value = '', label = '']) => ({ key: value, displayName: label }),
  ),
});
const anyOf = select('multiSelect');
const oneOf = select('singleSelect');

const specialtiesOf = (category: string) =>
  [...new Set(TRADES.filter(({ kind }) => KINDS[kind].category === category).map(({ specialty }) => specialty))].sort();

const amenitiesOf = (kind: MerchantKind) => anyOf('amenities', 'Amenities', KINDS[kind].amenities);

const PERKS = { BONUS_POINTS: '4X points or more', ZELK_CASH: 'Zelk Cash', MEMBER_PERK: 'Member perk' };
const BENEFITS = anyOf('benefits', 'Benefits', PERKS);
const PRICE = anyOf('priceLevels', 'Price', { 1: '$', 2: '$$', 3: '$$$', 4: '$$$$' });
const DISTANCE = oneOf('maxMiles', 'Distance', { '0.25': '¼ mile', '0.5': '½ mile', '1.0': '1 mile' });
const RATING = oneOf('minRating', 'Rating', { '4.5': '4.5 and up', '4.7': '4.7 and up' });
const OPEN_NOW = { key: 'openNow', displayName: 'Open now', controlType: 'toggle' };

/** Has no cards: it tells a listing its filter controls and quick filters. */
const filtersPlacement = (
  section: string,
  filterDefinitions: DynamicFilterDefinition[],
  quickFilters: QuickFilter[],
): DisplayScreenPlacement => ({
  id: section,
  name: section,
  placementType: 'COMPOSITE',
  compositeFilters: [
    { key: 'filterDefinitions', value: filterDefinitions },
    { key: 'presetFilters', value: { [section]: { quickFilters } } },
  ],
});

export const diningFilters = filtersPlacement(
  'diningFilters',
  [
    {
      key: 'availability.partySize',
      displayName: 'Party size',
      controlType: 'counter',
      constraints: { min: 1, max: 20 },
      groupKey: 'visit',
    },
    { key: 'reservationTime', displayName: 'Date and time', controlType: 'dateTimeRange', groupKey: 'visit' },
    anyOf('benefits', 'Benefits', { ...PERKS, HAS_MOBILE_CHECKOUT: 'Pay in the app' }),
    PRICE,
    anyOf('specialties', 'Cuisine', specialtiesOf('DINING')),
    anyOf('amenities', 'Features', ['Outdoor seating', 'Good for groups', 'Takeout', 'Happy hour', 'Free Wi-Fi']),
    DISTANCE,
    RATING,
    OPEN_NOW,
  ],
  [
    { key: 'date-night', label: 'Date night', filters: {}, recommendationModel: 'DATE_NIGHT_DINING' },
    { key: 'outdoors', label: 'Outdoor seating', filters: { amenities: ['Outdoor seating'] } },
    {
      key: 'zelk-cash',
      label: 'Zelk Cash',
      filters: { benefits: ['ZELK_CASH'] },
      image: motifUrl('dining/bistro', 'zelk-cash', { width: 80, height: 80 }),
    },
    {
      key: 'building-favorites',
      label: 'Your neighbors’ picks',
      filters: { minRating: ['4.7'] },
      eligibleAudienceIds: ['rent-in-network'],
    },
    { key: 'coffee', label: 'Coffee', filters: {}, query: 'coffee' },
    { key: 'open-now', label: 'Open now', filters: { openNow: true }, filterBehavior: 'replace' },
  ],
);

export const fitnessFilters = filtersPlacement(
  'fitnessFilters',
  [
    anyOf('specialties', 'Workout', specialtiesOf('FITNESS')),
    { key: 'classTime', displayName: 'Class time', controlType: 'dateTimeRange' },
    BENEFITS,
    amenitiesOf('studio'),
    DISTANCE,
    RATING,
    OPEN_NOW,
  ],
  [
    ...['Yoga', 'Pilates', 'Cycling'].map((label) => ({
      key: label.toLowerCase(),
      label,
      filters: { specialties: [label] },
    })),
    { key: 'equinox', label: 'Equinox', filters: {}, query: 'equinox' },
    { key: 'perks', label: 'Member perks', filters: { benefits: ['MEMBER_PERK'] } },
  ],
);

export const experienceFilters = filtersPlacement(
  'experienceFilters',
  [
    { key: 'timeAvailability', displayName: 'Date and time', controlType: 'dateTimeRange' },
    BENEFITS,
    amenitiesOf('hotel'),
    DISTANCE,
    RATING,
  ],
  [
    { key: 'pool', label: 'Rooftop pool', filters: { experienceFilters: { amenities: ['Rooftop pool'] } } },
    { key: 'pets', label: 'Pet friendly', filters: { experienceFilters: { amenities: ['Pet friendly'] } } },
  ],
);

/** Each partner brand's studios in town, by brand id. */
const BRAND_STUDIOS = {
  barrys: ['barrys'],
  soulcycle: ['soulcycle'],
  corepower: ['corepower-yoga'],
  rumble: ['rumble-boxing'],
  y7: ['y7-studio'],
  cyclebar: ['cyclebar'],
  purebarre: ['pure-barre'],
  yogasix: ['yogasix'],
  rowhouse: ['row-house'],
  akt: ['akt'],
  bft: ['bft'],
  stride: ['stride'],
  solidcore: ['solidcore'],
  mindbody: ['still-water-yoga', 'form-pilates', 'releve-room'],
};

export const studioListing = (name: string, merchantIds?: string[]) =>
  placement(name, {
    ...LISTING,
    heading: 'Studios near you',
    model: 'ALL_FITNESS',
    configs: { groupBy: 'merchant' },
    merchantsList: merchantIds?.map((merchantId) => ({ merchantId })),
  });

export const brandListings = Object.entries(BRAND_STUDIOS).map(([brand, ids]) => studioListing(`${brand}_offers`, ids));

const AVAILABILITY_LABELS: Record<string, string> = { DINING: 'Tables available', FITNESS: 'Spots available' };

/** Offers "availability" when it would leave something. */
export function resultDrivenFiltersOf(results: readonly CompositeResult[]): ResultDrivenFilter[] {
  const bookable = results.find(({ categoryDetails }) => categoryDetails?.availableTimes?.length);
  const label = AVAILABILITY_LABELS[bookable?.zelkCategory ?? ''];
  return label ? [{ key: 'availability', label }] : [];
}
