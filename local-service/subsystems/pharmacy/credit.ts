import { piece, type World } from '../../kit/world.ts';
import { charge } from '../books/transactions.ts';
import type { AccountAmount } from '../books/types.ts';
import { PARTNER } from './purchases.ts';

/** What members have redeemed for the partner pharmacy and not used yet, in cents. */
const credits = piece('pharmacy-credits', (): Record<string, number> => ({}));

export const pharmacyCreditOf = (world: World, memberId: string) => credits(world)[memberId] ?? 0;

export function addPharmacyCredit(world: World, memberId: string, cents: number) {
  credits(world)[memberId] = pharmacyCreditOf(world, memberId) + cents;
}

/** Gives the card back what the member's credit covers of a purchase. The rest is kept for the next one. */
export function applyPharmacyCredit(world: World, memberId: string, { id, cents }: AccountAmount<number>) {
  const held = pharmacyCreditOf(world, memberId);
  const used = Math.min(held, cents);
  if (used === 0) return;
  credits(world)[memberId] = held - used;
  const earn = { card: { id, cents: used } };
  charge(world, memberId, { description: `${PARTNER} credit`, category: 'REWARDS', tenders: {}, earn });
}
