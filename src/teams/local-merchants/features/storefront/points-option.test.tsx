import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents, asPoints } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { type OrderPayment, useOrderPayment } from './order-payment';
import { PointsOption } from './parts/payment';

let payment: OrderPayment | undefined;
function Order({ cents, isPlacing }: { cents: number; isPlacing: boolean }) {
  payment = useOrderPayment(asCents(cents));
  // As at the checkout: nothing is chosen for an order that costs nothing.
  return cents > 0 && <PointsOption payment={payment} isDisabled={isPlacing} />;
}

test('an order takes as many of the chosen points as fit, until it is placed or the member chooses others', async () => {
  const get = async ({ url, params = {} }: FetcherRequest) => {
    if (url === '/loyalty/user') {
      return { data: { availablePoints: 5000, currentTierName: 'Blue', nextTierName: null } };
    }
    if (url === '/storefront/credits') return { data: { credits: [] } };
    const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
    return { data: pointAmount ? { pointsValue: pointAmount / 100 } : { pointsAmount: dollarAmount * 100 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const order = (cents: number, isPlacing = false) => (
    <Provider store={store}>
      <Order cents={cents} isPlacing={isPlacing} />
    </Provider>
  );
  const { rerender } = render(order(4000));
  const choose = (count: number) =>
    act(() => payment?.setPoints({ points: asPoints(count), valueCents: asCents(count) }));
  choose(3000);
  expect(payment).toMatchObject({ pointsSpent: 3000, cardCents: 1000 });
  rerender(order(2000));
  expect(payment?.isSettled).toBe(false);
  await waitFor(() => expect(payment).toMatchObject({ pointsSpent: 2000, cardCents: 0, isSettled: true }));

  rerender(order(4000, true));
  await act(async () => {});
  expect(payment).toMatchObject({ pointsSpent: 2000 });
  rerender(order(4000));
  await waitFor(() => expect(payment).toMatchObject({ pointsSpent: 3000, cardCents: 1000 }));

  rerender(order(2000));
  await waitFor(() => expect(payment).toMatchObject({ pointsSpent: 2000 }));
  for (const count of [500, 2000]) choose(count);
  rerender(order(4000));
  await act(async () => {});
  expect(payment).toMatchObject({ pointsSpent: 2000, cardCents: 2000 });

  rerender(order(0));
  expect(payment).toMatchObject({ pointsSpent: 0, cardCents: 0, isSettled: true });
});
