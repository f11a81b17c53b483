/*
 * Holds the regions with their heliports and airport legs, and works out a timetable from them on
 * request. No flight is stored: searchFlights and findFlight both generate a day's flights through
 * flightsOn and createFlight, then filter them. A flight's id seeds its aircraft, seats sold and
 * price, so the same id has to lead to the same flight each time. What changes between calls comes
 * from the clock and the `helicopters` state, which holds the fare change, sold-out ids and booked
 * seats.
 */
import { z } from 'zod';
/** The heliports, the flights between them, and what a seat costs. */

import type { BladeFlight } from '@travel/blade/types';
import { MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { type Airport, findAirport } from '../airports/directory.ts';
import { fromAirportClock } from '../flights/airport-clock.ts';
import { cycle, noise, pick } from '../town/random.ts';

export interface Station {
  code: string;
  name: string;
  address: string;
}

export interface Region {
  name: string;
  city: string;
  /**
   * flightsOn deals the half-hour slots out over this list, and the heliport's code is part of the
   * flight id. Adding or moving a heliport therefore changes ids, and booked seats kept under the
   * old ones no longer count.
   */
  heliports: Station[];
  /** The flight to each airport, in minutes, and the usual price of a seat, in dollars. */
  airports: { code: string; minutes: number; seat: number }[];
  /**
   * Only the content reads this. Chicago Loop has no flights because its airports list is empty,
   * not because of this flag.
   */
  comingSoon?: boolean;
}

export const REGIONS: Region[] = [
  {
    name: 'Manhattan',
    city: 'New York',
    heliports: [
      { code: 'JRA', name: 'West 30th Street', address: '701 12th Ave, New York, NY 10001' },
      { code: 'TSS', name: 'East 34th Street', address: '499 E 34th St, New York, NY 10016' },
      { code: 'JRB', name: 'Downtown', address: '6 East River Piers, New York, NY 10004' },
    ],
    airports: [
      { code: 'JFK', minutes: 8, seat: 195 },
      { code: 'EWR', minutes: 7, seat: 195 },
    ],
  },
  {
    name: 'Downtown Los Angeles',
    city: 'Los Angeles',
    heliports: [{ code: 'DTL', name: 'Figueroa Street', address: '777 S Figueroa St, Los Angeles, CA 90017' }],
    airports: [{ code: 'LAX', minutes: 10, seat: 225 }],
  },
  {
    name: 'Miami Beach',
    city: 'Miami',
    heliports: [{ code: 'MBH', name: 'Watson Island', address: '980 MacArthur Causeway, Miami, FL 33132' }],
    airports: [{ code: 'MIA', minutes: 6, seat: 165 }],
  },
  { name: 'Chicago Loop', city: 'Chicago', heliports: [], airports: [], comingSoon: true },
];

/**
 * The set keeps an airport that several regions fly to from being listed twice.
 */
export const AIRPORT_CODES = [...new Set(REGIONS.flatMap(({ airports }) => airports.map(({ code }) => code)))];

const TERMINALS: Readonly<Record<string, string>> = {
  JFK: 'General Aviation Terminal, Building 145, Queens, NY 11430',
  EWR: 'Signature Terminal, 35 Brewster Rd, Newark, NJ 07114',
  LAX: 'Atlantic Terminal, 6411 W Imperial Hwy, Los Angeles, CA 90045',
  MIA: 'Private Terminal, 5700 NW 36th St, Miami, FL 33122',
};

const AIRCRAFT = [
  { name: 'Bell 407', seats: 6 },
  { name: 'Airbus H130', seats: 6 },
  { name: 'Airbus H125', seats: 5 },
];

/**
 * Gives an airport the shape of a heliport, so that createFlight can swap the two ends. A code
 * without a terminal gets an empty address.
 */
export const airportStation = (code: string): Station => ({
  code,
  name: `${code} Airport`,
  address: TERMINALS[code] ?? '',
});

interface Route {
  region: Region;
  airport: Airport;
  isFromCity: boolean;
  minutes: number;
  seat: number;
}

/**
 * Undefined when the region is unknown, has no leg to this airport, or the directory lacks the
 * airport. Both directions share the leg's minutes and seat price.
 */
function findRoute(regionName: string, code: string, isFromCity: boolean): Route | undefined {
  const region = REGIONS.find(({ name }) => name === regionName);
  const leg = region?.airports.find((each) => each.code === code);
  const airport = findAirport(code);
  return region && leg && airport && { region, airport, isFromCity, minutes: leg.minutes, seat: leg.seat };
}

/** The demand of the day, and what members have booked in the demo. */
export const helicopters = piece('helicopters', () => ({
  /** Percent on top of all fares. */
  fareChange: 0,
  soldOutFlightIds: new Set<string>(),
  bookedSeats: new Map<string, number>(),
}));

const toClock = (minute: number) =>
  `${String(Math.floor(minute / 60)).padStart(2, '0')}${String(minute % 60).padStart(2, '0')}`;

/** Rush hours cost more, and so do the last seats. Whole multiples of $5. */
function priceOf(world: World, { seat }: Route, minute: number, id: string, seatsLeft: number): number {
  // Minutes since midnight on the airport's clock: 07:00 to 09:30 and 16:00 to 19:00. The end is
  // left out, so the 09:30 flight has the normal price.
  const isRushHour = (minute >= 420 && minute < 570) || (minute >= 960 && minute < 1140);
  const demand = (isRushHour ? 1.2 : 1) * (seatsLeft <= 2 ? 1.1 : 1) * (0.94 + noise('fare', id) * 0.12);
  // A $195 seat in rush hour with two seats left, a noise of 0.5 and no fare change comes to 195 *
  // 1.2 * 1.1 = 257.4, which rounds to $255.
  return Math.round((seat * demand * (1 + helicopters(world).fareChange / 100)) / 5) * 5;
}

function createFlight(world: World, route: Route, day: string, minute: number, heliport: Station): BladeFlight {
  const { airport, isFromCity, minutes } = route;
  const terminal = airportStation(airport.code);
  const [origin, destination] = isFromCity ? [heliport, terminal] : [terminal, heliport];
  // For example JRA-JFK, then the day as eight digits, then 0730. findFlight splits on the hyphens
  // and reads the day from the third part, so no part may contain a hyphen.
  const id = [origin.code, destination.code, day.replaceAll('-', ''), toClock(minute)].join('-');
  const departure = fromAirportClock(airport, day, minute);
  const { name: aircraft, seats } = pick(AIRCRAFT, 'aircraft', id);
  const state = helicopters(world);
  const sold = Math.floor(noise('sold', id) * (seats - 1)) + (state.bookedSeats.get(id) ?? 0);
  // Bookings come on top of the generated sales, so the sum can pass the number of seats; the
  // floor of 0 keeps the count from going negative.
  const seatsLeft = state.soldOutFlightIds.has(id) ? 0 : Math.max(0, seats - sold);
  // Needs seatsLeft first, as the last two seats cost more. A booking can thus raise the price of
  // the seats that remain.
  const pricePerSeat = priceOf(world, route, minute, id, seatsLeft);
  return {
    id,
    departureDatetime: new Date(departure).toISOString(),
    arrivalDatetime: new Date(departure + minutes * MINUTE_MS).toISOString(),
    originStationName: origin.name,
    originStationCode: origin.code,
    originStationAddress: origin.address,
    originTimeZone: airport.timeZone,
    destinationStationName: destination.name,
    destinationStationCode: destination.code,
    destinationTimeZone: airport.timeZone,
    aircraft,
    seatsLeft,
    pricePerSeat,
    pointsPerSeat: pricePerSeat * 100,
  };
}

const FIRST_MINUTE = 7 * 60;
const LAST_MINUTE = 20 * 60;
/**
 * Also the margin that searchFlights allows before the wanted time, so changing it moves both.
 */
const INTERVAL = 30;

/** Every half hour, from one heliport after the other. */
function flightsOn(world: World, route: Route, day: string): BladeFlight[] {
  // The 1 counts the last departure too: (1200 - 420) / 30 + 1 = 27 flights, from 07:00 to 20:00.
  const count = (LAST_MINUTE - FIRST_MINUTE) / INTERVAL + 1;
  return Array.from({ length: count }, (_, index) =>
    createFlight(world, route, day, FIRST_MINUTE + index * INTERVAL, cycle(route.region.heliports, index)),
  );
}

/** Passengers check in by then. */
const CHECK_IN = 30 * MINUTE_MS;
const isBookable = (world: World, { departureDatetime }: BladeFlight) =>
  Date.parse(departureDatetime) > world.now().getTime() + CHECK_IN;

interface Search {
  regionName: string;
  airport: string;
  /**
   * 'CITY' means departing from the heliport; any other value means departing from the airport.
   */
  direction: string;
  date: string;
  /** H:mm */
  time: string;
  passengers: number;
}

/** Flights with room for the party, from half an hour before the wanted time to the end of the day. */
export function searchFlights(world: World, { regionName, airport, direction, date, time, passengers }: Search) {
  const route = findRoute(regionName, airport, direction === 'CITY');
  if (!route) return [];
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  // A wanted time of 9:15 gives 555 - 30 = 525 minutes, or 08:45, so the 09:00 flight is the first
  // that can match.
  const earliest = fromAirportClock(route.airport, date, hours * 60 + minutes - INTERVAL);
  return flightsOn(world, route, date).filter(
    (flight) =>
      isBookable(world, flight) && Date.parse(flight.departureDatetime) >= earliest && flight.seatsLeft >= passengers,
  );
}

const ROUTES = REGIONS.flatMap(({ name, airports }) =>
  airports.flatMap(({ code }) => [findRoute(name, code, true), findRoute(name, code, false)]),
).filter((route) => route !== undefined);

/** The flight as it is sold now; undefined once it is gone. */
export function findFlight(world: World, id: string): BladeFlight | undefined {
  const [, , day = ''] = id.split('-');
  // A day that isn't eight digits stays as it is and fails the date check below, so a malformed id
  // ends there, before any flights are generated.
  const date = day.replace(/^(\d{4})(\d{2})(\d{2})$/, '$1-$2-$3');
  if (!z.iso.date().safeParse(date).success) return undefined;
  // The id is compared with freshly generated flights on each route, so price and seats are
  // current. A sold-out flight is still found, with seatsLeft at 0.
  const flight = ROUTES.flatMap((route) => flightsOn(world, route, date)).find((each) => each.id === id);
  return flight && isBookable(world, flight) ? flight : undefined;
}
