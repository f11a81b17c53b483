/** Finds flights and hotels for a trip, and finds a saved one again at today's price. */

import type { FlightOffer, Slice } from '@travel/flights/types';
import type { Hotel, HotelRate, HotelRoom } from '@travel/hotels/types';
import { decline } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { AIRPORTS, airportsOf, findAirport } from '../airports/directory.ts';
import { type FlightSearch, itineraryOf, searchFlights } from '../flights/offers.ts';
import { CITIES, type City } from '../hotels/cities.ts';
import { findProperty, PROPERTIES, type Property, slugOf } from '../hotels/directory.ts';
import type { Stay } from '../hotels/rates.ts';
import { readHotel } from '../hotels/search.ts';
import { within } from '../town/geo.ts';
import type { StoredTrip } from './trips.ts';

const CHILD_AGE = 12;
const INFANT_AGE = 2;
const AIRPORT_RADIUS_KM = 90;
const MAX_GUESTS_IN_ROOM = 4;

export const cityOf = ({ place }: Pick<StoredTrip, 'place'>): City | undefined =>
  CITIES.find(({ name }) => name === place);

/** The city of anything that the destination search finds. */
export const cityOfSearchId = (searchId: string): City | undefined =>
  findProperty(searchId)?.city ??
  CITIES.find(
    ({ id, region, landmarks }) =>
      searchId === `city-${id}` ||
      searchId === `region-${slugOf(region.name)}` ||
      landmarks.some(({ name }) => searchId === `landmark-${slugOf(name)}`),
  );

/** "the French Quarter", but "SoHo" */
export const nameArea = (name = '') =>
  /(Quarter|District|Side|Loop|Coast|Eixample)$/.test(name) ? `the ${name}` : name;

/** The code of the airport that most people fly to, or of the whole metro area. */
function airportCodeOf(city: City): string | undefined {
  const [nearest] = within(AIRPORTS, city, AIRPORT_RADIUS_KM).filter(({ isGateway }) => isGateway);
  const [any] = within(AIRPORTS, city, AIRPORT_RADIUS_KM);
  return (nearest ?? any)?.code;
}

export interface FlightChoice {
  search: FlightSearch;
  offer: FlightOffer;
}

const HOUR_OF_DAY = /T(\d{2})/;
const hourOf = (time = '') => Number(HOUR_OF_DAY.exec(time)?.[1] ?? 12);
const stopsOf = ({ slices }: FlightOffer) => slices.reduce((sum, { segments }) => sum + segments.length - 1, 0);
const departureOf = ({ slices }: FlightOffer) => slices[0].segments[0]?.departingAt ?? '';
export const arrivalDayOf = ({ slices }: FlightOffer) => slices[0].segments.at(-1)?.arrivingAt?.slice(0, 10) ?? '';
const cabinOf = ({ slices }: FlightOffer) => slices[0].segments[0]?.passengers?.[0]?.cabinClass;

/** Lower is better: a stop or an unholy hour must save real money. */
const effortOf = (offer: FlightOffer) =>
  Number(offer.totalAmount) / Math.max(1, offer.passengers.length) +
  stopsOf(offer) * 220 +
  offer.slices.filter(({ segments }) => hourOf(segments[0]?.departingAt) < 7).length * 120;

/** Airports with their positions, for the proposal's map. */
function locate(offer: FlightOffer): FlightOffer {
  const withPosition = (place: Slice['origin']) => {
    const { latitude, longitude } = findAirport(place.iataCode) ?? {};
    return { ...place, latitude, longitude };
  };
  const slices = offer.slices.map((slice) => ({
    ...slice,
    origin: withPosition(slice.origin),
    destination: withPosition(slice.destination),
  }));
  return { ...offer, slices: slices as FlightOffer['slices'] };
}

const METRO_AREAS = ['NYC', 'WAS', 'LON', 'TYO'];

/** Another airport of the same city may have the better flights. */
const widenToMetro = (code: string) =>
  METRO_AREAS.find((metro) => airportsOf(metro).some((airport) => airport.code === code)) ?? code;

export function flightSearchFor(trip: StoredTrip, from: string): FlightSearch | undefined {
  const city = cityOf(trip);
  const destination = city && airportCodeOf(city);
  const origin = widenToMetro(from);
  if (!destination || airportsOf(origin).some(({ code }) => code === destination)) return undefined;
  const { numAdults, childrenAges } = trip.travelers;
  const infants = childrenAges.filter((age) => age < INFANT_AGE).length;
  const children = childrenAges.filter((age) => age >= INFANT_AGE && age < CHILD_AGE).length;
  return {
    origin,
    destination,
    departureDate: trip.startDate,
    ...(trip.endDate > trip.startDate && { returnDate: trip.endDate }),
    adults: numAdults + childrenAges.length - infants - children,
    children,
    infants,
  };
}

const searchFor = (world: World, search: FlightSearch, memberId: string): FlightOffer[] => {
  try {
    return searchFlights(world, search, memberId).offers;
  } catch {
    // Nobody flies there on these days, or the party is too large for one booking.
    return [];
  }
};

/** The best flights of different airlines that arrive on the same day. */
export function findFlights(world: World, search: FlightSearch, { memberId, count = 3 }: FlightOptions) {
  // A standard fare: changes are free, and the seats can be chosen.
  const offers = searchFor(world, search, `advisor-${memberId}`)
    .filter(({ slices }) => slices.every(({ ngsShelf }) => ngsShelf === 2))
    .sort((a, b) => effortOf(a) - effortOf(b));
  const [best] = offers;
  if (!best) return [];
  const perAirline = new Map(
    offers
      .filter((offer) => arrivalDayOf(offer) === arrivalDayOf(best))
      .reverse()
      .map((offer) => [offer.owner.iataCode, offer]),
  );
  return [...perAirline.values()]
    .sort((a, b) => effortOf(a) - effortOf(b))
    .slice(0, count)
    .map((offer): FlightChoice => ({ search, offer: locate(offer) }));
}

interface FlightOptions {
  memberId: string;
  count?: number;
}

interface FlightWish {
  words: RegExp;
  /** Begins the sentence that comes with the flight. */
  reason: string;
  rank: (offer: FlightOffer) => number;
  isMet?: (offer: FlightOffer) => boolean;
  /** Only a flight that ranks before all known ones will do. */
  isSuperlative?: boolean;
}

/** Not a question about the price itself. */
export const CHEAPER_WORDS = /\b(cheap|cheaper|less|lower|budget|expensive)\b/;

const FLIGHT_WISHES: FlightWish[] = [
  {
    words: /\b(business|first class|lie.?flat)\b/,
    reason: 'Here’s a seat up front',
    rank: effortOf,
    isMet: (offer) => ['business', 'first'].includes(cabinOf(offer) ?? ''),
  },
  {
    words: /\b(premium|legroom|comfortable)\b/,
    reason: 'This one has more legroom',
    rank: effortOf,
    isMet: (offer) => cabinOf(offer) === 'premium_economy',
  },
  {
    words: CHEAPER_WORDS,
    reason: 'This is the lowest fare I could find',
    rank: ({ totalAmount }) => Number(totalAmount),
    isSuperlative: true,
  },
  {
    words: /\b(non-?stop|direct|stop|stops|layover|connection)\b/,
    reason: 'This one flies nonstop',
    rank: effortOf,
    isMet: (offer) => stopsOf(offer) === 0,
  },
  {
    words: /\b(morning|(?<!too )early|earlier|too late)\b/,
    reason: 'This one leaves earlier in the day',
    rank: (offer) => hourOf(departureOf(offer)),
    isMet: (offer) => hourOf(departureOf(offer)) >= 5 && hourOf(departureOf(offer)) < 12,
  },
  {
    words: /\b(evening|(?<!too )late|later|night|afternoon|red.?eye|too early)\b/,
    reason: 'This one leaves later in the day',
    rank: (offer) => -hourOf(departureOf(offer)),
    isMet: (offer) => hourOf(departureOf(offer)) >= 14,
  },
  { words: /\b(another|other|different|sold out|gone)\b/, reason: 'Here’s another good one', rank: effortOf },
];

const isSameFlight = (one: FlightOffer, other: FlightOffer) =>
  one.slices.map(itineraryOf).join() === other.slices.map(itineraryOf).join();
const isSameFare = (one: FlightOffer, other: FlightOffer) =>
  isSameFlight(one, other) && one.slices[0].fareBrandName === other.slices[0].fareBrandName;

/** A flight among the `known` ones that is what the member asks for. */
export function findKnownFlight(text: string, known: FlightOffer[]): FlightOffer | undefined {
  const wish = FLIGHT_WISHES.find(({ words }) => words.test(text));
  return wish?.isMet && known.find(wish.isMet);
}

/** A flight that fits what the member wrote and isn't among the `known` ones. */
export function findFlightLike(
  world: World,
  text: string,
  { search, known, memberId }: { search: FlightSearch; known: FlightOffer[]; memberId: string },
): (FlightChoice & { reason: string }) | undefined {
  const wish = FLIGHT_WISHES.find(({ words }) => words.test(text));
  if (!wish) return undefined;
  // A better fare or cabin may be on a known flight.
  const isKnown = wish.isMet || wish.isSuperlative ? isSameFare : isSameFlight;
  const [found] = searchFor(world, search, `advisor-${memberId}`)
    .filter((offer) => !known.some((saved) => isKnown(saved, offer)) && (wish.isMet?.(offer) ?? true))
    .sort((a, b) => wish.rank(a) - wish.rank(b));
  const isFirst = known.every((saved) => found && wish.rank(found) < wish.rank(saved));
  if (!found || (wish.isSuperlative && !isFirst)) return undefined;
  return { search, offer: locate(found), reason: wish.reason };
}

const soldOut = (message: string) => decline('NO_LONGER_AVAILABLE', message);

/** The same flight on the same fare, as it can be booked now. */
export function refreshFlight(world: World, { search, offer }: FlightChoice, memberId: string): FlightOffer {
  const found = searchFlights(world, search, memberId).offers.find((candidate) => isSameFare(candidate, offer));
  if (!found) throw soldOut('This flight is sold out. Your advisor can find another one.');
  return locate(found);
}

export interface HotelChoice {
  stay: Stay;
  hotel: Hotel;
}

export function stayFor({ endDate, travelers }: StoredTrip, checkInDate: string): Stay | undefined {
  if (endDate <= checkInDate) return undefined;
  const { numAdults, childrenAges } = travelers;
  const numRooms = Math.ceil((numAdults + childrenAges.length) / MAX_GUESTS_IN_ROOM);
  return { checkInDate, checkOutDate: endDate, numGuestAdults: numAdults, childrenAges, numRooms };
}

const planOf = ({ id }: Pick<HotelRate, 'id'>) => id.split('_').at(-1);
const totalOf = ({ priceDetails }: HotelRate) => priceDetails.usdAmounts.total ?? 0;

/** The room of the category below the top one that an advisor would book, with a rate that can be canceled. */
function chooseRoom({ rooms = [], isDvra }: Hotel, priceLimit = Number.POSITIVE_INFINITY): HotelRoom | undefined {
  const plan = isDvra ? 'curated' : 'member';
  const offered = rooms
    .flatMap((room) => {
      const rate = room.rates.find((candidate) => planOf(candidate) === plan);
      return rate ? [{ ...room, rates: [rate] }] : [];
    })
    .filter(({ rates: [rate] }) => rate && totalOf(rate) <= priceLimit);
  return offered.find(({ name }) => name.includes('King')) ?? offered[0];
}

/** Sees members' rates, and has no rooms of their own. */
const ADVISOR_ID = 'advisor';

function quoteHotel(world: World, { id }: Property, stay: Stay, priceLimit?: number): HotelChoice | undefined {
  try {
    const hotel = readHotel(world, id, stay, ADVISOR_ID);
    const room = chooseRoom(hotel, priceLimit);
    return room && { stay, hotel: { ...hotel, rooms: [room] } };
  } catch {
    // These dates can't be booked yet.
    return undefined;
  }
}

const isOption = (choice: HotelChoice | undefined): choice is HotelChoice => choice !== undefined;
const inCity = (city: City) => PROPERTIES.filter((property) => property.city === city);

/** One hotel of each price class, the four-star one first. */
export function findHotels(world: World, city: City, stay: Stay): HotelChoice[] {
  return [4, 5, 3].flatMap(
    (stars) =>
      inCity(city)
        .filter((property) => property.stars === stars)
        .map((property) => quoteHotel(world, property, stay))
        .find(isOption) ?? [],
  );
}

const AMENITY_WISHES: [words: RegExp, amenity: Property['amenities'][number], reason: string][] = [
  [/\b(pool|swim|swimming)\b/, 'pool', 'This one has a pool'],
  [/\b(spa|massage|sauna)\b/, 'spa', 'This one has a spa'],
  [/\b(gym|workout|fitness)\b/, 'gym', 'This one has a gym'],
  [/\b(beach|ocean|sea)\b/, 'beach', 'This one is right by the beach'],
  [/\b(breakfast)\b/, 'breakfast', 'Breakfast is easy here'],
  [/\b(dog|cat|pet|pets)\b/, 'pets', 'Pets are welcome here'],
  [/\b(parking|car)\b/, 'parking', 'You can park here'],
];

/** A hotel that fits what the member wrote and isn't among the `known` ones. */
export function findHotelLike(
  world: World,
  text: string,
  { city, stay, known }: { city: City; stay: Stay; known: Hotel[] },
): (HotelChoice & { reason: string }) | undefined {
  const others = inCity(city).filter(({ id }) => !known.some((hotel) => hotel.id === id));
  const area = city.areas.find(({ name }) => text.includes(name.toLowerCase()));
  const amenity = AMENITY_WISHES.find(([words]) => words.test(text));
  const byPrice = (a: Property, b: Property) => a.nightly - b.nightly;
  const wantsCheaper = CHEAPER_WORDS.test(text);
  const knownTotals = known.flatMap(({ rooms = [] }) => rooms.flatMap(({ rates }) => rates.map(totalOf)));
  const priceLimit = wantsCheaper ? Math.min(...knownTotals) - 1 : undefined;
  const wishes: [isAsked: boolean, properties: Property[], reason: string][] = [
    [area !== undefined, others.filter((property) => property.area === area), `This one is in ${nameArea(area?.name)}`],
    [
      amenity !== undefined,
      others.filter(({ amenities }) => amenities.includes(amenity?.[1] as never)),
      amenity?.[2] ?? '',
    ],
    [wantsCheaper, others.toSorted(byPrice), 'This one is easier on the budget'],
    [
      /\b(?<!too )(luxury|luxurious|nicer|fancy|five.?star|5.?star|special)\b/.test(text),
      others.toSorted(byPrice).reverse(),
      'This one is a real treat',
    ],
    [
      /\b(another|other|different)\b.*\b(hotel|room)\b|\b(hotel|room)\b.*\b(sold out|gone)\b/.test(text),
      others.toSorted((a, b) => b.stars - a.stars),
      'Here’s another good one',
    ],
  ];
  const [, properties = [], reason = ''] = wishes.find(([isAsked]) => isAsked) ?? [];
  const found = properties.map((property) => quoteHotel(world, property, stay, priceLimit)).find(isOption);
  return found && { ...found, reason };
}

/** The same room on the same terms, as it can be booked now. */
export function refreshHotel(world: World, { stay, hotel }: HotelChoice): Hotel {
  const [room] = hotel.rooms ?? [];
  const fresh = readHotel(world, hotel.id, stay, ADVISOR_ID);
  const sameRoom = fresh.rooms?.find(({ name }) => name === room?.name);
  const rate = sameRoom?.rates.find((candidate) => room?.rates[0] && planOf(candidate) === planOf(room.rates[0]));
  if (!sameRoom || !rate) {
    throw soldOut('This room is sold out. Your advisor can find another one.');
  }
  return { ...fresh, rooms: [{ ...sameRoom, rates: [rate] }] };
}
