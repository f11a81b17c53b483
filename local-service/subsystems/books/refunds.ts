/** Refunds of purchases that several tenders paid for, in one entry or more. */

import type { World } from '../../kit/world.ts';
import { booksOf } from './balances.ts';
import { refund, refundPart, splitCredit } from './transactions.ts';
import type { Amounts, Entry } from './types.ts';

export interface Held {
  entry: Entry;
  /** What hasn't been refunded yet. */
  tenders: Amounts;
  totalCents: number;
}

/**
 * Refund entries carry a negative `totalCents`, so adding them to the purchase's total leaves what
 * can still go back: 68.50 with a refund of -20.00 leaves 48.50.
 */
function readHeld(world: World, memberId: string, entryId: string): Held | undefined {
  const { entries } = booksOf(world, memberId);
  const entry = entries.find(({ id }) => id === entryId);
  if (!entry) return undefined;
  const refunds = entries.filter(({ refundOf }) => refundOf === entryId);
  const left = (read: (amounts: Amounts) => number | undefined) =>
    refunds.reduce((rest, { received }) => rest - (read(received) ?? 0), read(entry.spent) ?? 0);
  const { card, credit } = entry.spent;
  return {
    entry,
    totalCents: refunds.reduce((rest, { totalCents }) => rest + totalCents, entry.totalCents),
    tenders: {
      points: left(({ points }) => points),
      zelkCashCents: left(({ zelkCashCents }) => zelkCashCents),
      ...(card && { card: { id: card.id, cents: left((amounts) => amounts.card?.cents) } }),
      ...(credit && { credit: { id: credit.id, cents: left((amounts) => amounts.credit?.cents) } }),
    },
  };
}

/**
 * Keeps the order of `entryIds` and drops unknown ids and purchases with nothing left. An id given
 * twice is read twice.
 */
export const readAllHeld = (world: World, memberId: string, entryIds: string[]) =>
  entryIds.flatMap((id) => readHeld(world, memberId, id) ?? []).filter(({ totalCents }) => totalCents > 0);

export const sumHeld = (held: Held[]) => held.reduce((sum, { totalCents }) => sum + totalCents, 0);

/**
 * An entry doesn't store what its points were worth in cents, so that is whatever the other three
 * tenders leave of the total.
 */
const pointsCentsOf = ({ totalCents, tenders }: Held) =>
  totalCents - (tenders.card?.cents ?? 0) - (tenders.zelkCashCents ?? 0) - (tenders.credit?.cents ?? 0);

export interface RefundStep {
  entryId: string;
  isWhole: boolean;
  cents: number;
  pointsCents: number;
  tenders: Amounts;
}

/** Part of a payment: the card gets its money first, a credit its part last. */
function toStep(held: Held, wanted: number): RefundStep {
  const entryId = held.entry.id;
  const pointsCents = pointsCentsOf(held);
  if (wanted === held.totalCents) {
    return { entryId, isWhole: true, cents: wanted, pointsCents, tenders: held.tenders };
  }
  const { card, credit, zelkCashCents = 0, points = 0 } = held.tenders;
  // Each tender takes at most what it has left, and the credit gets the remainder. Of 50.00 on a
  // purchase paid with 48.50 by card and 20.00 in Zelk Cash, the card gets 48.50 and Zelk Cash
  // 1.50.
  const toCard = Math.min(card?.cents ?? 0, wanted);
  const toCash = Math.min(zelkCashCents, wanted - toCard);
  const inPoints = Math.min(pointsCents, wanted - toCard - toCash);
  const toCredit = wanted - toCard - toCash - inPoints;
  // Points return in proportion to the cents they covered, rounded down: where 2620 points paid
  // 1441 cents, returning 500 cents gives back 909.
  return {
    entryId,
    isWhole: false,
    cents: wanted,
    pointsCents: inPoints,
    tenders: {
      ...(card && { card: { id: card.id, cents: toCard } }),
      ...(credit && { credit: { id: credit.id, cents: toCredit } }),
      zelkCashCents: toCash,
      points: pointsCents > 0 ? Math.floor((points * inPoints) / pointsCents) : 0,
    },
  };
}

/** How an amount goes back to what paid, one purchase after the other. */
export function planRefund(world: World, memberId: string, entryIds: string[], cents: number): RefundStep[] {
  let left = cents;
  return readAllHeld(world, memberId, entryIds).flatMap((held) => {
    // With 30.00 and 50.00 held, a refund of 40.00 takes all of the first purchase and 10.00 of
    // the second. Anything above the held sum gets no step.
    const wanted = Math.min(left, held.totalCents);
    left -= wanted;
    return wanted > 0 ? [toStep(held, wanted)] : [];
  });
}

/** The latest payment comes first: it may have spent points that an earlier one earned, which gives them back then. */
export function carryOutRefund(world: World, memberId: string, steps: RefundStep[]) {
  for (const { entryId, isWhole, cents, tenders } of steps.toReversed()) {
    if (isWhole) {
      // `refund` works out what is left by itself and ignores the step's amounts, so carry a plan
      // out before these purchases change again.
      refund(world, memberId, entryId);
      continue;
    }
    refundPart(world, memberId, entryId, { totalCents: cents, tenders });
    // `refundPart` leaves the credit's value alone, so the returned part is split off here as a
    // credit of its own.
    if (tenders.credit?.cents) splitCredit(world, memberId, tenders.credit);
  }
}
