import type { CheckoutStatus, DeliveryAddress, LinePoints } from '@core/features/checkout/types';
import { MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import type { Category, Entry } from '../books/types.ts';
import { centsOfPoints, pointsForCents } from '../loyalty/rates.ts';
import type { Motif } from '../pictures/catalog.ts';
import { purchaseCardsOf } from '../wallet/accounts.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { demoOrders } from './demo-orders.ts';

export interface OrderLine {
  skuId: string;
  name: string;
  details: string;
  quantity: number;
  amountCents: number;
  /** What its picture shows; a product picture of its name when left out. */
  motif?: Motif;
  /** Wine, for one, can't be paid with points. */
  takesPoints: boolean;
}

/** Something that a merchant sells through a checkout session. */
export interface Order {
  id: string;
  /** Empty for a guest, who proves the order with its secret. */
  memberId: string;
  clientSecret?: string;
  merchant: { id: string; name: string; details: string; motif: Motif };
  category: Category;
  useCase: string;
  /** What the points are converted for. */
  pointsUseCase: string;
  /** "FULL": whole lines are paid with points. "PARTIAL": the member chooses how many. */
  pointsMode: 'FULL' | 'PARTIAL';
  allowsOneRewardOnly: boolean;
  takesCredit: boolean;
  lines: OrderLine[];
  shippingFeeCents: number;
  taxRate: number;
  /** Null: to be delivered, the address still to be chosen. */
  deliveryAddress?: DeliveryAddress | null;
  status: CheckoutStatus;
  version: number;
  /** The version that the app was last told: nobody pays a total that they haven't seen. */
  shownVersion: number;
  openedAt?: string;
  linePoints: LinePoints[];
  creditId?: string;
  /** What the member asked for. Another card, or a smaller rest, may take less of it for a while. */
  wantedCashCents?: number;
  zelkCashCents: number;
  paymentMethodId?: string;
  receipt?: Receipt;
  /** Refuses the payment of what can't be delivered anymore. */
  checkAvailability?: () => void;
  /** Delivers what was paid. Gets the purchase in the member's books. */
  fulfill?: (entry?: Entry) => void;
}

export interface Receipt {
  paidAt: string;
  totalCents: number;
  pointsAmount: number;
  creditCents: number;
  zelkCashCents: number;
  /** What the payment method was charged. */
  chargedCents: number;
  paymentMethodId?: string;
}

const OPEN_MINUTES = 15;

export const orders = piece('checkout-orders', (): Record<string, Order> => ({}));

export function findOrder(world: World, id: string): Order | undefined {
  const all = orders(world);
  if (Object.keys(all).length === 0) {
    for (const order of demoOrders(world)) all[order.id] = order;
  }
  return Object.hasOwn(all, id) ? all[id] : undefined;
}

/** Starts the order's time when the member first sees it, and ends the order when that has run out. */
export function keepTime(order: Order, now: Date) {
  if (order.status !== 'OPEN') return;
  order.openedAt ??= now.toISOString();
  if (now.getTime() - new Date(order.openedAt).getTime() >= OPEN_MINUTES * MINUTE_MS) order.status = 'EXPIRED';
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

/** What a line costs in points; 0 when points can't pay it. */
export const pointsPriceOf = ({ pointsUseCase }: Order, { amountCents, takesPoints }: OrderLine) =>
  takesPoints ? pointsForCents(amountCents, pointsUseCase) : 0;

/** A line that is paid with points altogether costs nothing more, whatever the rounding. */
export function pointsDiscountOf(order: Order, line: OrderLine): number {
  const points = order.linePoints.find(({ lineItemSkuId }) => lineItemSkuId === line.skuId)?.pointsApplied ?? 0;
  return points > 0 && points === pointsPriceOf(order, line)
    ? line.amountCents
    : centsOfPoints(points, order.pointsUseCase);
}

/** The member's credits that may go to the order. */
export function creditsOf(world: World, { memberId, takesCredit }: Order) {
  if (!takesCredit || !memberId) return [];
  return availableCreditsOf(world, memberId, 'DINING').map(({ id, kind, valueCents, expiresAt }) => ({
    id,
    displayName: 'Dining credit',
    category: kind,
    amountCents: valueCents,
    expirationDate: expiresAt,
  }));
}

export function amountsOf(world: World, order: Order) {
  const subtotalCents = sum(order.lines.map(({ amountCents }) => amountCents));
  const totalCents = subtotalCents + order.shippingFeeCents + Math.round(subtotalCents * order.taxRate);
  const pointsCents = sum(order.lines.map((line) => pointsDiscountOf(order, line)));
  const credit = creditsOf(world, order).find(({ id }) => id === order.creditId)?.amountCents ?? 0;
  const creditCents = Math.min(credit, totalCents - pointsCents);
  const zelkCashCents = Math.min(order.zelkCashCents, totalCents - pointsCents - creditCents);
  return {
    subtotalCents,
    /** Before rewards. */
    totalCents,
    pointsAmount: sum(order.linePoints.map(({ pointsApplied }) => pointsApplied)),
    pointsCents,
    creditCents,
    zelkCashCents,
    dueCents: totalCents - pointsCents - creditCents - zelkCashCents,
  };
}

/** The cash that the member may put toward this order with the chosen card. */
export function usableCashOf(world: World, order: Order): number {
  if (order.allowsOneRewardOnly && order.linePoints.length > 0) return 0;
  const { dueCents, zelkCashCents } = amountsOf(world, order);
  const amountCents = dueCents + zelkCashCents;
  const { useCase, memberId, paymentMethodId } = order;
  const question = { useCase, amountCents, creditCardId: Number(paymentMethodId) };
  return Math.min(amountCents, eligibilityOf(world, memberId, question).eligibleToUseAmountCents ?? 0);
}

/** The methods that can pay this order. A guest has given one card at the restaurant. */
export function paymentMethodsOf(world: World, { memberId }: Order) {
  if (!memberId) return [{ id: 'guest-card', type: 'CARD', network: 'VISA', alias: 'Visa', last4: '4242' }];
  return purchaseCardsOf(world, memberId).map(({ id, isZelkCard, brand, alias, cardNumberLastFour }) => ({
    id: String(id),
    type: isZelkCard ? 'ZELK_CARD' : 'CARD',
    network: brand,
    alias,
    last4: cardNumberLastFour,
  }));
}
