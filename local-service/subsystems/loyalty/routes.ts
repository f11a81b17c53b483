import type { Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';

interface LoyaltyUser {
  availablePoints: number;
  currentTierName: string;
  /** Points that count toward the status. */
  tierPoints: number;
  currentTierPointThreshold: number;
  nextTierName: string;
  nextTierPointThreshold: number;
}

/** Whoever joins is in the program from the first day. */
const NEWCOMER: LoyaltyUser = {
  availablePoints: 0,
  currentTierName: 'Blue Tier',
  tierPoints: 0,
  currentTierPointThreshold: 0,
  nextTierName: 'Silver Tier',
  nextTierPointThreshold: 25000,
};

const loyalty = piece(
  'loyalty',
  (): Record<string, LoyaltyUser> => ({
    [ADA_ID]: {
      availablePoints: 24180,
      currentTierName: 'Silver Tier',
      tierPoints: 41800,
      currentTierPointThreshold: 25000,
      nextTierName: 'Gold Tier',
      nextTierPointThreshold: 50000,
    },
    [BEN_ID]: {
      availablePoints: 1250,
      currentTierName: 'Blue Tier',
      tierPoints: 1250,
      currentTierPointThreshold: 0,
      nextTierName: 'Silver Tier',
      nextTierPointThreshold: 25000,
    },
  }),
);

export const loyaltyRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/loyalty/user',
    handle: ({ world, memberId }) => {
      const all = loyalty(world);
      all[memberId] ??= { ...NEWCOMER };
      return all[memberId];
    },
  },
];
