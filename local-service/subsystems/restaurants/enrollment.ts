/** Dining rewards: the member's cards earn at the program's restaurants once they are enrolled. */
import type { RewardsEligibilityEnum } from '@core/features/restaurants/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { CORA_ID, DEV_ID } from '../start/members.ts';
import { accountsOf } from '../wallet/accounts.ts';

/**
 * The template literal turns the enum into a union of its string values, so plain strings such as
 * `'ELIGIBLE'` can be assigned.
 */
type Status = `${RewardsEligibilityEnum}`;

/**
 * Members without an entry here count as `INELIGIBLE` through `statusOf`.
 */
const statuses = piece(
  'dining-rewards',
  (): Record<string, Status> => ({ [CORA_ID]: 'OPT_OUT', [DEV_ID]: 'ELIGIBLE' }),
);

const statusOf = (world: World, memberId: string): Status => statuses(world)[memberId] ?? 'INELIGIBLE';

export const hasDiningRewards = (world: World, memberId: string) => statusOf(world, memberId) === 'ELIGIBLE';

/** A card that another member's account collects for earns there. */
export function enrollmentsOf(world: World, memberId: string, card: WalletCreditCard) {
  // This comes before the member's own status, so such a card shows an inactive enrollment even if
  // the member has no dining rewards.
  if (card.earnsElsewhere) return [{ status: 'ENROLLED', active: false }];
  return hasDiningRewards(world, memberId) ? [{ status: 'ENROLLED', active: true }] : [];
}

export const enrollmentRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/neighborhood-rewards-enrollment',
    handle: ({ world, memberId }) => ({ status: statusOf(world, memberId) }),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/neighborhood-rewards-enrollment/card',
    body: z.strictObject({}),
    handle: ({ world, memberId }: Exchange) => {
      // Checked before the status is written, so a member without cards keeps the old one.
      if (accountsOf(world, memberId).wallet.creditCards.length === 0) {
        const message = 'Link a card first, then turn on dining rewards.';
        throw decline('NO_CARD', message);
      }
      // Overwrites any earlier status, `OPT_OUT` included. From then on `enrollmentsOf` reports
      // each card that doesn't earn elsewhere as active. A repeated request changes nothing more.
      statuses(world)[memberId] = 'ELIGIBLE';
      return { status: 'ELIGIBLE' };
    },
  },
];
