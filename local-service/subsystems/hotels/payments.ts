/** What a stay takes from a member and gives back. */

import type { HotelRefund } from '@travel/hotels/types';
import { refuse } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { creditsOf } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import type { RefundStep } from '../books/refunds.ts';
import { charge } from '../books/transactions.ts';
import type { AccountAmount } from '../books/types.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { CASH_USE_CASES, eligibilityOf } from '../zelk-cash/rules.ts';
import type { Property } from './directory.ts';

/**
 * Built anew for each throw and shared by every payment mismatch here, so a caller can't tell from
 * the code which rule was broken.
 */
const invalid = () => refuse({ status: 422, code: 'INVALID_BOOK_HOTEL_REQUEST' });

/**
 * Amounts are in cents, but `points` is a number of points. `cents` in a credit is the part to
 * use, which may be less than the credit is worth.
 */
export interface StayPayment {
  totalCents: number;
  /** The cash that the member agreed to pay now. */
  dueCents: number;
  points: number;
  zelkCashCents: number;
  credits: AccountAmount<string>[];
  cardId?: number;
  property: Pick<Property, 'id' | 'name'>;
}

/**
 * Looks only in the member's own wallet, so the id of another member's card gives undefined, as
 * does a missing id.
 */
export const findCard = (world: World, memberId: string, cardId?: number) =>
  accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === cardId);

export function checkCredits(world: World, memberId: string, { credits, zelkCashCents, cardId }: StayPayment) {
  const held = creditsOf(world, memberId);
  const isUsable = ({ id, cents }: AccountAmount<string>) =>
    held.some(
      (credit) => credit.id === id && credit.kind === 'HOTEL' && credit.isAvailable && cents <= credit.valueCents,
    );
  // Each credit is compared with its full value on its own, so the same id listed twice would pass
  // twice. The set of ids catches that.
  if (!credits.every(isUsable) || new Set(credits.map(({ id }) => id)).size < credits.length) throw invalid();
  if (zelkCashCents === 0) return;
  const question = { useCase: CASH_USE_CASES.HOTEL, amountCents: zelkCashCents, creditCardId: cardId };
  // A missing amount counts as 0, and then no use of the cash passes.
  const { eligibleToUseAmountCents = 0 } = eligibilityOf(world, memberId, question);
  if (zelkCashCents > eligibleToUseAmountCents) throw invalid();
}

/** An entry holds one credit, so each further one gets an entry of its own. Returns the ids of the entries. */
export function payForStay(world: World, memberId: string, payment: StayPayment): string[] {
  const { totalCents, dueCents, points, zelkCashCents, credits, cardId, property } = payment;
  // Comes before the first charge, so a refused payment leaves no entry behind.
  checkCredits(world, memberId, payment);
  const creditCents = credits.reduce((sum, { cents }) => sum + cents, 0);
  const afterCredits = totalCents - zelkCashCents - creditCents;
  // Points cover at most what is left. For a total of 50000 with 5000 in cash and a credit of
  // 10000, 35000 is left; points worth 20000 then require `dueCents` to be exactly 15000.
  const pointsCents = Math.min(centsOfPoints(points, 'TRAVEL_PORTAL'), afterCredits);
  if (afterCredits < 0 || afterCredits - pointsCents !== dueCents) throw invalid();
  const card = findCard(world, memberId, cardId);
  // A card is needed only when something is due; a stay covered by the other tenders goes through
  // without one.
  if (dueCents > 0 && !card) throw refuse({ status: 422, code: 'BOOK_HOTEL_PAYMENT_ERROR' });

  const [credit, ...others] = credits;
  const details = { description: property.name, merchantId: property.id, category: 'TRAVEL' as const };
  // The further credits are taken off this total so that all entries add up to the stay: 50000
  // with credits of 10000 and 4000 gives entries of 46000 and 4000. Only the amount due on the
  // card earns points.
  const main = charge(world, memberId, {
    ...details,
    totalCents: totalCents - others.reduce((sum, { cents }) => sum + cents, 0),
    tenders: { points, zelkCashCents, credit, ...(card && dueCents > 0 && { card: { id: card.id, cents: dueCents } }) },
    earn: { points: card ? cardPointsFor(card, 'TRAVEL', dueCents) + Math.floor((dueCents * 2) / 100) : 0 },
    useCase: zelkCashCents > 0 ? CASH_USE_CASES.HOTEL : undefined,
  });
  const rest = others.map((other) =>
    charge(world, memberId, { ...details, totalCents: other.cents, tenders: { credit: other } }),
  );
  return [main, ...rest].map(({ id }) => id);
}

/** Credits that are paid out to the card after a post-paid stay are taken when it is booked. */
export function redeemForStatement(world: World, memberId: string, payment: StayPayment): string[] {
  checkCredits(world, memberId, payment);
  const details = { description: `Statement credit: ${payment.property.name}`, category: 'REWARDS' as const };
  // Each total equals its credit, so these entries need no other tender.
  return payment.credits.map(
    (credit) => charge(world, memberId, { ...details, totalCents: credit.cents, tenders: { credit } }).id,
  );
}

/**
 * Adds up in cents and divides once at the end, which keeps fractions of a dollar from piling up.
 * A tender that a step lacks counts as 0, and no steps give a refund of zeros.
 */
export function describeRefund(steps: RefundStep[]): HotelRefund {
  const sum = (read: (step: RefundStep) => number | undefined) =>
    steps.reduce((total, step) => total + (read(step) ?? 0), 0);
  return {
    totalRefundAmountUsd: sum(({ cents }) => cents) / 100,
    cashRefundAmountUsd: sum(({ tenders }) => tenders.card?.cents) / 100,
    refundCurrency: 'USD',
    pointsRefundAmount: sum(({ tenders }) => tenders.points),
    zelkCashRefund: sum(({ tenders }) => tenders.zelkCashCents) / 100,
    specificCreditRefundAmountUsd: sum(({ tenders }) => tenders.credit?.cents) / 100,
  };
}
