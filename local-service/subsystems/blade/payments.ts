/** What pays for helicopter flights, and what comes back. */

import type { BladeTransaction } from '@travel/blade/types';
import { decline } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import { readAllHeld } from '../books/refunds.ts';
import { charge, grantCredit, refund, refundPart } from '../books/transactions.ts';
import type { Entry } from '../books/types.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { CASH_USE_CASES, eligibilityOf } from '../zelk-cash/rules.ts';

const changedPrice = () =>
  decline('PAYMENT_AMOUNT_MISMATCH', 'The price has changed. Please review the new total and try again.', 409);

/** Points on top of the card's own, for each dollar. */
const EXTRA_POINTS = 2;
const YEAR = 365 * DAY_MS;

/** The free flight that comes with the top status. */
export const freeFlightsOf = (world: World, memberId: string) =>
  availableCreditsOf(world, memberId, 'BLADE').filter(({ coversWholeItem }) => coversWholeItem);

/** The member's balance for helicopter flights. There is one at most: a new credit takes in the old one. */
export const bladeCreditOf = (world: World, memberId: string) =>
  availableCreditsOf(world, memberId, 'BLADE').find(({ coversWholeItem }) => !coversWholeItem);

export function addBladeCredit(world: World, memberId: string, cents: number) {
  if (cents <= 0) return;
  const held = bladeCreditOf(world, memberId);
  const valueCents = cents + (held?.valueCents ?? 0);
  const expiresAt = new Date(world.now().getTime() + YEAR).toISOString();
  grantCredit(
    world,
    memberId,
    { kind: 'BLADE', description: 'BLADE credit', valueCents, expiresAt },
    held && { credit: { id: held.id, cents: held.valueCents } },
  );
}

export interface Payment {
  description: string;
  totalCents: number;
  /** What the app says that the card is charged; unchecked when undefined. */
  cardCents?: number;
  cardId?: string;
  points?: number;
  zelkCashCents?: number;
  bladeCreditCents?: number;
  /** The seat that a free flight pays for. */
  freeFlight?: { creditId: string; cents: number };
}

export interface Paid {
  entryIds: string[];
  /** Of the member's balance for flights. */
  bladeCreditCents: number;
  transaction: BladeTransaction;
}

function checkZelkCash(world: World, memberId: string, cents: number, useCase: string) {
  // Zelk Cash is spent with the Zelk Card, also when nothing is left to charge.
  const zelkCard = accountsOf(world, memberId).wallet.creditCards.find(({ isZelkCard }) => isZelkCard);
  const question = { useCase, amountCents: cents, creditCardId: zelkCard?.id };
  const { eligibleToUseAmountCents = 0 } = eligibilityOf(world, memberId, question);
  if (cents > eligibleToUseAmountCents) throw changedPrice();
}

/** Takes every part or none. Each credit gets an entry of its own, since an entry holds one. */
export function pay(world: World, memberId: string, payment: Payment): Paid {
  const { description, totalCents, points = 0, zelkCashCents = 0, bladeCreditCents = 0, freeFlight } = payment;
  const useCase = CASH_USE_CASES.BLADE;
  const afterCredits = totalCents - (freeFlight?.cents ?? 0) - zelkCashCents - bladeCreditCents;
  const pointsCents = Math.min(centsOfPoints(points, 'BLADE'), Math.max(0, afterCredits));
  const dueCents = afterCredits - pointsCents;
  if (dueCents < 0 || (payment.cardCents !== undefined && payment.cardCents !== dueCents)) throw changedPrice();

  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => String(id) === payment.cardId);
  if (dueCents > 0 && !card) throw decline('CARD_REQUIRED', 'Choose a card to pay with.');
  if (zelkCashCents > 0) checkZelkCash(world, memberId, zelkCashCents, useCase);
  const held = bladeCreditOf(world, memberId);
  if (bladeCreditCents > (held?.valueCents ?? 0)) throw changedPrice();
  if (freeFlight && !freeFlightsOf(world, memberId).some(({ id }) => id === freeFlight.creditId)) {
    throw decline('CREDIT_NOT_FOUND', 'Your free flight is no longer available.');
  }

  const entries: Entry[] = [];
  const own = dueCents + pointsCents + zelkCashCents;
  if (own > 0) {
    const earnsExtra = card && points === 0 && zelkCashCents === 0;
    entries.push(
      charge(world, memberId, {
        description,
        category: 'TRAVEL',
        totalCents: own,
        tenders: { points, zelkCashCents, ...(card && dueCents > 0 && { card: { id: card.id, cents: dueCents } }) },
        earn: {
          points: card
            ? cardPointsFor(card, 'TRAVEL', dueCents) + (earnsExtra ? Math.floor(dueCents / 100) * EXTRA_POINTS : 0)
            : 0,
        },
        useCase: zelkCashCents > 0 ? useCase : undefined,
      }),
    );
  }
  if (freeFlight) {
    const { creditId, cents } = freeFlight;
    const tenders = { credit: { id: creditId, cents } };
    entries.push(charge(world, memberId, { description, category: 'TRAVEL', totalCents: cents, tenders }));
  }
  if (held && bladeCreditCents > 0) {
    const tenders = { credit: { id: held.id, cents: bladeCreditCents } };
    charge(world, memberId, { description, category: 'TRAVEL', totalCents: bladeCreditCents, tenders });
  }
  return {
    entryIds: entries.map(({ id }) => id),
    bladeCreditCents,
    transaction: {
      createdAt: world.now().toISOString(),
      bladeCreditAmount: (bladeCreditCents + (freeFlight?.cents ?? 0)) / 100,
      pointsUsed: points,
      pointsValueUsd: pointsCents / 100,
      zelkCashUsed: zelkCashCents / 100,
      cashAmount: dueCents / 100,
      totalAmountUsd: totalCents / 100,
    },
  };
}

export interface Funds {
  entryIds: string[];
  /** Paid from the member's balance for flights. */
  bladeCreditCents: number;
  /** Returned after a change as credit, so it can't come back another way. */
  creditedCents: number;
}

/** What a full refund returns. `toCredit`: the card's part becomes credit for the next flight. */
export function describeRefund(world: World, memberId: string, funds: Funds, toCredit: boolean) {
  let credited = funds.creditedCents;
  const takeCredited = (amount: number) => {
    const taken = Math.min(credited, amount);
    credited -= taken;
    return amount - taken;
  };
  const parts = readAllHeld(world, memberId, funds.entryIds).map(({ entry, tenders: left }) => {
    const cardCents = takeCredited(left.card?.cents ?? 0);
    // A point is worth a cent here.
    return { entryId: entry.id, left, cardCents, points: takeCredited(left.points ?? 0) };
  });
  const sum = (read: (part: (typeof parts)[number]) => number) => parts.reduce((total, part) => total + read(part), 0);
  const cardCents = sum((part) => part.cardCents);
  return {
    parts,
    cardCents: toCredit ? 0 : cardCents,
    bladeCreditCents: takeCredited(funds.bladeCreditCents) + (toCredit ? cardCents : 0),
    points: sum(({ points }) => points),
    zelkCashCents: sum(({ left }) => left.zelkCashCents ?? 0),
    freeFlight: parts.some(({ left }) => (left.credit?.cents ?? 0) > 0),
  };
}

export function refundAll(world: World, memberId: string, funds: Funds, toCredit: boolean) {
  const { parts, bladeCreditCents } = describeRefund(world, memberId, funds, toCredit);
  for (const { entryId, left, cardCents, points } of parts) {
    const isWhole = points === left.points && cardCents === (left.card?.cents ?? 0);
    if (isWhole && !(toCredit && cardCents > 0)) {
      refund(world, memberId, entryId);
      continue;
    }
    const { card, credit, zelkCashCents = 0 } = left;
    const toCard = toCredit ? 0 : cardCents;
    const totalCents = toCard + points + zelkCashCents + (credit?.cents ?? 0);
    if (totalCents === 0) continue;
    const tenders = { points, zelkCashCents, credit, ...(card && { card: { id: card.id, cents: toCard } }) };
    refundPart(world, memberId, entryId, { totalCents, tenders });
  }
  addBladeCredit(world, memberId, bladeCreditCents);
}

/** A payment by card that still holds so much. */
export const findCardPayment = (world: World, memberId: string, { entryIds, creditedCents }: Funds, cents: number) =>
  readAllHeld(world, memberId, entryIds).find(
    ({ tenders: { card } }) => card !== undefined && card.cents - creditedCents >= cents,
  )?.entry;

export function refundToCard(world: World, memberId: string, { id, spent: { card } }: Entry, cents: number) {
  if (card) refundPart(world, memberId, id, { totalCents: cents, tenders: { card: { id: card.id, cents } } });
}
