import type { Exchange } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { loyaltyRoutes } from '../loyalty/routes.ts';

/** Dollars that a point is worth in a rent payment. */
export const POINT_VALUE = 0.0055;

export const centsOfPoints = (points: number) => Math.floor(points * POINT_VALUE * 100 + 1e-6);

interface PointsBalance {
  availablePoints: number;
}

const loyaltyUser = loyaltyRoutes.find(({ path }) => path === '/loyalty/user');

/** The member's record as the loyalty service keeps it, so that there is one balance; none for who is not in the program. */
export function pointsOf(world: World, memberId: string): PointsBalance {
  try {
    return loyaltyUser?.handle({ world, memberId } as Exchange<never>) as PointsBalance;
  } catch {
    return { availablePoints: 0 };
  }
}
