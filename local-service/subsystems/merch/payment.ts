import type { SwagOrderLine } from '@core/features/merch/types';
import { decline } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { cardPointsFor } from '../books/earning.ts';
import { charge } from '../books/transactions.ts';
import { purchaseCardsOf } from '../wallet/accounts.ts';
import { findVariant } from './catalog.ts';
import { priceOf } from './orders.ts';

interface PaymentChoice {
  /** A card's id. */
  method: string;
  /** The id of the credit that the member wants to use. */
  credit?: string;
}

const notPayable = (message: string) => decline('PAYMENT_METHOD_NOT_ACCEPTED', message);

/** Absent if something in the order can't be paid for with points. */
export const pointsFor = (world: World, lines: SwagOrderLine[]): number | undefined => {
  const prices = lines.map(({ variantId, quantity }) => {
    const { pricePoints } = findVariant(world, variantId).variant;
    return pricePoints === undefined ? Number.NaN : pricePoints * quantity;
  });
  const total = prices.reduce((sum, price) => sum + price, 0);
  return Number.isNaN(total) ? undefined : total;
};

export function payByCard(world: World, memberId: string, lines: SwagOrderLine[], { method, credit }: PaymentChoice) {
  const card = purchaseCardsOf(world, memberId).find(({ id }) => String(id) === method);
  if (!card) throw notPayable('Choose how you’d like to pay.');
  const price = priceOf(lines);
  const held = availableCreditsOf(world, memberId, 'COLLECTION').find(({ id }) => id === credit);
  if (credit && !held) throw notPayable('Your credit isn’t available anymore. Check the new total.');
  const creditCents = Math.min(held?.valueCents ?? 0, price.totalCents);
  const cents = price.totalCents - creditCents;
  charge(world, memberId, {
    description: 'Zelk Collection',
    category: 'SHOPPING',
    totalCents: price.totalCents,
    tenders: { card: { id: card.id, cents }, ...(held && { credit: { id: held.id, cents: creditCents } }) },
    earn: { points: cardPointsFor(card, 'SHOPPING', cents) },
  });
  return {
    ...price,
    ...(creditCents > 0 && { creditCents }),
    totalCents: cents,
    totalPoints: 0,
    paymentMethod: cents > 0 ? `${card.alias ?? card.brand} ••••${card.cardNumberLastFour}` : 'your credit',
  };
}

export function payWithPoints(world: World, memberId: string, lines: SwagOrderLine[]) {
  const points = pointsFor(world, lines);
  if (points === undefined) throw notPayable('Something in your cart can’t be paid for with points.');
  charge(world, memberId, {
    description: 'Zelk Collection',
    category: 'SHOPPING',
    totalCents: priceOf(lines).subtotalCents,
    tenders: { points },
  });
  return {
    subtotalCents: 0,
    shippingCents: 0,
    taxCents: 0,
    totalCents: 0,
    totalPoints: points,
    paymentMethod: 'Zelk Points',
  };
}
