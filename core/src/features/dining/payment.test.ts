import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents, asPoints } from '@core/services/format/money';
import { type DiningPayment, judgePayment, makePayment } from './payment';
import { diningApi } from './requests';

const payment: DiningPayment = {
  orderId: 'order/1',
  checkId: 'check',
  requiredTotalAmountCents: asCents(50_00),
  requiredAmountCents: asCents(50_00),
  dueAmountCents: asCents(50_00),
  tip: asCents(10_00),
  chargedAmount: asCents(60_00),
  cardId: 7,
  isZelkCard: true,
  points: asPoints(0),
};

function payWith(post: jest.Mock, changes: Partial<Parameters<typeof makePayment>[0]> = {}) {
  const handleError = jest.fn();
  const store = createAppStore({ fetcher: { post }, handleError } as unknown as ThunkExtra);
  return store.dispatch(makePayment({ ...payment, ...changes })).then((action) => ({ action, handleError }));
}

test.each([
  ['200 with a receipt', { status: 200, data: { estimatedPointsEarned: 60 } }, 'success'],
  ['204 without a body', { status: 204, data: '' }, 'success'],
  ['200 with a receipt that lacks its amounts', { status: 200, data: { checkDetails: {} } }, 'success'],
  ['201 that says success', { status: 201, data: { status: 'success' } }, 'success'],
  ['201 that says anything else', { status: 201, data: { status: 'pending' } }, 'Payment unsuccessful'],
  ['200 that says it failed', { status: 200, data: { status: 'FAILED' } }, 'Payment unsuccessful'],
  ['200 with a failed charge', { status: 200, data: { status: 'Charge Failed' } }, 'Payment unsuccessful'],
  [
    '200 with a failed card charge',
    { status: 200, data: { methodDetails: { cardCharge: { amountCents: 0, status: 'Charge Failed' } } } },
    'Payment unsuccessful',
  ],
])('an answer of %s', async (_, answer, expected) => {
  const { action } = await payWith(jest.fn().mockResolvedValue(answer));
  if (makePayment.fulfilled.match(action)) expect(action.payload).toMatchObject({ status: expected, checkId: 'check' });
  else expect(action.payload).toMatchObject({ message: expected });
});

test('the body names one way to charge the card, and only the details that were given', async () => {
  const post = jest.fn().mockResolvedValue({ status: 204, data: '' });
  await payWith(post, { requestId: 'first' });
  await payWith(post, { requestId: 'second', paymentIntentId: 'intent', itemDetails: [{ itemId: 'soup' }] });
  const [byCard, byIntent] = post.mock.calls.map(([request]) => request);
  expect(byCard.url).toBe('/pos/order/order%2F1/check/check/payment');
  expect(byCard.body).toEqual({
    requestId: 'first',
    paymentRequest: {
      amountDetails: { requiredAmountCents: 50_00, electiveTipAmountCents: 10_00 },
      checkDetails: { requiredTotalAmountCents: 50_00, dueAmountCents: 50_00 },
      methodDetails: {
        cardCharge: { amountCents: 60_00, cardId: 7, isZelkCard: true },
        pointsRedemption: { pointAmount: 0 },
        creditRedemptions: [],
      },
    },
  });
  expect(byIntent.body.paymentRequest).toMatchObject({ itemDetails: [{ itemId: 'soup' }] });
  expect(byIntent.body.paymentRequest.methodDetails.cardCharge).toEqual({
    amountCents: 60_00,
    paymentIntentId: 'intent',
  });
});

test('a check without an id sends nothing, and a lost answer is reported once', async () => {
  const post = jest.fn().mockRejectedValue(new Error('Network Error'));
  expect((await payWith(post, { checkId: '' })).action.meta.requestStatus).toBe('rejected');
  expect(post).not.toHaveBeenCalled();
  expect((await payWith(post)).handleError).toHaveBeenCalledTimes(1);
});

test.each([
  ['that states nothing', {}, 'accepted'],
  ['of a charge', { status: 'Charged' }, 'accepted'],
  ['of a charge that failed', { status: 'Charge Failed' }, 'refused'],
  ['of a card that failed', { methodDetails: { cardCharge: { status: 'Charge Failed' } } }, 'refused'],
  ['of a refund', { status: 'Refunded' }, 'canceled'],
  ['of a refunded part', { status: 'Partially Refunded' }, 'accepted'],
])('a lost payment is judged by its record %s', async (_, record, verdict) => {
  const get = async () => ({ data: record });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const ids = { orderId: 'order', checkId: 'check', requestId: 'first' };
  const { data } = await store.dispatch(diningApi.endpoints.getDiningPayment.initiate(ids));
  expect(judgePayment(data ?? {})).toBe(verdict);
});
