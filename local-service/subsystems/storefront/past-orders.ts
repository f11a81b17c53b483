import { cardPointsFor } from '../books/earning.ts';
import type { Entry } from '../books/types.ts';
import { ADA_ID } from '../start/members.ts';
import { priceLines } from './prices.ts';
import { productNamed } from './products.ts';

export const PARTNER_NAME = 'GoPuff';

const CARD_ID = 2102;
export const CARD_NAME = 'Debit ••••9910';

interface PastOrder {
  /** Also of its entry in the books. */
  id: string;
  daysAgo: number;
  tipCents: number;
  items: [name: string, quantity: number][];
  isCanceled?: true;
}

const order = (
  number: number,
  daysAgo: number,
  items: PastOrder['items'],
  more: Partial<PastOrder> = {},
): PastOrder => ({
  id: `7d2f60b4-3c81-4e95-a6d7-0000000000${number}`,
  daysAgo,
  tipCents: 4_00,
  items,
  ...more,
});

/** Paid with the member's other card, as their groceries are. */
export const PAST_ORDERS: Record<string, PastOrder[]> = {
  [ADA_ID]: [
    order(14, 36, [
      ['Salmon Sushi', 2],
      ['Sparkling Water', 1],
      ['Mango Pops', 1],
    ]),
    order(
      13,
      58,
      [
        ['Throat Lozenges', 1],
        ['Chicken Soup', 3],
        ['Chamomile Tea', 1],
        ['Facial Tissue', 2],
      ],
      { tipCents: 5_00 },
    ),
    order(
      12,
      59,
      [
        ['Birthday Cake', 1],
        ['Vanilla Ice Cream', 2],
      ],
      { isCanceled: true },
    ),
    order(11, 92, [
      ['Butter Croissants', 1],
      ['Strawberries', 2],
      ['House Blend Coffee', 1],
      ['Half and Half', 1],
    ]),
  ],
};

export function pricePastOrder({ items, tipCents }: PastOrder) {
  const lines = items.map(([name, quantity]) => ({ productId: productNamed(name).id, quantity }));
  const costs = priceLines(lines, false);
  return { lines, costs, totalCents: costs.total + tipCents };
}

/** The orders as purchases, for the books. A canceled one was refunded. */
export const pastOrderEntries = (memberId: string): (Omit<Entry, 'at'> & { daysAgo: number })[] =>
  (PAST_ORDERS[memberId] ?? []).flatMap((past) => {
    const { totalCents } = pricePastOrder(past);
    const { id, daysAgo, isCanceled } = past;
    const common = { daysAgo, category: 'GROCERY' as const };
    const paid = { card: { id: CARD_ID, cents: totalCents } };
    const earned = { points: cardPointsFor({ isZelkCard: false }, 'GROCERY', totalCents) };
    const purchase = { ...common, id, description: PARTNER_NAME, totalCents, spent: paid, received: earned };
    if (!isCanceled) return [purchase];
    const description = `Refund: ${PARTNER_NAME}`;
    const refunded = { totalCents: -totalCents, spent: earned, received: paid };
    return [purchase, { ...common, ...refunded, id: `${id}-refund`, description, refundOf: id }];
  });
