import type { Attempt } from '@core/services/submission/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';
import { useSubmitBill } from './use-submit-bill';

test('points become credit only once nothing speaks against the payment', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const answers = { '/resident/unit': home, '/payment/history/v2': { payments: [] as object[] } };
  let done: string[] = [];
  const post = async () => ({ data: { totalValue: done.push('credit') } });
  const { result } = renderHook(() => useSubmitBill({ screen: 'venmo-checkout' }), {
    wrapper: providersFor(createPaymentStore({ home, answers, post })),
  });

  async function press(
    amount: number,
    points: number,
    { change, failure }: { change?: string; failure?: object } = {},
  ) {
    done = [];
    async function send(_: unknown, { idempotencyKey: requestId }: Attempt) {
      done.push('payment');
      answers['/payment/history/v2'].payments.push({ id: requestId, requestId, status: 'Processing' });
      if (failure) throw failure;
      return {};
    }
    const quote = { method: { id: 31 }, points, pointsCashValue: points * 0.0055 } as RentPaymentQuote;
    await act(() => result.current(quote, { recheck: async () => change, send }, { amount }).catch(() => {}));
    return done;
  }

  expect(await press(100, 5000, { change: 'Your total changed.' })).toEqual([]);
  expect(await press(100, 0, { failure: { code: 'ERR_NETWORK' } })).toEqual(['payment']);
  // It turns out that the first one went through.
  expect(await press(90, 5000)).toEqual([]);
  expect(presentedToasts()).toEqual([]);
  expect(await press(90, 5000)).toEqual(['credit', 'payment']);
});
