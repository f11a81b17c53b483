import {
  enhanceSummaryDetails,
  formatData,
  getCategoriesByBrand,
  getLocationIdFromZelkClassId,
  isSingleCategoryBrand,
  transformClassDetails,
  transformFitnessClassesResponse,
} from './class-records';
import type { FitnessBrandGroup, FitnessClassSummary } from './types';

const entry = (zelkClassId: string, startDateTime: string) => ({
  zelkClassId,
  brand: 'own',
  summaryDetails: { startDateTime },
});

test('nearby classes of all brands come in order of their start, with their studio', () => {
  const groups: FitnessBrandGroup[] = [
    {
      brand: 'y7',
      locations: [
        {
          location: { zelkLocationId: 'loc=y7', imageUrl: '/studio', timezone: 'America/Chicago', isFavorite: true },
          distanceInKm: 2,
          classes: [entry('a', '2026-03-01T09:00:00Z'), entry('b', '2026-03-01T12:00:00Z')],
        },
        { location: { zelkLocationId: 'empty' } },
      ],
    },
    {
      brand: 'barrys',
      locations: [
        {
          location: { zelkLocationId: 'loc=barrys' },
          // The same instant as "a", written in another zone.
          classes: [entry('c', '2026-03-01T04:00:00-05:00'), entry('d', '2026-03-01T05:30:00-05:00')],
        },
      ],
    },
  ];
  const rows = transformFitnessClassesResponse(groups);
  expect(rows.map(({ zelkClassId, brand }) => [zelkClassId, brand])).toEqual([
    ['a', 'y7'],
    ['c', 'barrys'],
    ['d', 'barrys'],
    ['b', 'y7'],
  ]);
  expect(rows[0]).toMatchObject({
    zelkLocationId: 'loc=y7',
    distanceInKm: 2,
    locationTz: 'America/Chicago',
    locationIsFavorite: true,
    locationImageUrl: '/studio?w=400&h=400&fit=crop',
  });
  expect(transformFitnessClassesResponse(undefined)).toEqual([]);
});

test('only the cycling partner has a price in points without naming one', () => {
  const pricing: FitnessClassSummary['pricing'] = [
    { pricingType: 'CC', amount: 34 },
    { pricingType: 'PWP', amount: 2800 },
  ];
  const priceOf = (brand: string, summary: FitnessClassSummary) => {
    const { priceInDollars, priceInPoints } = enhanceSummaryDetails(summary, brand);
    return [priceInDollars, priceInPoints];
  };
  expect(priceOf('soulcycle', {})).toEqual([undefined, 3000]);
  expect(priceOf('barrys', {})).toEqual([undefined, undefined]);
  expect(priceOf('soulcycle', { pricing })).toEqual([34, 2800]);
});

test.each<[FitnessClassSummary['cancellations'], boolean]>([
  [{ cancellationWindowEndTime: '2026-03-01T12:00:01Z', withinCancellationWindow: false }, false],
  [{ cancellationWindowEndTime: '2026-03-01T11:59:59Z', withinCancellationWindow: true }, true],
  // Without an offset, Eastern Time, as the cancellation texts read it.
  [{ cancellationWindowEndTime: '2026-03-01T07:00:01', withinCancellationWindow: false }, false],
  [{ cancellationWindowEndTime: 'soon', withinCancellationWindow: true }, false],
  [undefined, true],
])('with %j it is too late to cancel: %s', (cancellations, expected) => {
  jest.useFakeTimers({ now: Date.parse('2026-03-01T12:00:00Z') });
  const summary = { cancellations };
  expect(enhanceSummaryDetails(summary, 'y7').getPastCancellationWindow()).toBe(expected);
  const booking = { id: '1', zelkClassId: 'a', brand: 'y7', summaryDetails: summary };
  expect(formatData(booking)).toMatchObject({ pastCancellationWindow: expected, isOpen: false, type: '', when: '' });
  jest.useRealTimers();
});

test('a single class keeps the id that it was asked by', () => {
  const details = { brand: 'y7', summaryDetails: { title: 'Flow' }, location: { zelkLocationId: 'l', name: 'Y7' } };
  expect(transformClassDetails(details, 'asked')).toMatchObject({ zelkClassId: 'asked', locationName: 'Y7' });
  expect(transformClassDetails({ ...details, location: undefined }, 'asked')).not.toHaveProperty('locationName');
  expect(getLocationIdFromZelkClassId('barrys=1=studio=29631060')).toBe('loc=barrys=1=studio');
  expect(getLocationIdFromZelkClassId('29631060')).toBe('');
});

test('a brand offers its own kinds of classes, and all brands hide those of the gym', () => {
  const valuesOf = (...args: Parameters<typeof getCategoriesByBrand>) =>
    getCategoriesByBrand(...args).map(({ value }) => value);
  expect(valuesOf('rumble')).toEqual(['boxing', 'hiit']);
  expect(valuesOf('all')).not.toContain('swim');
  expect(valuesOf('all', { isEquinoxEnabled: true })).toContain('swim');
  expect(valuesOf('independent')).toContain('swim');
  expect([isSingleCategoryBrand('cyclebar'), isSingleCategoryBrand('all')]).toEqual([true, false]);
});
