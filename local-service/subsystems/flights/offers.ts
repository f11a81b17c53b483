/*
 * Answers a flight search with priced offers and later rebuilds one of them from its id. A search
 * is checked, counted against the member's limit and stored; then journeys are paired with fares
 * as drafts, and each draft becomes an offer. findOffer drafts the stored search again and takes
 * the draft at the index in the id. This works as long as the same search gives the same drafts in
 * the same order, so a change to the drafting or its filter must hold for both paths. Fare
 * changes, sold-out ids and airline credits are read at the time of each call.
 */
import { TravelError } from '@travel/errors/codes';
import type { AwardPricingResult } from '@travel/flights/award-prices';
import type { FlightOffer, FlightPlace, OfferPassenger, Segment, Slice } from '@travel/flights/types';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { type Airport, airportsOf } from '../airports/directory.ts';
import { pointsForCents } from '../loyalty/rates.ts';
import { noise } from '../town/random.ts';
import { onAirportClock } from './airport-clock.ts';
import { awardPricesOf } from './awards.ts';
import { type Carrier, operatorOf, toOwner } from './carriers.ts';
import { creditsFor } from './credits.ts';
import { bagsOf, baseFareOf, conditionsOf, type Fare, faresFor, isAbroad, taxesOf } from './fares.ts';
import { type Flight, findJourneys, type Journey, minutesOf, PARTNER_NUMBERS, selectPerCarrier } from './schedule.ts';

export interface FlightSearch {
  /**
   * A code may stand for several airports, as airportsOf returns a list; the search then covers
   * each pair of them.
   */
  origin: string;
  destination: string;
  departureDate: string;
  returnDate?: string;
  adults: number;
  children: number;
  infants: number;
}

interface StoredSearch {
  id: string;
  search: FlightSearch;
  /** When its prices were quoted. */
  at: number;
  /**
   * Used to count this member's recent searches, and to look up credits whenever an offer is
   * built.
   */
  memberId: string;
}

/** An offer is stored as the search that made it; the schedule and the fares follow from that. */
export const flights = piece('flights', () => ({
  searches: new Map<string, StoredSearch>(),
  /** In percent, since the offers were made. The airlines' control route sets it. */
  fareChange: 0,
  soldOutOfferIds: new Set<string>(),
}));

const OFFER_LIFE = 20 * MINUTE_MS;
const MAX_SEARCHES_A_MINUTE = 30;
const DAYS_ON_SALE = 330;

/**
 * Leaves out the days when there are none but keeps zero hours: 45 gives PT0H45M, and 1565 gives
 * P1DT2H5M.
 */
const toDuration = (minutes: number) => {
  const [days, hours] = [Math.floor(minutes / 1440), Math.floor((minutes % 1440) / 60)];
  return `P${days > 0 ? `${days}D` : ''}T${hours}H${Math.round(minutes % 60)}M`;
};

const toPlace = ({ code, name, city, country, timeZone }: Airport): FlightPlace => ({
  id: `arp_${code.toLowerCase()}`,
  iataCode: code,
  name,
  cityName: city,
  timeZone,
  iataCountryCode: country,
});

/**
 * Keyed by airport and airline, so an airline has the same terminal at an airport on each of its
 * flights.
 */
const terminalOf = (airport: Airport, code: string) =>
  String(1 + Math.floor(noise('terminal', airport.code, code) * 5));

/** Only the first flight has the cabin that was bought where the onward one is short. */
const cabinOn = (flight: Flight, index: number, { cabin }: Fare) =>
  cabin === 'premium_economy' && index > 0 && flight.km < 1800 ? 'economy' : cabin;

/**
 * The journey's carrier sells the flight and the flight's carrier operates it. When they differ,
 * the sold number is raised by PARTNER_NUMBERS: a partner's flight 212 is sold as 6212, which
 * findFlights can undo.
 */
function toSegment(journey: Journey, flight: Flight, index: number, fare: Fare): Segment {
  const { carrier, number, from, to, km, departs, arrives, aircraft, via } = flight;
  // Can be lower than the cabin of the fare on a short onward flight; the marketing name below
  // then falls back to Economy.
  const cabinClass = cabinOn(flight, index, fare);
  const hasWifi = km > 900;
  return {
    id: `seg_${carrier.code}${number}_${onAirportClock(from, departs).slice(0, 10)}`,
    origin: toPlace(from),
    destination: toPlace(to),
    originTerminal: terminalOf(from, carrier.code),
    destinationTerminal: terminalOf(to, carrier.code),
    departingAt: onAirportClock(from, departs),
    arrivingAt: onAirportClock(to, arrives),
    duration: toDuration((arrives - departs) / MINUTE_MS),
    marketingCarrier: toOwner(journey.carrier.code, journey.carrier.name),
    operatingCarrier: operatorOf(carrier, km),
    marketingCarrierFlightNumber: String(carrier === journey.carrier ? number : PARTNER_NUMBERS + number),
    operatingCarrierFlightNumber: String(number),
    aircraft: { name: aircraft },
    ...(via && { stops: [{ airport: toPlace(via.airport), duration: toDuration(via.minutes) }] }),
    passengers: [
      {
        cabinClass,
        cabinClassMarketingName: cabinClass === fare.cabin ? fare.brand : 'Economy',
        baggages: bagsOf(fare),
        cabin: { amenities: { wifi: { available: hasWifi }, power: { available: km > 1200 } } },
      },
    ],
  };
}

/**
 * Names the seller, then each flight with its operator, number and departure in minutes. The same
 * planes sold by two airlines therefore have two keys.
 */
const keyOf = ({ carrier, flights: all }: Journey) =>
  `${carrier.code}:${all.map((flight) => `${flight.carrier.code}${flight.number}@${flight.departs / MINUTE_MS}`).join('+')}`;

/** Some airlines send no key, and a slice is known by its first flight then. */
const hasComparisonKey = ({ carrier, flights: all }: Journey) => carrier.code !== 'B6' || all.length > 1;

/** The same for every fare of an itinerary. */
export const itineraryOf = ({ id = '' }: Slice): string => id.slice(0, id.lastIndexOf('_'));

/**
 * The id is the journey's key, an underscore and the shelf. itineraryOf cuts at the last
 * underscore to get the part that the fares share, so nothing with an underscore may follow the
 * shelf.
 */
function toSlice(journey: Journey, fare: Fare): Slice {
  const segments = journey.flights.map((flight, index) => toSegment(journey, flight, index, fare));
  // A journey has at least one flight, which the type no longer shows after map.
  const [first] = segments as [Segment, ...Segment[]];
  const { destination } = segments.at(-1) ?? first;
  const key = keyOf(journey);
  return {
    id: `sli_${key}_${fare.shelf}`,
    origin: first.origin,
    destination,
    duration: toDuration(minutesOf(journey)),
    conditions: { ...conditionsOf(fare), advanceSeatSelection: fare.hasSeatSelection },
    segments,
    comparisonKey: hasComparisonKey(journey) ? key : null,
    fareBrandName: fare.brand,
    ngsShelf: fare.shelf,
    originType: 'airport',
    destinationType: 'airport',
  };
}

/**
 * Ids count on across the types: two adults and a baby become pas_1, pas_2 and pas_3. They repeat
 * from offer to offer.
 */
function toPassengers({ adults, children, infants }: FlightSearch): OfferPassenger[] {
  const types = [
    ...Array<'adult'>(adults).fill('adult'),
    ...Array<'child'>(children).fill('child'),
    ...Array<'infant_without_seat'>(infants).fill('infant_without_seat'),
  ];
  return types.map((type, index) => ({ id: `pas_${index + 1}`, type }));
}

const toAmount = (cents: number) => (cents / 100).toFixed(2);

/** A baby on a lap pays a tenth of the fare abroad and nothing at home. */
function priceOf(journey: Journey, fare: Fare, { adults, children, infants }: FlightSearch, at: number) {
  // The fare of one seat in cents, from which the lap fare and the taxes follow.
  const seat = baseFareOf(journey, fare, at);
  const lap = isAbroad(journey) ? Math.round(seat / 10) : 0;
  const seats = adults + children;
  // Babies on a lap add no tax. Abroad, a seat of 41000 cents for two adults and one baby gives a
  // base of 82000 + 4100 = 86100.
  return { base: seat * seats + lap * infants, tax: taxesOf(journey, seat) * seats };
}

/**
 * The two lists run in parallel: the fare at an index belongs to the journey at that index.
 */
interface Draft {
  journeys: [Journey, ...Journey[]];
  fares: [Fare, ...Fare[]];
}

/**
 * A target for the number of round-trip offers, not a hard limit, because each airline keeps at
 * least two flights each way.
 */
const MAX_ROUND_TRIPS = 500;
const MAX_FARES = 5;

/** Each airline sells its outbound flights with its own return flights, on the same fare both ways. */
function draftOffers({ origin, destination, departureDate, returnDate }: FlightSearch): Draft[] {
  const [from, to] = [airportsOf(origin), airportsOf(destination)];
  const outbound = findJourneys({ from, to, day: departureDate });
  if (!returnDate) {
    return outbound.flatMap((journey) =>
      faresFor(journey).map((fare): Draft => ({ journeys: [journey], fares: [fare] })),
    );
  }
  // The same search with the ends swapped, on the return date.
  const inbound = findJourneys({ from: to, to: from, day: returnDate });
  const airlines = new Set(outbound.map(({ carrier }) => carrier)).size;
  // Flights per airline and direction. With 4 airlines, 500 / 5 / 4 = 25 has the root 5, and 4
  // airlines x 5 out x 5 back x 5 fares makes 500. With 30 airlines the root is below 2, and the
  // minimum of 2 applies.
  const count = Math.max(2, Math.floor(Math.sqrt(MAX_ROUND_TRIPS / MAX_FARES / airlines)));
  // Chosen before the times are compared, so a return on the same day can leave fewer pairs than
  // the count allows.
  const back = selectPerCarrier(inbound, count);
  return selectPerCarrier(outbound, count).flatMap((out) => {
    const arrival = out.flights.at(-1)?.arrives ?? 0;
    // Compares instants, not clock times. The return must leave more than an hour after the
    // outbound arrival.
    return back
      .filter(({ carrier, flights: [first] }) => carrier === out.carrier && first.departs > arrival + HOUR_MS)
      .flatMap((inboundJourney) =>
        faresFor(out).flatMap((fare): Draft[] => {
          // The two directions can offer different fares, for example when one hub makes the way
          // back long enough for Premium Economy and the way out is shorter. A brand missing on
          // the return is dropped.
          const same = faresFor(inboundJourney).find(({ brand }) => brand === fare.brand);
          return same ? [{ journeys: [out, inboundJourney], fares: [fare, same] }] : [];
        }),
      );
  });
}

/**
 * Prices as of the time of the search, so the airline's daily mood and the days left before
 * departure don't move while the offer lives.
 */
function priceOffer({ journeys, fares }: Draft, { search, at }: StoredSearch, fareChange: number) {
  const prices = journeys.map((journey, index) => priceOf(journey, fares[index] ?? fares[0], search, at));
  // The percentage applies to the base and not to the taxes: with a change of 10, 30000 cents
  // become 33000.
  const base = Math.round((prices.reduce((sum, price) => sum + price.base, 0) * (100 + fareChange)) / 100);
  const tax = prices.reduce((sum, price) => sum + price.tax, 0);
  return {
    baseAmount: toAmount(base),
    baseCurrency: 'USD',
    taxAmount: toAmount(tax),
    taxCurrency: 'USD',
    totalAmount: toAmount(base + tax),
    totalCurrency: 'USD',
    totalPointsRequired: pointsForCents(base + tax, 'TRAVEL_PORTAL'),
  };
}

/**
 * The index must be the draft's place in the filtered list, since findOffer uses it to find the
 * draft again.
 */
function toOffer(world: World, stored: StoredSearch, draft: Draft, index: number): FlightOffer {
  const { id, search, at, memberId } = stored;
  const { carrier } = draft.journeys[0];
  // Both directions have the same brand, so the conditions of the first fare hold for the whole
  // offer.
  const slices = draft.journeys.map((journey, slice) => toSlice(journey, draft.fares[slice] ?? draft.fares[0]));
  return {
    id: `off_${id}_${index}`,
    slices: slices as FlightOffer['slices'],
    passengers: toPassengers(search),
    owner: toOwner(carrier.code, carrier.name),
    isNDC: ['UA', 'AA', 'BA', 'LH'].includes(carrier.code),
    conditions: conditionsOf(draft.fares[0]),
    ...priceOffer(draft, stored, flights(world).fareChange),
    expiresAt: new Date(at + OFFER_LIFE).toISOString(),
    createdAt: new Date(at).toISOString(),
    passengerIdentityDocumentsRequired: isAbroad(draft.journeys[0]),
    availableAirlineCreditIds: creditsFor(world, memberId, carrier.code).map(({ creditId }) => creditId),
  };
}

/** The record of a seat that one person bought elsewhere. Its number doesn't tell the fare. */
export function describeFlight(world: World, memberId: string, carrier: Carrier, flight: Flight): FlightOffer {
  // Builds a normal offer on the first fare and then removes what would reveal that fare: brand,
  // shelf, conditions, cabin class and bags.
  const journey: Journey = { carrier, flights: [flight] };
  const [fare] = faresFor(journey) as [Fare, ...Fare[]];
  const departureDate = onAirportClock(flight.from, flight.departs).slice(0, 10);
  const party = { adults: 1, children: 0, infants: 0 };
  const search = { origin: flight.from.code, destination: flight.to.code, departureDate, ...party };
  // This id has no digits, so findOffer doesn't accept the resulting offer id.
  const stored: StoredSearch = { id: 'elsewhere', search, at: world.now().getTime(), memberId };
  const offer = toOffer(world, stored, { journeys: [journey], fares: [fare] }, 0);
  const [slice] = offer.slices;
  const segments = slice.segments.map(({ passengers, ...segment }) => ({
    ...segment,
    passengers: passengers?.map(({ cabin }) => ({ cabin })),
  }));
  return {
    ...offer,
    conditions: null,
    slices: [{ ...slice, segments, conditions: null, fareBrandName: null, ngsShelf: null }],
  };
}

/**
 * Returns the refusal, and the caller has to throw it.
 */
const reject = (message: string) => refuse({ status: 422, code: 'INVALID_SEARCH', message });

function checkSearch(search: FlightSearch) {
  const { origin, destination, departureDate, returnDate, adults, children, infants } = search;
  const [from, to] = [airportsOf(origin), airportsOf(destination)];
  if (from.length === 0 || to.length === 0) throw reject('An airport is unknown.');
  // Catches two codes that share an airport, not just two equal codes.
  if (from.some((airport) => to.includes(airport))) throw reject('A trip must lead to another city.');
  // Dates written as YYYY-MM-DD sort correctly as text. A return on the same day passes.
  if (returnDate && returnDate < departureDate) throw reject('The return is before the departure.');
  // Babies take no seat and don't count towards the nine, but each needs an adult's lap.
  if (adults + children > 9 || infants > adults) throw reject('Too many passengers.');
}

/**
 * Looks back one minute from now. It runs before the new search is stored, so the 31st search in a
 * minute is refused, and refused ones don't count.
 */
function countSearch(world: World, memberId: string, now: number) {
  const recent = [...flights(world).searches.values()].filter(
    (stored) => stored.memberId === memberId && now - stored.at < MINUTE_MS,
  );
  if (recent.length >= MAX_SEARCHES_A_MINUTE) throw refuse({ status: 429, code: 'TOO_MANY_SEARCHES' });
}

export function searchFlights(world: World, search: FlightSearch, memberId: string) {
  checkSearch(search);
  const now = world.now().getTime();
  countSearch(world, memberId, now);
  const { searches } = flights(world);
  // Ids follow the size of the map, so removing a search would make a later id repeat.
  const stored: StoredSearch = { id: String(searches.size + 1), search, at: now, memberId };
  searches.set(stored.id, stored);
  // Too distant a date isn't an error; the search is stored and finds no offers.
  const isOnSale = Date.parse(search.departureDate) < now + DAYS_ON_SALE * DAY_MS;
  const drafts = isOnSale ? draftOffers(search) : [];
  // Drops what leaves within the hour. The remaining order sets the index in each offer id.
  const onTime = drafts.filter(({ journeys: [out] }) => out.flights[0].departs > now + HOUR_MS);
  // A journey turns up in one draft per fare and in several round trips. The key makes sure that
  // its awards are worked out once.
  const awards = new Map<string, AwardPricingResult[]>();
  for (const journey of onTime.flatMap(({ journeys }) => journeys)) {
    const key = keyOf(journey);
    if (!awards.has(key)) awards.set(key, awardPricesOf(journey, search.adults + search.children));
  }
  return {
    offers: onTime.map((draft, index) => toOffer(world, stored, draft, index)),
    awardPricingResults: [...awards.values()].flat(),
  };
}

/** An offer as it can be bought now. Its price may have changed since the search. */
export function findOffer(world: World, offerId: string): FlightOffer {
  // An id of another form leaves the search id empty, and the lookup below ends in INVALID_OFFER.
  const [, searchId = '', index = ''] = /^off_(\d+)_(\d+)$/.exec(offerId) ?? [];
  const { searches, soldOutOfferIds } = flights(world);
  const stored = searches.get(searchId);
  if (!stored) throw refuse({ status: 404, code: TravelError.INVALID_OFFER });
  const now = world.now().getTime();
  // The limit itself is already too late: an offer is refused from exactly 20 minutes on.
  if (now >= stored.at + OFFER_LIFE) throw refuse({ status: 422, code: TravelError.EXPIRED_OFFER_REQUEST });
  // Filters by the time of the search, not by now. Otherwise a flight that has since come within
  // the hour would drop out, and later indexes would point to other offers.
  const onTime = draftOffers(stored.search).filter(
    ({ journeys: [out] }) => out.flights[0].departs > stored.at + HOUR_MS,
  );
  const draft = onTime[Number(index)];
  if (!draft) throw refuse({ status: 404, code: TravelError.INVALID_OFFER });
  // Comes after the age check, so an offer that is both old and sold out is reported as expired.
  if (soldOutOfferIds.has(offerId)) throw refuse({ status: 422, code: TravelError.NO_LONGER_AVAILABLE });
  return toOffer(world, stored, draft, Number(index));
}
