import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents } from '@core/services/format/money';
import { formatDeliveryAddress } from './address';
import { formatCredit } from './credits';
import {
  getCheckoutErrorMessage,
  isUnexpectedCheckoutError,
  readSessionRefusal,
  shouldRotateCheckoutIdempotencyKey,
} from './errors';
import { getPreferredCreditCardForCheckout } from './preferred-card';
import {
  buildAmountPointsAllocation,
  buildSelectedLinesPointsAllocation,
  formatPaymentMethodLabel,
  getCheckoutTotalSummary,
  getCreditDisplayName,
  getDisabledReasonCopy,
  resolveBondTo,
  resolveComponentDisabledState,
  resolveRedemptionVariant,
  withBound,
} from './rules';
import type { BoundValues, ComponentState } from './types';
import { ZelkCheckoutStore } from './zelk-checkout-store';

const { DINING, RENT } = ZelkCashUseCase;

describe('the choice of one use case at a time', () => {
  const turnOn = (store: ZelkCheckoutStore, useCase: ZelkCashUseCase) =>
    store.setState(useCase, (state) => ({ zelkCash: { ...state.zelkCash, isEnabled: true, amount: asCents(1000) } }));

  test('a choice for dinner never reaches the rent', () => {
    const store = new ZelkCheckoutStore();
    const [heard, heardDining] = [jest.fn(), jest.fn()];
    store.subscribe(heard);
    store.subscribeToUsecase(DINING, heardDining);
    const untouched = store.getState(DINING);

    turnOn(store, DINING);
    turnOn(store, DINING);
    expect([heard.mock.calls.length, heardDining.mock.calls.length]).toEqual([1, 1]);
    expect(store.getState(RENT)).toBe(untouched);

    store.setState(RENT, (state) => state);
    expect([heard.mock.calls.length, heardDining.mock.calls.length]).toEqual([2, 1]);
    expect(store.getState(DINING)).toBe(untouched);
    turnOn(store, DINING);
    expect(heardDining).toHaveBeenLastCalledWith({
      zelkCash: { isEnabled: true, amount: 1000, fallbackEnabled: false },
    });
  });

  test('reset puts the first record back and keeps the use case; clearing forgets the listeners', () => {
    const store = new ZelkCheckoutStore();
    const heard = jest.fn();
    const stop = store.subscribe(heard);
    turnOn(store, DINING);
    store.reset(RENT);
    expect(heard).toHaveBeenCalledTimes(1);
    store.reset(DINING);
    store.reset(DINING);
    expect(heard).toHaveBeenCalledTimes(3);
    expect(store.getDebugInfo()).toMatchObject({ currentUsecase: DINING, listenerCount: 1 });
    stop();
    store.subscribe(heard);
    store.clearAll();
    turnOn(store, DINING);
    expect(heard).toHaveBeenCalledTimes(3);
  });
});

const names = [
  'items',
  'allocations',
  'totals',
  'pointsAllocation',
  'creditAllocations',
  'zelkCashAllocation',
  'creditEligibility',
];
const config = { bondTo: Object.fromEntries(names.map((name) => [name, `order.${name}`])) };
const summarize = (order: BoundValues) => getCheckoutTotalSummary({ order }, config);
const items = [
  { pointsValue: 300, amountCents: 500 },
  { pointsValue: 0, amountCents: 900 },
];

test.each<[string, BoundValues, object]>([
  [
    'no negative taxes',
    { totals: { subtotalCents: 1000, shippingFeeCents: 200, totalCents: 1100 } },
    { taxesCents: 0 },
  ],
  ['points by the items’ prices', { items, pointsAllocation: 150 }, { pointsDiscountCents: 250 }],
  ['items that points can’t pay', { items: items.slice(1), pointsAllocation: 150 }, { pointsDiscountCents: 0 }],
  [
    'the service’s own discount before any estimate',
    { items, pointsAllocation: 150, allocations: [{}, { discounts: [{ type: 'POINTS', amountCents: 1 }] }] },
    { pointsDiscountCents: 1 },
  ],
  [
    'rewards beyond the total',
    {
      totals: { totalCents: 500 },
      creditAllocations: [
        { creditId: 'a', amountCents: 400 },
        { creditId: 'b', amountCents: 0 },
      ],
      zelkCashAllocation: 300,
    },
    { totalCents: 0, isFullyPaidByRewards: true, creditAllocations: [{ creditId: 'a', amountCents: 400 }] },
  ],
  ['a free order', { totals: { totalCents: 0 } }, { totalCents: 0, isFullyPaidByRewards: false }],
])('total summary: %s', (_, order, expected) => expect(summarize(order)).toMatchObject(expected));

test('a part reads and previews only what it is bound to, also inside lists', () => {
  const data = { cart: [{ price: 5 }, { price: 7 }], other: { a: 1 } };
  const bondTo = { totals: 'cart.1.price', items: 'cart.9.price', merchant: 'other.a.b' };
  expect(resolveBondTo(data, bondTo)).toEqual({ totals: 7, items: undefined, merchant: undefined });
  const changed = withBound(data, { pointsAllocation: 'cart.1.price' }, { pointsAllocation: 9, zelkCashAllocation: 3 });
  expect(changed).toEqual({ cart: [{ price: 5 }, { price: 9 }], other: { a: 1 } });
  expect(data.cart[1]).toEqual({ price: 7 });
});

test('an address is written without what the session leaves out', () => {
  expect(formatDeliveryAddress({ lineOne: '5 Main St', state: 'NY' })).toEqual({ street: '5 Main St', place: 'NY' });
});

test('names of credits and cards', () => {
  const discounts = [{ type: 'CREDIT', creditId: 'b', creditCategory: 'DINING' }];
  const order = { creditEligibility: [{ id: 'a', displayName: 'Welcome' }, { id: 'b' }], allocations: [{ discounts }] };
  expect(['a', 'b', 'c'].map((id) => getCreditDisplayName({ order }, config, id))).toEqual([
    'Welcome',
    'DINING',
    undefined,
  ]);
  const label = (network: string, alias: string, last4?: string, type = 'CARD') =>
    formatPaymentMethodLabel({ id: '1', type, card: { network, alias, last4 } });
  expect(label('ZELK_CARD', 'My card', '0087')).toBe('My card 0087');
  expect(label('VISA', '', '0087', 'ZELK_CARD')).toBe('Zelk Card 0087');
  expect([label('MC', 'x', '1'), label('VISA', 'x'), label('toString', 'x')]).toEqual(['Mastercard 1', 'Visa', 'Card']);
});

test.each<[boolean | undefined, ComponentState | undefined, boolean]>([
  [false, { status: 'DISABLED', reason: 'X' }, false],
  [undefined, { status: 'DISABLED', reason: 'X' }, true],
  [undefined, { status: 'ENABLED' }, false],
  [undefined, undefined, false],
])('disabled %s in state %o: %s', (own, state, expected) =>
  expect(resolveComponentDisabledState(own, undefined, state).isDisabled).toBe(expected),
);

test('rewards: why not, how, and over which lines', () => {
  const copy = { zelkCashNotEligible: 'no cash', zelkPointsUnavailable: 'no points' } as never;
  expect(getDisabledReasonCopy(copy, 'LINE_ITEM_NOT_PAYABLE_BY_POINTS')).toBe('no cash');
  expect(getDisabledReasonCopy(copy, undefined, 'zelkPoints')).toBe('no points');
  expect([resolveRedemptionVariant(), resolveRedemptionVariant('', 'PARTIAL')]).toEqual(['TOGGLE', 'REDEEM_AMOUNT']);

  const lines = [
    { skuId: 'a', pointsValue: 100 },
    { skuId: 'wine', pointsValue: 0 },
    { skuId: 'b', pointsValue: 200 },
  ];
  expect(buildSelectedLinesPointsAllocation(lines, new Set(['b', 'wine']))).toEqual({
    pointsAmount: 200,
    lineItemPointsAllocations: [{ lineItemSkuId: 'b', pointsApplied: 200 }],
  });
  expect(buildAmountPointsAllocation(lines, 150).lineItemPointsAllocations).toEqual([
    { lineItemSkuId: 'a', pointsApplied: 100 },
    { lineItemSkuId: 'b', pointsApplied: 50 },
  ]);
  expect(formatCredit(0)).toBeUndefined();
  expect(formatCredit(12.5)).toMatchObject({ value: 12.5, appliedCredit: 12.5 });
  const cards = [{ id: 1 }, { id: 2, isDefaultCard: true }, { id: 3, isDefaultCard: true }] as never[];
  expect([
    getPreferredCreditCardForCheckout(cards),
    getPreferredCreditCardForCheckout(cards.slice(0, 1)),
  ]).toMatchObject([{ id: 2 }, { id: 1 }]);
});

const answered = (status: number, code?: string, data: unknown = { error: { code } }) => ({
  status,
  code,
  response: { data },
});

test.each([
  ['no answer', { code: 'ERR_NETWORK' }, false, true],
  ['a gateway’s time-out', answered(504), false, true],
  ['an order that is being placed', answered(409, 'CONFIRM_IN_PROGRESS'), false, false],
  ['an order that has changed', answered(409, 'ALLOCATION_CHANGED'), true, false],
  ['a refusal without a code', answered(409), true, false],
])('after %s', (_, error, isNewOrder, isUnexpected) => {
  expect([shouldRotateCheckoutIdempotencyKey(error), isUnexpectedCheckoutError(error)]).toEqual([
    isNewOrder,
    isUnexpected,
  ]);
});

test.each([
  [{ message: ' ', error: 'Sold out' }, 409, 'Sold out'],
  [{ error: { message: 'Sold out' } }, 409, 'Sold out'],
  ['Sold out', 409, 'Sold out'],
  [{ error: {} }, 409, 'fallback'],
  [undefined, 409, 'fallback'],
  [{ error: { message: 'GATEWAY_TIMEOUT' } }, 504, 'fallback'],
])('the message of %j with a %i is %s', (data, status, message) =>
  expect(getCheckoutErrorMessage({ response: { status, data } }, 'fallback')).toBe(message),
);

test('a refusal tells of the session only with a status and a body', () => {
  expect(readSessionRefusal({ status: 409, response: { data: 'gone' } })).toBeUndefined();
  expect(readSessionRefusal({ code: 'ERR_NETWORK' })).toBeUndefined();
  expect(readSessionRefusal({ status: 409, data: { error: { code: 'X' }, version: '3' } })).toMatchObject({
    code: 'X',
    version: undefined,
  });
});
