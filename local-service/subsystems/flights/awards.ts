/*
 * Works out which cabins of a journey can be booked with points and at what price. Nothing is
 * stored: price and availability come from the journey and from noise keyed by its details, so
 * that a search and a later lookup can agree.
 */
import type { AwardPricingResult } from '@travel/flights/award-prices';
import type { CabinClass } from '@travel/flights/enums';
import { noise } from '../town/random.ts';
import { onAirportClock } from './airport-clock.ts';
import { faresFor, isAbroad, lengthOf } from './fares.ts';
import type { Journey } from './schedule.ts';

/**
 * Multiplies the economy price of a seat.
 */
const CABIN_FACTORS: Record<CabinClass, number> = { economy: 1, premium_economy: 1.7, business: 3.1, first: 2.4 };

/** Points of the airline's program that one seat costs. */
function seatPointsOf(journey: Journey, cabin: CabinClass): number {
  const km = lengthOf(journey);
  const base = isAbroad(journey) ? 12_000 + km * 2.1 : 5500 + km * 2;
  // The key has no departure time, unlike the one in hasSeats, so a flight number keeps its demand
  // from day to day while its seats come and go.
  const demand = 0.8 + 0.5 * noise('award', journey.carrier.code, journey.flights[0].number, cabin);
  // Rounds to steps of 50 points. A domestic 4,000 km gives a base of 13,500, and at a demand of 1
  // business costs 41,850.
  return Math.round((base * demand * CABIN_FACTORS[cabin]) / 50) * 50;
}

/** Airlines give only some of their seats away for points. */
const hasSeats = ({ carrier, flights: [first] }: Journey, cabin: CabinClass) =>
  noise('seats', carrier.code, first.number, first.departs, cabin) < (cabin === 'economy' ? 0.75 : 0.5);

export function awardPricesOf(journey: Journey, seats: number): AwardPricingResult[] {
  const { carrier, flights } = journey;
  // A carrier without an lpid has no award prices.
  if (!carrier.lpid) return [];
  const [first] = flights;
  const last = flights.at(-1) ?? first;
  // Several fares can share a cabin, which must be listed once.
  const cabins = [...new Set(faresFor(journey).map(({ cabin }) => cabin))];
  return cabins
    .filter((cabin) => hasSeats(journey, cabin))
    .map((cabinClass) => ({
      flightIdentifier: {
        outboundFlightNumber: `${carrier.code} ${carrier === first.carrier ? first.number : 6000 + first.number}`,
        outboundDepartureTime: onAirportClock(first.from, first.departs),
        outboundArrivalTime: onAirportClock(last.to, last.arrives),
      },
      carrier: { iataCode: carrier.code },
      cabinClass,
      priceOptions: [
        {
          pointsCost: seatPointsOf(journey, cabinClass) * seats,
          cashAmount: ((isAbroad(journey) ? 86_40 : 5_60) * seats) / 100,
          cashCurrency: 'USD',
        },
      ],
    }));
}
