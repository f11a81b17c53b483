/** The restaurants' orders, as their points of sale hold them, and the members' visits that belong to them. */

import type {
  CheckStatus,
  DiningCheck,
  DiningPaymentResult,
  DiningVisitRecord,
  PrepareForPaymentAction,
  PrepareForPaymentActionTypeEnum,
  PrepareForPaymentUnit,
  SplitPayment,
  SplitType,
  VisitStatus,
} from '@core/features/dining/types';
import type { Cents } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { ADA_ID, CORA_ID, DEV_ID } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { onClockOf } from '../town/open-days.ts';

export interface Line {
  id: string;
  name: string;
  /** Of all `quantity` pieces. */
  priceCents: number;
  quantity: number;
  /** The member who means to pay for it. */
  selectedBy?: string;
  /** The `requestId` of the payment that paid for it. */
  paidBy?: string;
}

export interface CheckPayment {
  requestId: string;
  /** Absent for a guest. */
  memberId?: string;
  shareCents: number;
  tipCents: number;
  shares?: number;
  itemIds?: string[];
  /** A guest's ride home that was paid with the check. */
  ride?: { id: string; priceCents: number };
  result?: Omit<DiningPaymentResult, 'status' | 'checkId'>;
}

export interface Order {
  id: string;
  checkId: string;
  merchantId: string;
  tableNumber: string;
  /** As the point of sale prints it. */
  displayNumber: string;
  lines: Line[];
  /** What the kitchen still has to bring. Each is added while somebody follows the check. */
  coming: Omit<Line, 'id'>[];
  discountCents: number;
  /** Discounts that a guest may accept before paying. */
  offered?: PrepareForPaymentAction[];
  payments: CheckPayment[];
  split?: { splitType: `${SplitType}`; numberOfShares?: number };
}

export interface Visit {
  id: string;
  reservationId: string;
  memberId: string;
  merchantId: string;
  /** When the service started. Less than 0 for a reservation that lay ahead. */
  startedMinutesAgo: number;
  partySize: number;
  /** What the restaurant has told the member. */
  tableNumber?: string;
  /** Absent until the visit is matched to a table. */
  orderId?: string;
}

interface Dining {
  openedAt: string;
  orders: Order[];
  visits: Visit[];
}

export const dish = (name: string, priceCents: number, quantity = 1) => ({ name, priceCents, quantity });
type Dish = ReturnType<typeof dish>;

export function order(
  number: number,
  merchantId: string,
  tableNumber: string,
  dishes: Dish[],
  coming: Dish[] = [],
): Order {
  getMerchant(merchantId);
  return {
    id: `order-${number}`,
    checkId: `check-${number}`,
    merchantId,
    tableNumber,
    displayNumber: `${number}`,
    lines: dishes.map((line, index) => ({ id: `${number}-${index + 1}`, ...line })),
    coming,
    discountCents: 0,
    payments: [],
  };
}

/** Ada and Cora share a table at one restaurant; at the other, Dev hasn't entered his table's number yet. */
export const dining = piece(
  'dining',
  (world): Dining => ({
    openedAt: world.now().toISOString(),
    orders: [
      order(
        1042,
        'osteria-lina',
        '12',
        [
          dish('Burrata with figs', 18_00),
          dish('Tagliatelle al ragù', 24_00),
          dish('Whole branzino', 32_00),
          dish('Barbera, glass', 28_00, 2),
          dish('Sparkling water', 7_00),
        ],
        [dish('Tiramisu', 12_00), dish('Espresso', 8_00, 2)],
      ),
      {
        ...order(1038, 'osteria-lina', '4', [dish('Cacio e pepe', 21_00), dish('House red, glass', 13_00)]),
        offered: [
          {
            type: 'FRIENDS_AND_FAMILY_DISCOUNT' as PrepareForPaymentActionTypeEnum,
            amount: 10,
            unit: 'PERCENT' as PrepareForPaymentUnit,
          },
        ],
      },
      order(2207, 'sora-table', '7', [dish('Chirashi', 34_00), dish('Miso soup', 6_50), dish('Green tea', 5_00)]),
      order(3305, 'chez-odile', '3', [dish('Steak frites', 36_00), dish('Côtes du Rhône, glass', 14_00)]),
      order(2211, 'sora-table', '9', [dish('Omakase', 95_00, 1), dish('Sake flight', 26_00)]),
    ],
    visits: [
      {
        id: 'visit-ada-lina',
        reservationId: 'reservation-5501',
        memberId: ADA_ID,
        merchantId: 'osteria-lina',
        startedMinutesAgo: 70,
        partySize: 2,
        orderId: 'order-1042',
      },
      {
        id: 'visit-cora-lina',
        reservationId: 'reservation-5501',
        memberId: CORA_ID,
        merchantId: 'osteria-lina',
        startedMinutesAgo: 70,
        partySize: 2,
        orderId: 'order-1042',
      },
      {
        id: 'visit-dev-sora',
        reservationId: 'reservation-5502',
        memberId: DEV_ID,
        merchantId: 'sora-table',
        startedMinutesAgo: 25,
        partySize: 1,
      },
    ],
  }),
);

export function findOrder(world: World, orderId = '', checkId?: string): Order {
  const found = dining(world).orders.find(({ id }) => id === orderId);
  if (!found || (checkId !== undefined && found.checkId !== checkId)) {
    throw decline('CHECK_NOT_FOUND', 'We couldn’t find this check.', 404);
  }
  return found;
}

const TAX_RATE = 0.08875;

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

export function totalsOf({ lines, discountCents, payments }: Order) {
  const subtotalCents = sum(lines.map(({ priceCents }) => priceCents)) - discountCents;
  const taxCents = Math.round(subtotalCents * TAX_RATE);
  const totalCents = subtotalCents + taxCents;
  const paidCents = sum(payments.map(({ shareCents }) => shareCents));
  return { subtotalCents, taxCents, totalCents, dueCents: Math.max(0, totalCents - paidCents) };
}

const LEAST_TO_PAY_CENTS = 1_00;

/** Takes off as much as the party can still save. Something stays to be paid, since only a payment closes a check. */
export function addDiscount(order: Order, cents: number): void {
  const { subtotalCents, totalCents, dueCents } = totalsOf(order);
  const mostCents = Math.floor((Math.max(0, dueCents - LEAST_TO_PAY_CENTS) * subtotalCents) / Math.max(1, totalCents));
  order.discountCents += Math.min(cents, mostCents);
}

export const isClosed = (order: Order) => order.payments.length > 0 && totalsOf(order).dueCents === 0;

export function checkOf(order: Order): DiningCheck {
  const { subtotalCents, taxCents, totalCents, dueCents } = totalsOf(order);
  return {
    id: order.checkId,
    checkState: (isClosed(order) ? 'completed' : 'open') as CheckStatus,
    checkAmounts: { subtotalAmountCents: subtotalCents as Cents, requiredTotalAmountCents: totalCents as Cents },
    dueAmountCents: dueCents as Cents,
    taxAmountCents: taxCents as Cents,
    discountAmountCents: order.discountCents as Cents,
    ...(order.offered?.length && !isSplitLocked(order) && { prepareForPaymentActions: order.offered }),
    items: order.lines.map(({ id, name, priceCents, quantity }) => ({
      id,
      name,
      priceCents: priceCents as Cents,
      quantity,
    })),
  };
}

export const sharesLeft = ({ split, payments }: Order) =>
  Math.max(0, (split?.numberOfShares ?? 1) - sum(payments.map(({ shares = 0 }) => shares)));

/** A payment of any part of the check fixes how it is split. */
export const isSplitLocked = ({ payments }: Order) => payments.length > 0;

export function splitPaymentOf(order: Order): SplitPayment | null {
  const { split, payments } = order;
  if (!split && payments.length === 0) return null;
  const { splitType } = split ?? { splitType: 'REMAINING_BALANCE' };
  return {
    splitType: splitType as SplitType,
    ...(splitType === 'EVEN_SPLIT' && { numberOfSharesRemaining: sharesLeft(order) }),
    splitPaymentsMade: payments.map(({ shares, itemIds }) => ({ shares, itemIds })),
  };
}

export function visitRecord(world: World, visit: Visit) {
  const { openedAt, orders } = dining(world);
  const matched = orders.find(({ id }) => id === visit.orderId);
  // Who hasn't entered a table's number yet has just sat down, however long the service has been running.
  const isSeated = !matched && visit.startedMinutesAgo > 0;
  const since = isSeated ? world.now().getTime() : Date.parse(openedAt);
  const startsAt = new Date(since - visit.startedMinutesAgo * MINUTE_MS);
  const current = startsAt > world.now() ? 'UPCOMING' : 'ONGOING';
  return {
    id: visit.id,
    reservationId: visit.reservationId,
    merchantId: visit.merchantId,
    orderId: visit.orderId ?? null,
    status: (matched && isClosed(matched) ? 'COMPLETED' : current) as VisitStatus,
    startsAt: onClockOf(getMerchant(visit.merchantId), startsAt),
    partySize: visit.partySize,
    paidAmountCents: sum(
      (matched?.payments ?? [])
        .filter(({ memberId }) => memberId === visit.memberId)
        .map(({ shareCents }) => shareCents),
    ) as Cents,
  } satisfies DiningVisitRecord;
}

export function visitWithChecks(world: World, visit: Visit) {
  const matched = dining(world).orders.find(({ id }) => id === visit.orderId);
  return { visit: visitRecord(world, visit), checks: matched ? [checkOf(matched)] : [] };
}

export const visitsOf = (world: World, memberId: string) =>
  dining(world).visits.filter((visit) => visit.memberId === memberId);

/** Only those who sit at the table may pay as members and mark items. */
export function orderOfMember(world: World, memberId: string, orderId?: string, checkId?: string): Order {
  const found = findOrder(world, orderId, checkId);
  const isAtTable = visitsOf(world, memberId).some((visit) => visit.orderId === found.id);
  if (!isAtTable) throw decline('CHECK_NOT_FOUND', 'We couldn’t find this check.', 404);
  return found;
}
