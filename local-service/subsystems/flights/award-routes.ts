/*
 * Tells the app which transfer bonus runs now and suggests award flights from one origin. Both
 * routes build the same pricing first, and the suggestions use it to rank journeys by what they
 * cost after the bonus. Neither route requires a signed-in member; without one, the bonus counts
 * as zero percent. Everything is computed on request from the schedule, the partners and the
 * world's clock.
 */
import {
  type AwardPricing,
  type AwardSuggestions,
  calculateAwardPriceWithDiscount,
  getAwardBonus,
} from '@travel/flights/award-pricing';
import type { CabinClass } from '@travel/flights/enums';
import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { type Airport, airportsOf, findAirport } from '../airports/directory.ts';
import { isMemberDay } from '../member-day/period.ts';
import { parseQuery } from '../town/query.ts';
import { bonusPeriodOf, PARTNERS } from '../transfer-partners/partners.ts';
import { bonusOf } from '../transfer-partners/transfers.ts';
import { awardPricesOf } from './awards.ts';
import { CARRIERS, toOwner } from './carriers.ts';
import { destinationImageOf } from './content.ts';
import { findJourneys, type Journey } from './schedule.ts';

/**
 * Maps an airline code to the step in which points can be transferred to its program. Carriers
 * without a partner or an increment are left out.
 */
const TRANSFER_STEPS = Object.fromEntries(
  CARRIERS.flatMap(({ code, lpid }) => {
    const { increment } = PARTNERS.find((partner) => partner.lpid === lpid) ?? {};
    return increment ? [[code, increment]] : [];
  }),
);

/** The transfer bonus that runs now, at the member's own rate. */
function awardPricingOf(world: World, memberId: string): AwardPricing {
  const now = world.now();
  // Only one bonus is announced: if several periods are active, the first partner in list order
  // wins.
  const partner = PARTNERS.find((each) => bonusPeriodOf(each, now)?.isActive);
  const period = partner && bonusPeriodOf(partner, now);
  // The rate depends on the member, so an empty memberId gives no bonus at all.
  const bonus = partner && memberId ? bonusOf({ world, memberId }, partner) : undefined;
  // A bonus whose points are used up counts as zero percent, which also makes hasBonus false.
  const percent = bonus?.pointsLeft ? bonus.percent : 0;
  return {
    title: partner ? `Get ${percent}% more ${partner.shortName} ${partner.currency} when you transfer points` : '',
    hasBonus: Boolean(partner) && percent > 0,
    displayStartDate: period?.start ?? null,
    displayEndDate: period?.end ?? null,
    bonusStartTime: period?.start ?? null,
    isVellora: isMemberDay(world),
    bonusMultiplierPercentage: percent,
    bonusAirlineCodes: CARRIERS.filter(({ lpid }) => lpid && lpid === partner?.lpid).map(({ code }) => code),
    bonusPointsLeft: bonus?.pointsLeft,
    transferSteps: TRANSFER_STEPS,
  };
}

const SUGGESTED_ORIGINS = ['JFK', 'BOS', 'ORD', 'LAX', 'SFO', 'MIA'];
/**
 * Some airports are origins as well, so the route drops the origin before it takes six. From SFO,
 * for instance, seven of these eight remain and the last one is cut.
 */
const SUGGESTED_DESTINATIONS = ['CDG', 'LHR', 'LIS', 'CUN', 'HND', 'SFO', 'MIA', 'AMS'];

/**
 * Parsed strictly, so an unknown parameter is refused as well as a malformed date or cabin.
 */
const suggestionsQuery = z.strictObject({
  origin: z.string().length(3),
  departureDate: z.iso.date(),
  cabinClass: z.enum(['economy', 'premium_economy', 'business', 'first']),
});

/**
 * Finds the cheapest award seat of one day between two airports and describes the route with it.
 */
function suggest(pricing: AwardPricing, origin: Airport, destination: Airport, day: string, cabin: CabinClass) {
  // Compares prices after the transfer bonus, so a journey with more points can win if its airline
  // has the bonus. Where no discounted price results, the plain points count.
  const costOf = ({ carrier }: Journey, points = 0) =>
    calculateAwardPriceWithDiscount(points, getAwardBonus(pricing, carrier.code), pricing.bonusPointsLeft) ?? points;
  // A search for business also accepts first class, while the other cabins must match exactly.
  const [best] = findJourneys({ from: [origin], to: [destination], day })
    .flatMap((journey) =>
      awardPricesOf(journey, 1)
        .filter(({ cabinClass }) => cabinClass === cabin || (cabin === 'business' && cabinClass === 'first'))
        .flatMap(({ priceOptions }) => ({ journey, price: priceOptions?.[0] })),
    )
    .sort((a, b) => costOf(a.journey, a.price?.pointsCost) - costOf(b.journey, b.price?.pointsCost));
  // Without a matching seat, the suggestion still carries its cities and picture, but no price,
  // airline or number of stops.
  return {
    id: `${origin.code}-${destination.code}`,
    origin: { iataCode: origin.code, city: origin.city },
    destination: {
      iataCode: destination.code,
      city: destination.city,
      imageUrl: destinationImageOf(destination.code, { width: 656, height: 320 }),
    },
    ...(best?.price && {
      awardPrice: best.price,
      airline: toOwner(best.journey.carrier.code, best.journey.carrier.name),
      numberOfStops: best.journey.flights.length - 1,
    }),
  };
}

export const awardRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/award-pricing',
    auth: false,
    handle: ({ world, memberId }: Exchange) => awardPricingOf(world, memberId),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/travel/flights/award-pricing/suggestions',
    auth: false,
    handle({ query, world, memberId }: Exchange): AwardSuggestions {
      const pricing = awardPricingOf(world, memberId);
      const { origin: code, departureDate, cabinClass } = parseQuery(suggestionsQuery, query);
      // A code can stand for several airports, of which the first is used. If there is none, the
      // suggestions are empty but the origins are still listed.
      const [origin] = airportsOf(code);
      const destinations = SUGGESTED_DESTINATIONS.flatMap((each) => findAirport(each) ?? []);
      return {
        origins: SUGGESTED_ORIGINS.map((airportCode) => ({
          origin: { airportCode, city: findAirport(airportCode)?.city ?? '' },
        })),
        suggestions: origin
          ? destinations
              .filter((destination) => destination !== origin)
              .slice(0, 6)
              .map((destination) => suggest(pricing, origin, destination, departureDate, cabinClass))
          : [],
      };
    },
  },
];
