import type { CheckoutSession, ComponentState, UiComponent } from '@core/features/checkout/types';
import type { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { motifUrl, pictureUrl } from '../pictures/catalog.ts';
import {
  amountsOf,
  creditsOf,
  type Order,
  type OrderLine,
  paymentMethodsOf,
  pointsDiscountOf,
  pointsPriceOf,
} from './orders.ts';

const THUMBNAIL = { width: 160, height: 160 };
const CARD_IMAGE_URL = pictureUrl('card', 'payment', 'Zelk', { width: 112, height: 72 });

const discount = (type: string, amountCents: number, more = {}) =>
  amountCents > 0 ? [{ type, amountCents, ...more }] : [];

function describeLine(order: Order, line: OrderLine) {
  const { skuId, name, details, quantity, amountCents } = line;
  const imageUrl = motifUrl(line.motif ?? 'product/grocery', name, THUMBNAIL);
  return { skuId, name, details, quantity, amountCents, pointsValue: pointsPriceOf(order, line), imageUrl };
}

/** The order as the app sees it. Where each value lies is the service's own affair: the parts below name the paths. */
export function dataOf(world: World, order: Order) {
  const { merchant, lines, linePoints, creditId, paymentMethodId, shippingFeeCents, deliveryAddress } = order;
  const { subtotalCents, totalCents, pointsAmount, creditCents, zelkCashCents } = amountsOf(world, order);
  const credits = creditsOf(world, order);
  const category = credits.find(({ id }) => id === creditId)?.category;
  return {
    merchant: {
      name: merchant.name,
      details: merchant.details,
      imageUrl: motifUrl(merchant.motif, merchant.id, THUMBNAIL),
    },
    cart: { lines: lines.map((line) => describeLine(order, line)) },
    totals: { subtotalCents, shippingFeeCents, totalCents },
    allocations: [
      ...lines.map((line) => ({
        lineItemSkuId: line.skuId,
        discounts: discount('POINTS', pointsDiscountOf(order, line)),
      })),
      { discounts: discount('CREDIT', creditCents, { creditId, creditCategory: category }) },
    ],
    rewards: {
      points: { amount: pointsAmount, lines: linePoints },
      credits: {
        applied: creditId && creditCents > 0 ? [{ creditId, amountCents: creditCents }] : [],
        eligible: credits.map(({ id, displayName, amountCents, expirationDate }) => ({
          id,
          displayName,
          amountCents,
          expirationDate,
        })),
      },
      zelkCashCents,
    },
    payment: {
      methods: paymentMethodsOf(world, order).map(({ id, type, ...card }) => ({
        id,
        type,
        // Of other issuers' cards there is no picture: their network's mark tells them apart.
        card: { ...card, ...(type === 'ZELK_CARD' ? { imageUrl: CARD_IMAGE_URL } : {}) },
      })),
      selectedId: paymentMethodId,
    },
    delivery: { address: deliveryAddress ?? undefined },
  };
}

const ENABLED: ComponentState = { status: 'ENABLED' };
const disabled = (reason: string): ComponentState => ({ status: 'DISABLED', reason });

function pointsState(world: World, order: Order): ComponentState {
  const prices = order.lines.map((line) => pointsPriceOf(order, line));
  const needed = order.pointsMode === 'FULL' ? prices.reduce((total, price) => total + price, 0) : 150;
  if (prices.every((price) => price === 0)) return disabled('LINE_ITEM_NOT_PAYABLE_BY_POINTS');
  if (order.allowsOneRewardOnly && order.zelkCashCents > 0) return disabled('ONLY_ONE_REWARD_TYPE_ALLOWED');
  if (balancesOf(world, order.memberId).points < needed) return disabled('INSUFFICIENT_POINTS_BALANCE');
  return ENABLED;
}

const cashState = ({ allowsOneRewardOnly, linePoints }: Order): ComponentState =>
  allowsOneRewardOnly && linePoints.length > 0 ? disabled('ONLY_ONE_REWARD_TYPE_ALLOWED') : ENABLED;

const applied = {
  allocations: 'allocations',
  pointsAllocation: 'rewards.points.amount',
  creditAllocations: 'rewards.credits.applied',
  creditEligibility: 'rewards.credits.eligible',
  zelkCashAllocation: 'rewards.zelkCashCents',
};
const payment = { paymentMethods: 'payment.methods', selectedPaymentMethodId: 'payment.selectedId' };
const amounts = { ...applied, items: 'cart.lines', totals: 'totals' };

/** What the member can do with this order. Rewards are for members. */
function componentsOf(world: World, order: Order): UiComponent[] {
  const { memberId, pointsMode, takesCredit, deliveryAddress } = order;
  const rewards: UiComponent[] = [
    {
      type: 'ZELK_POINT',
      config: { bondTo: { lineItems: 'cart.lines' }, mode: pointsMode },
      state: pointsState(world, order),
    },
    { type: 'ZELK_CASH', config: {}, state: cashState(order) },
  ];
  return [
    { type: 'PAYMENT_SUMMARY', config: { bondTo: { ...amounts, merchant: 'merchant' } } },
    ...(deliveryAddress === undefined
      ? []
      : [{ type: 'DELIVERY', config: { bondTo: { deliveryAddress: 'delivery.address' } } }]),
    ...(takesCredit ? [{ type: 'CREDIT', config: { bondTo: applied } }] : []),
    ...(memberId ? rewards : []),
    { type: 'PAYMENT_METHOD', config: { bondTo: payment, allowAch: false } },
    {
      type: 'TERMS_AND_CONDITIONS',
      config: {
        links: [
          { label: 'Cancellation policy', url: '/legal/cancellation' },
          { label: 'Terms of sale', url: '/legal/terms-of-sale' },
        ],
      },
    },
  ];
}

/** Whoever gets this has seen the order as it now stands. */
export function showOrder(world: World, order: Order): CheckoutSession {
  order.shownVersion = order.version;
  const { id, status, version } = order;
  return { id, status, version, data: dataOf(world, order), uiComponents: componentsOf(world, order) };
}
