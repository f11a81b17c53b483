import { AffordabilityLevelMessage } from './constants';
import { buildMapItems, createHomesIndex, mergeHomes } from './map/rules';
import { describeAffordability, getDebtToIncome, getListingBenefits } from './rules';
import { appendStandardStatusFilter, getAreaSearchParams, getSimilarHomesSearchParams } from './search';
import { ceilToInterval, getTourDays, needsIncomeConfirmation, tourTimeOf } from './tour/rules';
import type { HomeListing } from './types';

const home = (listingId: string, facts: Partial<HomeListing> = {}): HomeListing => ({
  listingId,
  listPrice: 400_000,
  street: '1 Elm Street',
  city: 'Brooklyn',
  state: 'NY',
  latitude: 40,
  longitude: -74,
  ...facts,
});
const region = (delta: number) => ({ latitude: 40, longitude: -74, latitudeDelta: delta, longitudeDelta: delta });

describe('searching', () => {
  test.each([
    [undefined, ['Active']],
    [{ standardStatus: null }, ['Active']],
    [{ standardStatus: [] }, []],
  ])('the filter %j searches the statuses %j', (filter, standardStatus) => {
    expect(appendStandardStatusFilter({ filter }).filter).toEqual({ standardStatus });
  });

  test('a region wins over a place, and a place needs no position', () => {
    const preferences = { googlePlaceId: 'city', isNewConstruction: true, hasPool: false };
    const inRegion = getAreaSearchParams({ preferences, region: region(0.1), profile: { annualIncome: 0 } });
    expect(inRegion?.searchRadiusMiles).toBeCloseTo(11.132);
    expect(inRegion).toMatchObject({
      annualIncome: 100_000,
      location: { latitude: 40, longitude: -74 },
      filter: { minimumYearBuilt: 2010, hasPool: null },
    });
    expect(getAreaSearchParams({ preferences, sessionToken: 'token' })).toMatchObject({
      searchRadiusMiles: 10,
      location: { googlePlaceId: 'city', isDefaultLocation: true, sessionToken: 'token' },
    });
    expect(getAreaSearchParams({ preferences: {} })).toBeNull();
  });

  test('similar homes follow the home, and the profile where the home says nothing', () => {
    const profile = { annualIncome: 0, buyingPowerPreferences: { maxPaymentAmount: 3000, minimumLivingArea: 900 } };
    const known = home('a', { monthlyMortgage: 2450, livingArea: 2000, yearBuilt: 1990, hasPool: false });
    expect(getSimilarHomesSearchParams(known, profile)).toMatchObject({
      maxPaymentAmount: 2550,
      annualIncome: 0,
      filter: { minimumLivingArea: 1700, maximumLivingArea: 2300, minimumYearBuilt: 1985, hasPool: false },
    });
    expect(getSimilarHomesSearchParams(home('b', { monthlyMortgage: 0 }), profile)).toMatchObject({
      maxPaymentAmount: 3000,
      filter: { minimumLivingArea: 900, maximumLivingArea: null, hasPool: null },
    });
    expect(getSimilarHomesSearchParams(known, undefined)).toBeNull();
  });
});

describe('the map', () => {
  test('a region search keeps the homes inside it in place and appends new ones', () => {
    const current = [
      home('edge', { latitude: 41 }),
      home('far', { latitude: 42 }),
      home('nowhere', { latitude: null }),
    ];
    const found = [home('new'), home('edge', { latitude: 41, monthlyMortgage: 1 })];
    expect(mergeHomes(current, found, region(2))).toEqual([found[1], found[0]]);
    expect(mergeHomes([home('old')], found)).toEqual(found);
  });

  const itemsOf = (homes: HomeListing[], delta: number) =>
    buildMapItems(homes, createHomesIndex(homes, 120, 390), region(delta)).items;
  const building = [2100, 1850, 2400].map((monthlyMortgage, index) => home(`h${index}`, { monthlyMortgage }));

  test.each([
    [0.002, ['$1,850+']],
    [0.001, ['$1,850/mo.', '$2,100/mo.', '$2,400/mo.']],
    [0.0001, ['$1,850/mo.', '$2,100/mo.', '$2,400/mo.']],
  ])('homes at one address, %p degrees wide, show as %j', (delta, labels) => {
    const items = itemsOf(building, delta);
    expect(items.map(({ label }) => label).sort()).toEqual(labels);
    expect(new Set(items.map(({ latitude }) => latitude)).size).toBe(labels.length);
  });

  test('a home without an estimated payment doesn’t count as free', () => {
    const unknown = home('unknown', { monthlyMortgage: null });
    const zero = home('zero', { monthlyMortgage: 0 });
    expect(itemsOf([...building, unknown, zero], 0.002)).toMatchObject([{ label: '$1,850+' }]);
    expect(itemsOf([unknown], 0.002)).toMatchObject([{ label: '—' }]);
  });

  test('neighbors are not fanned out', () => {
    expect(itemsOf([home('a'), home('b', { longitude: -74.0002 })], 0.001)).toMatchObject([{ type: 'cluster' }]);
  });
});

describe('affordability', () => {
  test.each([
    [0.36, 'DTI_LOW', '#324720', 36, '36%'],
    [0.365, 'DTI_MEDIUM', '#D06B2F', 36.5, '37%'],
    [0.5, 'DTI_HIGH', '#BF2433', 50, '50%'],
    [0.59, 'DTI_VERY_HIGH', '#BF2433', 59, '59%'],
    [1.5, 'DTI_VERY_HIGH', '#BF2433', 100, '150%'],
  ] as const)('a ratio of %p is %s', (dti, level, color, fillPercent, value) => {
    expect(describeAffordability(dti)).toEqual({
      message: AffordabilityLevelMessage[level],
      color,
      fillPercent,
      value,
    });
  });

  test('the ratio counts monthly debts and needs an income', () => {
    expect(getDebtToIncome(3000, { annualIncome: 120_000, liabilitiesSum: 500 })).toBe(0.35);
    expect(getDebtToIncome(3000, { annualIncome: 0 })).toBeUndefined();
  });

  test.each([
    [999, 10, /^Reduce your upfront cost/],
    [1000, 0, /^Reduce your upfront cost/],
    [1000, 10, /^Save \$10 when you use your 1,000 Zelk Points/],
  ])('%p points that save $%p', (availablePoints, pointsSavings, text) => {
    expect(getListingBenefits({ availablePoints, pointsSavings })[0]?.description).toMatch(text);
  });
});

describe('tours', () => {
  test.each([
    ['10:07:42', '10:15:00'],
    ['10:15:30', '10:15:00'],
    ['10:15:00', '10:15:00'],
  ])('%s rounds to %s', (time, rounded) => {
    expect(ceilToInterval(new Date(`2026-03-05T${time}Z`))).toEqual(new Date(`2026-03-05T${rounded}Z`));
  });

  test('times follow the home’s clock, with notice, across a change of daylight saving time', () => {
    const [today, tomorrow] = getTourDays(Date.parse('2026-03-07T17:07:00Z'), 'America/Chicago');
    expect(today?.times[0]).toEqual({ id: '2026-03-07T19:15:00.000Z', label: '1:15 PM' });
    expect(tomorrow?.times[0]).toEqual({ id: '2026-03-08T14:00:00.000Z', label: '9:00 AM' });
    expect(getTourDays(Date.parse('2026-03-08T04:00:00Z'), 'America/Chicago')[0]?.id).toBe('2026-03-08');
  });

  test.each([
    ['until they choose', undefined, '2026-03-07T19:15:00.000Z'],
    ['as chosen', '2026-03-07T20:00:00.000Z', '2026-03-07T20:00:00.000Z'],
    ['once theirs has passed', '2026-03-07T19:00:00.000Z', undefined],
  ])('the time requested for the member %s', (_, chosen, time) => {
    const days = getTourDays(Date.parse('2026-03-07T17:07:00Z'), 'America/Chicago');
    expect(tourTimeOf(days, chosen)).toBe(time);
  });

  test.each([
    [14_999, 0, true],
    [14_999, 1, false],
    [15_000, 0, false],
    [0, 0, false],
  ])('an income of %p, asked about %p times, needs confirming: %p', (income, timesAsked, expected) => {
    expect(needsIncomeConfirmation(income, timesAsked)).toBe(expected);
  });
});
