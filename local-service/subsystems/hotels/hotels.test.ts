import { findRatePromo } from '@travel/hotels/rates';
import type { HotelRate } from '@travel/hotels/types';
import { World } from '../../kit/world.ts';
import { setMemberDay } from '../member-day/period.ts';
import { HOTEL_RATE_PROMOS } from '../travel/content.ts';
import { PROPERTIES } from './directory.ts';
import { findRate, hotels, RATE_LIFE, type Stay } from './rates.ts';
import { findAvailability, findDestinations, readHotel, type SearchRequest, searchHotels } from './search.ts';

const createWorld = () => {
  const clock = { now: Date.parse('2026-02-01T12:00:00Z') };
  return { clock, world: new World(() => new Date(clock.now)) };
};

const stay = (changes: Partial<Stay> = {}): Stay => ({
  checkInDate: '2026-03-07',
  checkOutDate: '2026-03-09',
  numGuestAdults: 2,
  childrenAges: [],
  numRooms: 1,
  ...changes,
});

const search = (changes: Partial<SearchRequest> = {}): SearchRequest => ({
  ...stay(),
  searchId: 'city-par',
  ...changes,
});

test.each([
  ['par', 'city-par'],
  ['ile', 'region-ile-de-france'],
  ['new yo', 'city-nyc'],
  ['hotel des', 'par-hotel-des-deux-cours'],
  ['Rome, Italy', 'city-rom'],
  ['miami fl', 'city-mia'],
  ['New York City', 'city-nyc'],
  ['miami beach', 'city-mia'],
  ['canal and sand', 'lax-canal-sand'],
])('"%s" finds %s', (query, id) => {
  expect(findDestinations(query).map((found) => found.id)).toContain(id);
});

test('the cheapest price of a search is a rate on the hotel’s page', () => {
  const { world } = createWorld();
  const { hotels: found } = searchHotels(world, search(), 'ada');
  const hotelIds = found.map(({ hotel }) => hotel.id);
  const prices = findAvailability(world, { ...stay(), hotelIds }, 'ada');
  expect(prices.length).toBeGreaterThan(5);
  for (const { hotelId, lowestRate } of prices) {
    const rates = (readHotel(world, hotelId, stay(), 'ada').rooms ?? []).flatMap((room) => room.rates);
    const totals = rates.map(({ priceDetails }) => priceDetails.usdAmounts.total ?? 0);
    expect(Math.min(...totals)).toBe(lowestRate?.usdAmounts.total);
  }
});

test('only the member rate is lower on the member day, and is named after it', () => {
  const { world } = createWorld();
  const read = () => {
    const rates = readHotel(world, 'par-maison-violette', stay(), 'ada').rooms?.[0]?.rates ?? [];
    const find = (plan: string) => rates.find(({ id }) => id.endsWith(`_${plan}`)) as HotelRate;
    const [member, flexible] = [find('member'), find('flex')];
    const name = findRatePromo(member, HOTEL_RATE_PROMOS)?.rateNameOverride;
    return { name, member: member.priceDetails.usdAmounts.total, flexible: flexible.priceDetails.usdAmounts.total };
  };
  const onMemberDay = read();
  setMemberDay(world, false);
  const later = read();
  expect([onMemberDay.name, later.name]).toEqual(['Vellora rate', undefined]);
  expect(onMemberDay.member).toBeLessThan(Number(later.member));
  expect(onMemberDay.flexible).toBe(later.flexible);
});

test('a night that is over at the property is not sold, and tonight only without a flexible rate', () => {
  const { clock, world } = createWorld();
  // The evening of March 7 in New York, and the next morning in Tokyo.
  clock.now = Date.parse('2026-03-08T01:00:00Z');
  const planCodesOf = (hotelId: string) => {
    const rates = (readHotel(world, hotelId, stay(), '').rooms ?? []).flatMap((room) => room.rates);
    return new Set(rates.map(({ id }) => id.split('_').at(-1)));
  };
  expect(planCodesOf('tyo-hotel-sazanami').size).toBe(0);
  expect([...planCodesOf('nyc-the-alder-finch')]).toEqual(expect.arrayContaining(['saver', 'bed-breakfast']));
  expect(planCodesOf('nyc-the-alder-finch')).not.toContain('flex');
});

test('filters and orders agree with the prices that follow', () => {
  const { world } = createWorld();
  const idsOf = (changes: Partial<SearchRequest>) =>
    searchHotels(world, search(changes), '').hotels.map(({ hotel }) => hotel.id);
  const ids = idsOf({ sort: 'PRICE_ASCENDING', maxPrice: 700 });
  const prices = findAvailability(world, { ...stay(), hotelIds: ids }, '');
  const totals = ids.map((id) => prices.find(({ hotelId }) => hotelId === id)?.lowestRate?.usdAmounts.total ?? 0);
  expect(totals).toEqual(totals.toSorted((a, b) => a - b));
  expect(Math.max(...totals)).toBeLessThanOrEqual(700);
  expect(Math.min(...totals)).toBeGreaterThan(0);
  expect(idsOf({ isDvra: true, minRating: 5 })).toHaveLength(2);
  expect(idsOf({ latitude: 0, longitude: 0 })).toEqual([]);
});

test('a rate ends after a while, follows the market and goes with the last room', () => {
  const { clock, world } = createWorld();
  const property = PROPERTIES.find(({ id }) => id === 'par-maison-violette');
  if (!property) throw new Error('The hotel is gone.');
  const room = readHotel(world, property.id, stay(), 'ada').rooms?.[0];
  const rate = room?.rates[0];
  const find = () => findRate(world, rate?.id ?? '');
  const totalNow = () => find()?.findOffer(property)?.rate.priceDetails.usdAmounts.total;
  expect(totalNow()).toBe(rate?.priceDetails.usdAmounts.total);

  hotels(world).rateChange = 10;
  expect(totalNow()).toBeGreaterThan(rate?.priceDetails.usdAmounts.total ?? 0);

  const held = { hotelId: property.id, roomCode: rate?.id.split('_')[2] ?? '', numRooms: 14 };
  hotels(world).reservations.push({
    id: 'b1',
    memberId: 'ben',
    ...held,
    checkInDate: '2026-03-08',
    checkOutDate: '2026-03-12',
  });
  expect(totalNow()).toBeUndefined();
  hotels(world).reservations.pop();

  expect(find()?.isExpired).toBe(false);
  clock.now += RATE_LIFE;
  expect(find()?.isExpired).toBe(true);
});
