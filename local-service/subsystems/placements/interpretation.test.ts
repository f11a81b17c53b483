/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';
import { getMerchant, type Merchant } from '../town/merchants.ts';
import { categoryFilters, isOpenAt } from './category-filters.ts';
import { interpret } from './interpretation.ts';
import { rankOffers } from './ranking.ts';

/** A Tuesday, 3:05 PM in New York. */
const NOW = new Date('2026-03-03T20:05:00Z');
const viewer = { world: new World(), memberId: ADA_ID };

const read = (query: string, category?: 'DINING' | 'FITNESS') =>
  interpret({ query, category, timeZone: 'America/New_York' }, NOW);

function search(query: string, category?: 'DINING' | 'FITNESS'): Merchant[] {
  const { filters, recommendationModel = 'ALL_BENEFITS', coordinates } = read(query, category);
  return rankOffers(viewer, { recommendationModel, coordinates, filters: categoryFilters.parse(filters) }).map(
    ({ merchant }) => getMerchant(merchant?.zelkMerchantId ?? ''),
  );
}

const hasPerk = ({ benefits }: Merchant) => benefits.some(({ type }) => type === 'perk');

test.each<[string, 'DINING' | 'FITNESS' | undefined, (merchant: Merchant) => boolean]>([
  ['Sushi tonight near me', 'DINING', ({ specialty }) => specialty === 'Japanese'],
  ['cheap tacos with my mom', 'DINING', ({ specialty, priceLevel }) => specialty === 'Mexican' && priceLevel === 1],
  ['Best spots for a date night', 'DINING', ({ priceLevel }) => priceLevel >= 3],
  ['Hidden gems near me', 'DINING', ({ category }) => category === 'DINING'],
  ['Great brunch spots nearby', 'DINING', ({ specialty }) => specialty === 'Brunch'],
  ['Top dining with exclusive member perks', 'DINING', hasPerk],
  ['dinner for 10', 'DINING', ({ amenities }) => amenities.includes('Good for groups')],
  ['sourdough', 'DINING', ({ specialty }) => specialty === 'Bakery'],
  ['Still Water Yoga', undefined, ({ id }) => id === 'still-water-yoga'],
  ['HIIT classes available today', 'FITNESS', ({ specialty }) => /Gym|Running|Boxing/.test(specialty)],
  ['Top cycling classes in my area', 'FITNESS', ({ specialty }) => specialty === 'Cycling'],
  ['Pilates studios with member perks', 'FITNESS', (one) => one.specialty === 'Pilates' && hasPerk(one)],
  ['cheap eats', undefined, ({ category }) => category === 'DINING'],
  ['date night', undefined, ({ priceLevel }) => priceLevel >= 3],
  ['birthday dinner', undefined, ({ priceLevel }) => priceLevel >= 3],
  ['kid friendly', 'DINING', ({ amenities }) => amenities.includes('Good for groups')],
  ['dinner under $20', undefined, ({ priceLevel }) => priceLevel === 1],
  ['coffee shop to work from', undefined, ({ specialty }) => specialty === 'Coffee'],
  ['grocery store', undefined, ({ specialty }) => specialty === 'Grocery'],
  ['Coffee with Wi-Fi', undefined, ({ specialty }) => specialty === 'Coffee'],
  ['Parking with EV charging', undefined, ({ amenities }) => amenities.includes('EV charging')],
])('"%s" finds only what was asked for', (query, category, fits) => {
  const found = search(query, category);
  expect(found.length).toBeGreaterThan(0);
  expect(found.filter((merchant) => !fits(merchant)).map(({ name }) => name)).toEqual([]);
});

test.each(['xylophone repair', '🍣', '寿司'])('"%s" finds nothing instead of everything', (query) => {
  expect(search(query, 'DINING')).toEqual([]);
});

test.each([
  ['brunch this weekend', '2026-03-07T14:00:00.000Z'],
  ['brunch tomorrow at 11', '2026-03-04T16:00:00.000Z'],
  ['a table for lunch tomorrow at 1', '2026-03-04T18:00:00.000Z'],
])('"%s" isn’t a dinner', (query, startDateTime) => {
  expect(read(query).filters.diningFilters).toMatchObject({ reservationTime: { startDateTime } });
});

test('“for two” is a party, not a name', () => {
  expect(read('dinner for two').filters).toEqual({ diningFilters: { availability: { partySize: 2 } } });
});

test('"tonight" is the evening of the place that is searched', () => {
  const coordinates = { latitude: 41.8781, longitude: -87.6298 };
  const request = { query: 'sushi tonight', category: 'DINING', timeZone: 'America/New_York', coordinates } as const;
  expect(interpret(request, NOW).filters.diningFilters).toMatchObject({
    reservationTime: { startDateTime: '2026-03-04T01:00:00.000Z' },
  });
});

test.each([
  ['tonight', '2026-03-04T00:00:00.000Z'],
  ['tomorrow at 6:30', '2026-03-04T23:30:00.000Z'],
  ['at 1 pm', '2026-03-03T20:15:00.000Z'],
  ['on Saturday', '2026-03-08T00:00:00.000Z'],
  ['friday 7:30pm', '2026-03-07T00:30:00.000Z'],
  ['for lunch on Monday', '2026-03-09T17:00:00.000Z'],
])('"%s" starts at %s', (query, startDateTime) => {
  expect(read(`pizza for 4 ${query}`, 'DINING').filters.diningFilters).toMatchObject({
    availability: { partySize: 4 },
    reservationTime: { startDateTime },
  });
});

test.each([
  ['tomorrow', '2026-03-04T10:00:00.000Z', '2026-03-05T04:00:00.000Z'],
  ['tomorrow morning', '2026-03-04T12:00:00.000Z', '2026-03-04T17:00:00.000Z'],
  ['tonight', '2026-03-03T22:00:00.000Z', '2026-03-04T03:00:00.000Z'],
])('"%s" looks for classes from %s', (query, startDateTime, endDateTime) => {
  expect(read(`yoga ${query}`, 'FITNESS').filters).toEqual({
    fitnessFilters: { specialties: ['Yoga'], classTime: { startDateTime, endDateTime } },
  });
});

test('a named neighborhood becomes the place to search around', () => {
  const { neighborhood } = getMerchant('osteria-lina');
  expect(read(`pizza in ${neighborhood}`)).toEqual({
    category: 'DINING',
    recommendationModel: 'ALL_DINING',
    filters: { diningFilters: { specialties: ['Pizza'] } },
    neighborhood,
    coordinates: expect.any(Object),
  });
});

test('a bar that closes after midnight is open early on its day off', () => {
  const hours = [{ opens: '17:00', closes: '02:00' }, null];
  const isOpen = (at: string) => isOpenAt({ ...getMerchant('osteria-lina'), hours }, new Date(`${at}-05:00`));
  const times = ['2026-03-01T16:59', '2026-03-01T17:00', '2026-03-02T01:59', '2026-03-02T02:00'];
  expect(times.map(isOpen)).toEqual([false, true, true, false]);
});
