/*
 * Generates the timetable from the lists of airlines and airports instead of storing one.
 * findJourneys collects each airline's nonstop, through and connecting flights for a day and keeps
 * the best; findFlights goes from a flight number back to its flights. Times, numbers and aircraft
 * are drawn from keys made of the route, so asking again gives the same flights. Stored offers
 * depend on this, because they are rebuilt from their search.
 */
import { addDays, HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import { AIRPORTS, type Airport } from '../airports/directory.ts';
import { distanceKm } from '../town/geo.ts';
import { noise, pick, range } from '../town/random.ts';
import { fromAirportClock, onAirportClock } from './airport-clock.ts';
import { CARRIERS, type Carrier, connectionsOf, findCarrier, flies } from './carriers.ts';

export interface Flight {
  /** Whose plane it is. */
  carrier: Carrier;
  number: number;
  from: Airport;
  to: Airport;
  km: number;
  /**
   * Departure and arrival are instants in milliseconds. Clock times come from onAirportClock with
   * the airport of either end.
   */
  departs: number;
  arrives: number;
  aircraft: string;
  /** A landing on the way under the same flight number. */
  via?: { airport: Airport; minutes: number };
}

export interface Journey {
  /** Who sells it. */
  carrier: Carrier;
  flights: [Flight, ...Flight[]];
}

/**
 * From the first departure to the last arrival, so waits between flights count.
 */
export const minutesOf = ({ flights }: Journey) => ((flights.at(-1)?.arrives ?? 0) - flights[0].departs) / MINUTE_MS;

const CRUISE_KM_PER_MINUTE = 14.3;
const TAXI_MINUTES = 38;
/** Winds blow to the east. */
const TAILWIND = 0.94;

/**
 * For 2860 km the cruise takes 200 minutes in still air. Eastbound that is 188 + 38 = 226, rounded
 * to 225; westbound it is 212 + 38 = 250.
 */
function flightMinutes(from: Airport, to: Airport, km: number): number {
  // The sine deals with the date line: from longitude 140 to -118 the difference is -258 degrees,
  // whose sine is positive, so the flight counts as eastbound.
  const isEastbound = Math.sin(((to.longitude - from.longitude) * Math.PI) / 180) > 0;
  const minutes = TAXI_MINUTES + (km / CRUISE_KM_PER_MINUTE) * (isEastbound ? TAILWIND : 2 - TAILWIND);
  return Math.round(minutes / 5) * 5;
}

const isLongHaul = (km: number) => km > 5000;

/** Minutes of the day between which flights leave. Planes from America to the east leave in the evening. */
function departureWindow(from: Airport, to: Airport, km: number): [number, number] {
  // Short flights and those within a region leave between 6:00 and 21:30.
  if (!isLongHaul(km) || from.region === to.region) return [6 * 60, 21 * 60 + 30];
  const goesEast = from.region === 'north-america' && ['europe', 'africa', 'middle-east'].includes(to.region);
  return goesEast ? [16 * 60 + 30, 22 * 60 + 45] : [9 * 60, 18 * 60];
}

/**
 * Five flights below 1500 km, four up to 5000 km and two beyond.
 */
function dailyFlights(km: number): number {
  if (km < 1500) return 5;
  return isLongHaul(km) ? 2 : 4;
}

const aircraftFor = ({ rangeKm }: Carrier, km: number, key: string) => {
  if (km < 900) return pick(['Embraer 175', 'Airbus A220-300'], key);
  // Airlines without long routes have no wide-body planes.
  if (!isLongHaul(km) || rangeKm < 7000)
    return pick(['Airbus A321neo', 'Boeing 737-900', 'Airbus A320', 'Boeing 737 MAX 8'], key);
  return pick(['Boeing 787-9', 'Airbus A350-900', 'Boeing 777-300ER', 'Airbus A330-900'], key);
};

/** The airline's own flights on a route that leave on a day, by the clocks at the departure airport. */
function flightsOn(carrier: Carrier, from: Airport, to: Airport, day: string): Flight[] {
  if (!flies(carrier, from, to)) return [];
  const km = distanceKm(from, to);
  const [first, last] = departureWindow(from, to, km);
  const count = dailyFlights(km);
  // The day isn't part of the key, so a route has the same numbers and clock times every day.
  const route = `${carrier.code}${from.code}${to.code}`;
  return range(0, count - 1).map((index) => {
    // Splits the window into equal slots with one flight in each, away from the slot's edges, so
    // that flights stay in order. With 5 flights, index 0 and a noise of 0.5, the share is 0.1;
    // between 6:00 and 21:30 that is minute 453, rounded to 7:35.
    const share = (index + 0.15 + 0.7 * noise(route, index)) / count;
    const departs = fromAirportClock(from, day, Math.round((first + share * (last - first)) / 5) * 5);
    return {
      carrier,
      number: 1 + Math.floor(noise(route) * 1900) + index * 2,
      from,
      to,
      km,
      departs,
      arrives: departs + flightMinutes(from, to, km) * MINUTE_MS,
      aircraft: aircraftFor(carrier, km, `${route}${index}`),
    };
  });
}

/** Flights too long for one leg that keep their number over a stop. */
const THROUGH_FLIGHTS = [
  { carrier: 'QF', number: 1, ends: ['SYD', 'LHR'], via: 'SIN' },
  { carrier: 'SQ', number: 26, ends: ['SIN', 'JFK'], via: 'FRA' },
];
/** What a landing on the way adds to a flight. */
const PIT_STOP_MINUTES = 95;

function throughFlights(carrier: Carrier, from: Airport, to: Airport, day: string): Flight[] {
  return THROUGH_FLIGHTS.flatMap(({ number, ends, via, ...flight }) => {
    // A copy of the carrier with the stop as its one hub and no partner, which turns the code of
    // the stop into an airport.
    const airport = connectionsOf({ ...carrier, hubs: [via], partner: undefined })[0];
    // Accepts the pair in either direction.
    if (flight.carrier !== carrier.code || !airport || !ends.includes(from.code) || !ends.includes(to.code)) return [];
    // The distance over the stop, which the fare and the flying time are then based on.
    const km = distanceKm(from, airport) + distanceKm(airport, to);
    const departs = fromAirportClock(from, day, 16 * 60 + 10);
    const minutes = flightMinutes(from, to, km) + PIT_STOP_MINUTES;
    // The way back has the next number: QF 1 leaves from SYD and QF 2 from LHR.
    return {
      carrier,
      number: number + (ends[0] === from.code ? 0 : 1),
      from,
      to,
      km,
      departs,
      arrives: departs + minutes * MINUTE_MS,
      aircraft: 'Airbus A380-800',
      via: { airport, minutes: PIT_STOP_MINUTES },
    };
  });
}

/** Airlines sell their partner's flights under numbers of their own. */
export const PARTNER_NUMBERS = 6000;

/** The flights with an airline's number that leave on a day; several routes may share one. */
export function findFlights(carrier: Carrier, number: number, day: string): Flight[] {
  // A number above PARTNER_NUMBERS is looked up as the partner's own: 6212 becomes the partner's
  // 212. Without a partner there is nothing to find.
  const partner = findCarrier(carrier.partner);
  if (number > PARTNER_NUMBERS) return partner ? findFlights(partner, number - PARTNER_NUMBERS, day) : [];
  // A number can't be turned back into a route, so the day's flights between all airports are
  // generated and compared. This is costly next to a search for one pair.
  return AIRPORTS.flatMap((from) =>
    AIRPORTS.flatMap((to) => [...flightsOn(carrier, from, to, day), ...throughFlights(carrier, from, to, day)]),
  ).filter((flight) => flight.number === number);
}

interface ConnectionRules {
  /**
   * A multiple of the direct distance; connect adds a fixed 300 km to it.
   */
  longestDetour: number;
  longestWait: number;
}

const USUAL: ConnectionRules = { longestDetour: 1.45, longestWait: 5 * HOUR_MS };
/** For pairs of places that no airline joins directly. */
const LENIENT: ConnectionRules = { longestDetour: 4, longestWait: 16 * HOUR_MS };

/**
 * Builds journeys of two flights over each hub, on the airline's own planes or its partner's. Each
 * first flight gives at most one journey.
 */
function connect(carrier: Carrier, from: Airport, to: Airport, day: string, rules: ConnectionRules): Journey[] {
  const partner = findCarrier(carrier.partner);
  const airlines = partner ? [carrier, partner] : [carrier];
  const direct = distanceKm(from, to);

  return connectionsOf(carrier).flatMap((hub) => {
    if (hub === from || hub === to) return [];
    // The extra 300 km keep short routes from losing their hubs. For a direct distance of 1000 km
    // the usual rules allow 1750 km.
    if (distanceKm(from, hub) + distanceKm(hub, to) > direct * rules.longestDetour + 300) return [];
    // Includes the next day, because a first flight may land after the day's last onward one has
    // left.
    const second = airlines.flatMap((airline) =>
      flightsOn(airline, hub, to, day).concat(flightsOn(airline, hub, to, addDays(day, 1))),
    );
    if (second.length === 0) return [];
    // Depends on the two ends of the trip, not on the country of the hub.
    const shortestWait = from.country === to.country ? 50 * MINUTE_MS : 90 * MINUTE_MS;
    return airlines
      .flatMap((airline) => flightsOn(airline, from, hub, day))
      .flatMap((flight): Journey[] => {
        // Of the onward flights within the allowed wait, takes the one that arrives first. At
        // least one of the two flights must be the seller's own, or it would be selling a trip
        // flown entirely by its partner.
        const onward = second
          .filter(({ departs }) => departs >= flight.arrives + shortestWait)
          .filter(({ departs }) => departs <= flight.arrives + rules.longestWait)
          .filter((next) => flight.carrier === carrier || next.carrier === carrier)
          .sort((a, b) => a.arrives - b.arrives)[0];
        return onward ? [{ carrier, flights: [flight, onward] }] : [];
      });
  });
}

const isSameDay = (journey: Journey, day: string) =>
  onAirportClock(journey.flights[0].from, journey.flights[0].departs).startsWith(day);

/** Keeps an airline's fastest, mostly nonstop, no two that leave together. */
function selectBest(journeys: Journey[], count: number): Journey[] {
  const departures = new Set<number>();
  // Sorts a copy, fastest first. Adding to the set returns the set, which is truthy, so the first
  // journey with a departure time stays and slower ones leaving at the same instant go.
  const fastest = [...journeys]
    .sort((a, b) => minutesOf(a) - minutesOf(b))
    .filter(({ flights }) => !departures.has(flights[0].departs) && departures.add(flights[0].departs));
  // With a count of 6, at most 5 places go to nonstop flights, and a place they can't take stays
  // empty if nothing connects. With a count of 2, nonstop flights may take both.
  const nonstop = fastest.filter(({ flights }) => flights.length === 1).slice(0, Math.ceil(count * NONSTOP_SHARE));
  const connecting = fastest.filter(({ flights }) => flights.length > 1);
  return [...nonstop, ...connecting].slice(0, count);
}

const NONSTOP_SHARE = 0.7;
const PER_CARRIER = 6;

/**
 * The result follows the order of CARRIERS and is sorted by speed just within the nonstop and the
 * connecting part of each airline.
 */
export const selectPerCarrier = (journeys: Journey[], count: number): Journey[] =>
  CARRIERS.flatMap((carrier) =>
    selectBest(
      journeys.filter((journey) => journey.carrier === carrier),
      count,
    ),
  );

interface Route {
  from: Airport[];
  to: Airport[];
  /** YYYY-MM-DD at the departure airport. */
  day: string;
}

/** What each airline sells for a day, at any of the given airports. */
export function findJourneys({ from, to, day }: Route): Journey[] {
  // An airline's best are chosen over all pairs together, so a city with several airports doesn't
  // get more journeys for it.
  const pairs = from.flatMap((origin) => to.map((destination) => [origin, destination] as const));
  const search = (rules: ConnectionRules) =>
    CARRIERS.flatMap((carrier) => {
      const found = pairs.flatMap(([origin, destination]) => [
        ...[...flightsOn(carrier, origin, destination, day), ...throughFlights(carrier, origin, destination, day)].map(
          (flight): Journey => ({ carrier, flights: [flight] }),
        ),
        ...connect(carrier, origin, destination, day, rules),
      ]);
      return selectBest(found, PER_CARRIER);
    }).filter((journey) => isSameDay(journey, day));

  const usual = search(USUAL);
  // The lenient rules apply when no airline at all has a journey under the usual ones, not to
  // single airlines that lack one.
  const journeys = usual.length > 0 ? usual : search(LENIENT);
  // Is Infinity for an empty list, which does no harm as there is nothing to filter then.
  const fastest = Math.min(...journeys.map(minutesOf));
  // Drops journeys far slower than the best: if that takes 300 minutes, the limit is 840.
  return journeys.filter((journey) => minutesOf(journey) <= fastest * 2 + 240);
}
