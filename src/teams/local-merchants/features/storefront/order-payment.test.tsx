import { setAuthTokens } from '@core/features/auth/state';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents, asPoints } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useOrderPayment } from './order-payment';

test('an order takes as much of what the member chose as fits, whatever it cost in between', async () => {
  const balance = { availablePoints: 5000 };
  const get = async ({ url, params = {} }: FetcherRequest) => {
    if (url === '/loyalty/user') return { data: { ...balance, currentTierName: 'Blue', nextTierName: null } };
    if (url === '/storefront/credits') return { data: { credits: [{ id: 'c', amount: 10 }] } };
    if (url.includes('cash')) return { data: { zelkCashBalanceCents: 500, eligibleToUseAmountCents: 500 } };
    const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
    return { data: pointAmount ? { pointsValue: pointAmount / 100 } : { pointsAmount: dollarAmount * 100 } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const open = (cents: number) =>
    renderHook((total: number) => useOrderPayment(asCents(total), { cartId: 'cart', cardId: 7 }), {
      wrapper,
      initialProps: cents,
    });
  let page = open(4000);
  const order = () => page.result.current;
  const expectSplit = async (credit: number, points: number, zelkCash: number, card: number) => {
    await waitFor(() => expect(order().isSettled).toBe(true));
    const { creditCents, zelkCashCents, cardCents } = order();
    expect([creditCents, order().points.applied.points, zelkCashCents, cardCents]).toEqual([
      credit,
      points,
      zelkCash,
      card,
    ]);
  };
  const choose = (count: number) =>
    act(() => order().setPoints({ points: asPoints(count), valueCents: asCents(count) }));

  await expectSplit(1000, 0, 0, 3000);
  choose(2700);
  act(() => order().setIsCashOn(true));
  await expectSplit(1000, 2700, 300, 0);
  act(() => order().setIsCreditOn(false));
  await expectSplit(0, 2700, 500, 800);

  page.rerender(2000);
  expect(order().isSettled).toBe(false);
  await expectSplit(0, 2000, 0, 0);
  act(() => order().setIsCreditOn(true));
  await expectSplit(1000, 1000, 0, 0);
  page.rerender(0);
  await expectSplit(0, 0, 0, 0);
  page.unmount();
  page = open(4000);
  await expectSplit(1000, 2700, 300, 0);

  // Points that are spent elsewhere can't pay here.
  balance.availablePoints = 1200;
  await act(async () => {
    await store.dispatch(loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, { forceRefetch: true }));
  });
  await expectSplit(1000, 1200, 500, 1300);

  choose(0);
  page.rerender(2000);
  await expectSplit(1000, 0, 500, 500);
  page.rerender(4000);
  await expectSplit(1000, 0, 500, 2500);
});
