import type { World } from '../../kit/world.ts';
import type { HeldCredit } from '../books/balances.ts';
import { grantCredit } from '../books/transactions.ts';

/** A purchase takes a credit as a whole. What it didn't need comes back as a new one. */
export function returnUnusedCredit(
  world: World,
  memberId: string,
  { kind, valueCents, expiresAt }: HeldCredit,
  usedCents: number,
) {
  if (usedCents >= valueCents) return;
  const description = `Unused ${kind === 'GIFT_CARD' ? 'gift card' : 'Collection'} credit`;
  grantCredit(world, memberId, { kind, description, valueCents: valueCents - usedCents, expiresAt });
}
