import { piece, type World } from '../../kit/world.ts';
import { booksOf, isPending } from '../books/balances.ts';
import { award } from '../books/transactions.ts';
import { loyaltyUserOf, REFERRAL_BONUS } from '../loyalty/record.ts';
import { type Member, members } from '../start/members.ts';

const BONUS_POINTS = 2500;

/** The bonus that each friend has brought, by the friend's id. */
export const bonuses = piece('referrals.bonuses', (): Record<string, string> => ({}));

export const findInviter = (world: World, code?: string) =>
  members(world).find(({ id }) => loyaltyUserOf(world, id).referral.code === code);

export function friendsOf(world: World, memberId: string): Member[] {
  const { code } = loyaltyUserOf(world, memberId).referral;
  return members(world).filter(({ invitedWith }) => invitedWith === code);
}

/** One that was canceled or refunded doesn't count. */
function hasPaid(world: World, memberId: string): boolean {
  const { entries } = booksOf(world, memberId);
  return entries.some(
    (entry) =>
      entry.totalCents > 0 && !isPending(world, entry) && !entries.some(({ refundOf }) => refundOf === entry.id),
  );
}

/** A friend's first payment earns a bonus for whoever invited them. */
export function rewardInviters(world: World) {
  for (const { id, invitedWith } of members(world)) {
    if (!invitedWith || bonuses(world)[id] || !hasPaid(world, id)) continue;
    const inviter = findInviter(world, invitedWith);
    if (inviter) bonuses(world)[id] = award(world, inviter.id, REFERRAL_BONUS, { points: BONUS_POINTS }).id;
  }
}
