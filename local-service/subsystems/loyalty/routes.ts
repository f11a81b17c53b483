import type { PointsConversion, RewardsActivityEntry } from '@core/features/loyalty/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { activityOf } from '../books/activity.ts';
import { booksOf, statusPointsOf } from '../books/balances.ts';
import { loyaltyCreditRoutes } from './credit-routes.ts';
import { CONVERSION_USE_CASES, centsOfPoints, pointsForCents } from './rates.ts';
import { loyaltyUserOf, tierActivityOf } from './record.ts';
import { vantorCardRoute } from './vantor-card.ts';

/** Extra points a dollar, on top of what the card earns. */
export const ADDITIONAL_POINTS = { BLACKLANE: 2, BLADE: 2, FLIGHTS: 1, HOTELS: 2 };

const amount = z.string().min(1).transform(Number).pipe(z.number().nonnegative());
const conversion = { useCase: z.enum(CONVERSION_USE_CASES), partnerId: z.string().optional() };
const conversionQuery = z.union([
  z.strictObject({ ...conversion, pointAmount: amount.pipe(z.int()) }),
  z.strictObject({ ...conversion, dollarAmount: amount }),
]);
const additionalPointsQuery = z.strictObject({
  useCase: z.enum(['BLACKLANE', 'BLADE', 'FLIGHTS', 'HOTELS']),
  dollarAmount: amount,
});
const activitySources = z.array(z.enum(['POINTS', 'CARD_TRANSACTIONS', 'TIERS', 'CREDITS'])).min(1);

export function parse<T>(schema: z.ZodType<T>, input: unknown): T {
  const result = schema.safeParse(input);
  if (!result.success) throw refuse({ status: 400, code: 'INVALID_REQUEST', message: z.prettifyError(result.error) });
  return result.data;
}

function convert({ query }: Exchange): PointsConversion {
  const request = parse(conversionQuery, Object.fromEntries(query));
  if ('pointAmount' in request) {
    const dollars = centsOfPoints(request.pointAmount, request.useCase) / 100;
    return { pointsValue: dollars, defaultPointsValue: dollars };
  }
  const points = pointsForCents(toCents(request.dollarAmount), request.useCase);
  return { pointsAmount: points, defaultPointsAmount: points };
}

function additionalPoints({ query }: Exchange) {
  const { useCase, dollarAmount } = parse(additionalPointsQuery, Object.fromEntries(query));
  return { additionalPointsEarned: Math.floor(dollarAmount * ADDITIONAL_POINTS[useCase]) };
}

/** A purchase that spent points counts with those that it earned, as it does in the member's status, and in one row. */
function towardStatus(world: World, memberId: string, movements: RewardsActivityEntry[]) {
  const earned = new Map(booksOf(world, memberId).entries.map((entry) => [entry.id, statusPointsOf(entry)]));
  return movements.flatMap((row) => {
    const totalPoints = earned.get(row.uuid);
    return totalPoints === undefined ? [] : { ...row, totalPoints };
  });
}

function activity({ world, memberId, query }: Exchange) {
  const sources = parse(activitySources, query.getAll('activitySource'));
  const movements = activityOf(
    world,
    memberId,
    sources.filter((source) => source !== 'TIERS'),
  );
  const entries = sources.includes('TIERS')
    ? [...tierActivityOf(world, memberId), ...towardStatus(world, memberId, movements)]
    : movements;
  return { entries: entries.sort((a, b) => b.datetime.localeCompare(a.datetime)) };
}

export const loyaltyRoutes: Route[] = [
  ...loyaltyCreditRoutes,
  vantorCardRoute,
  {
    host: 'api',
    method: 'GET',
    path: '/loyalty/user',
    handle: ({ world, memberId }) => loyaltyUserOf(world, memberId),
  },
  { host: 'api', method: 'GET', path: '/loyalty/points/conversion', handle: convert },
  { host: 'api', method: 'GET', path: '/loyalty/points/additional-earn', handle: additionalPoints },
  { host: 'api', method: 'GET', path: '/loyalty/points/activity', handle: activity },
];
