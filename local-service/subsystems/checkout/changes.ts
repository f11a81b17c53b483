/*
 * Applies rewards, a payment method or an address to an order, and takes its payment. The apply
 * functions run as callbacks of `change`, which first checks that the order is open and that the
 * caller knows its current version, then refits the cash and raises the version. Rewards are only
 * noted on the order until `confirm` charges them, so `dropSpentRewards` compares them with the
 * member's books again. `version` counts changes and `shownVersion` holds the last one told to the
 * app; payment needs the two to be equal.
 */
import type { DeliveryAddress, PointsAllocation } from '@core/features/checkout/types';
import { answer, decline } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { merchantPointsFor } from '../books/earning.ts';
import { charge } from '../books/transactions.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { amountsOf, creditsOf, keepTime, type Order, paymentMethodsOf, pointsPriceOf, usableCashOf } from './orders.ts';
import { dataOf, showOrder } from './session-view.ts';

/** A card purchase stays pending, with its points, for a day. */
const CARD_POSTING_MS = DAY_MS;

/**
 * Statuses without an entry, such as OPEN, let the order through.
 */
const ENDS: Partial<Record<Order['status'], () => Error>> = {
  EXPIRED: () => decline('SESSION_EXPIRED', 'This order has expired.', 410),
  COMPLETED: () => decline('SESSION_ALREADY_CAPTURED', 'This order is already paid.', 410),
  CAPTURED: () => decline('SESSION_CAPTURED', 'This order is already paid.', 410),
  CANCELLED: () => decline('SESSION_CANCELLED', 'This order was canceled.', 410),
};

function checkOpen(order: Order, now: Date) {
  // This may turn an overdue OPEN order into EXPIRED, so it has to run before the status is read.
  keepTime(order, now);
  const end = ENDS[order.status];
  if (end) throw end();
}

/** The app learns in the same answer how the order stands now. */
function overtaken(world: World, order: Order) {
  // The answer carries the current amounts, so a second confirmation passes the version check
  // unless something changes again.
  order.shownVersion = order.version;
  const error = { code: 'ALLOCATION_CHANGED', message: 'Your order has changed. Take a look at the new total.' };
  return answer({ status: 409, body: { error, version: order.version, data: dataOf(world, order) } });
}

/** Takes back rewards that the member has spent elsewhere since they applied them. The card pays that much more. */
export function dropSpentRewards(world: World, order: Order) {
  if (!order.memberId || order.status !== 'OPEN') return;
  // A credit that is gone counts for nothing in the amounts already.
  if (order.creditId && !creditsOf(world, order).some(({ id }) => id === order.creditId)) {
    order.creditId = undefined;
    // The last comparison can't notice this loss, since the missing credit is absent from both
    // amounts; the version must rise here.
    order.version += 1;
  }
  const before = amountsOf(world, order);
  // Points go altogether, not in part: with 10,910 applied and 1,000 left, no line keeps any.
  if (before.pointsAmount > balancesOf(world, order.memberId).points) order.linePoints = [];
  // Follows the points, because on an order with one reward type no cash is usable while points
  // are applied. The minimum can lower the cash but not raise it.
  order.zelkCashCents = Math.min(before.zelkCashCents, usableCashOf(world, order));
  if (amountsOf(world, order).dueCents !== before.dueCents) order.version += 1;
}

/** Changes what is applied to the order, unless the order has changed since the member looked. */
export function change(world: World, order: Order, now: Date, version: number, apply: () => void) {
  checkOpen(order, now);
  if (version !== order.version) return overtaken(world, order);
  // A refusal thrown here leaves the version as it was.
  apply();
  // Starts from the wish, not from the last result, so cash can come back: 1500 wanted gives 0
  // with the debit card and 1500 again with the Zelk card.
  order.zelkCashCents = Math.min(order.wantedCashCents ?? 0, order.memberId ? usableCashOf(world, order) : 0);
  order.version += 1;
  return showOrder(world, order);
}

export function applyPoints(world: World, order: Order, { pointsAmount, lineItemPointsAllocations }: PointsAllocation) {
  const prices = new Map(order.lines.map((line) => [line.skuId, pointsPriceOf(order, line)]));
  const total = lineItemPointsAllocations.reduce((points, { pointsApplied }) => points + pointsApplied, 0);
  // A SKU that isn't on the order has a price of 0, so points on it don't fit.
  const fits = lineItemPointsAllocations.every(
    ({ lineItemSkuId, pointsApplied }) => pointsApplied <= (prices.get(lineItemSkuId) ?? 0),
  );
  if (total !== pointsAmount || !fits)
    throw decline('INVALID_ALLOCATION', 'You can’t use that many points on this order.', 400);
  if (pointsAmount > balancesOf(world, order.memberId).points) {
    throw decline('INSUFFICIENT_POINTS_BALANCE', 'You don’t have that many points.');
  }
  // Looks at the cash in use, not the cash wished for: a wish that the chosen card holds at 0
  // doesn't stand in the way.
  if (pointsAmount > 0 && order.allowsOneRewardOnly && order.zelkCashCents > 0) {
    throw decline('ONLY_ONE_REWARD_TYPE_ALLOWED', 'You can only use one type of reward on this order.');
  }
  order.linePoints = lineItemPointsAllocations;
}

export function applyCredit(world: World, order: Order, creditId?: string) {
  if (creditId && !creditsOf(world, order).some(({ id }) => id === creditId)) {
    throw decline('CREDIT_NOT_FOUND', 'This credit is no longer available.', 404);
  }
  order.creditId = creditId;
}

export function applyCash(world: World, order: Order, amountCents: number) {
  if (amountCents > 0 && order.allowsOneRewardOnly && order.linePoints.length > 0) {
    throw decline('ONLY_ONE_REWARD_TYPE_ALLOWED', 'You can only use one type of reward on this order.');
  }
  // Only a usable amount of 0 is refused. A wish of 1000 with 450 left is accepted, and `change`
  // cuts it to 450.
  if (amountCents > 0 && usableCashOf(world, order) === 0) {
    throw decline('INSUFFICIENT_ZELK_CASH_BALANCE', 'Zelk Cash can’t go to this order with this card.');
  }
  order.wantedCashCents = amountCents;
}

export function choosePaymentMethod(world: World, order: Order, id: string) {
  if (!paymentMethodsOf(world, order).some((method) => method.id === id)) {
    throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.', 404);
  }
  order.paymentMethodId = id;
}

export function deliverTo(order: Order, address: DeliveryAddress) {
  if (address.state === 'HI' || address.state === 'AK') {
    throw decline('ADDRESS_NOT_SERVED', 'We don’t deliver to this address yet.');
  }
  order.deliveryAddress = address;
}

function chargeOrder(world: World, order: Order) {
  const { memberId, merchant, category, useCase, creditId } = order;
  const { totalCents, pointsAmount, creditCents, zelkCashCents, dueCents } = amountsOf(world, order);
  const cardId = Number(order.paymentMethodId);
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === cardId);
  // Points are earned on the card's part alone: on 450 cents when rewards pay the other 550 of a
  // 1000-cent order.
  const paid = { category, merchantId: merchant.id, cents: dueCents };
  return charge(world, memberId, {
    description: merchant.name,
    merchantId: merchant.id,
    category,
    useCase,
    totalCents,
    tenders: {
      points: pointsAmount,
      zelkCashCents,
      credit: creditId ? { id: creditId, cents: creditCents } : undefined,
      card: { id: cardId, cents: dueCents },
    },
    earn: { points: card ? merchantPointsFor({ world, memberId }, card, paid) : 0 },
    postsAt: new Date(world.now().getTime() + CARD_POSTING_MS).toISOString(),
  });
}

/** Takes the money, once. Nothing is touched before every check has passed. */
export function confirm(world: World, order: Order, now: Date) {
  checkOpen(order, now);
  // Rewards may have been spent since the last answer; a loss raises the version, and the next
  // line then stops the payment.
  dropSpentRewards(world, order);
  if (order.shownVersion !== order.version) return overtaken(world, order);
  // Read before the charge, for the receipt: once the credit is spent, the amounts would no longer
  // count it.
  const { dueCents, pointsAmount, creditCents, zelkCashCents, totalCents } = amountsOf(world, order);
  if (order.deliveryAddress === null) throw decline('ADDRESS_REQUIRED', 'Tell us where to deliver this order.');
  if (dueCents > 0 && !order.paymentMethodId) throw decline('PAYMENT_METHOD_REQUIRED', 'Choose how you’d like to pay.');

  order.checkAvailability?.();
  // A guest has no books.
  const entry = order.memberId ? chargeOrder(world, order) : undefined;
  order.fulfill?.(entry);
  order.status = 'COMPLETED';
  order.receipt = {
    paidAt: now.toISOString(),
    totalCents,
    pointsAmount,
    creditCents,
    zelkCashCents,
    chargedCents: dueCents,
    paymentMethodId: dueCents > 0 ? order.paymentMethodId : undefined,
  };
  return showOrder(world, order);
}
