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

function setUp() {
  const world = { availablePoints: 5000, isPriceDown: false, isCashDown: false };
  const get = async ({ url, params = {} }: FetcherRequest) => {
    if (url === '/loyalty/user')
      return { data: { availablePoints: world.availablePoints, currentTierName: 'Blue', nextTierName: null } };
    if (url === '/storefront/credits') return { data: { credits: [{ id: 'c', amount: 10 }] } };
    if (url.includes('cash') && world.isCashDown) throw { code: 'ERR_NETWORK' };
    if (url.includes('cash')) return { data: { zelkCashBalanceCents: 500, eligibleToUseAmountCents: 500 } };
    const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
    if (dollarAmount && world.isPriceDown) throw { code: 'ERR_NETWORK' };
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
  return { world, open, store };
}

test('an order takes as much of what the member chose as fits, whatever it cost in between', async () => {
  const { world, open, store } = setUp();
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
  world.availablePoints = 1200;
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

test('the card doesn’t pay in place of points while nobody can say how many fit', async () => {
  const { world, open } = setUp();
  const { result, rerender } = open(4000);
  const choose = (count: number) =>
    act(() => result.current.setPoints({ points: asPoints(count), valueCents: asCents(count) }));
  choose(2700);
  await waitFor(() => expect(result.current).toMatchObject({ isSettled: true, cardCents: 300 }));
  world.isPriceDown = true;
  rerender(2000);
  await waitFor(() => expect(result.current.points.offReason).toMatch(/^We couldn’t price your points/));
  expect(result.current.cardCents).toBe(0);
  // Either way on.
  choose(0);
  expect(result.current).toMatchObject({ isSettled: true, cardCents: 1000, points: { offReason: undefined } });
  choose(2700);
  world.isPriceDown = false;
  await act(async () => void (await result.current.points.most.retry?.()));
  expect(result.current).toMatchObject({ cardCents: 0, points: { applied: { points: 1000 }, offReason: undefined } });
});

test('the card doesn’t pay in place of Zelk Cash that couldn’t be read', async () => {
  const { world, open } = setUp();
  const { result, rerender } = open(4000);
  await waitFor(() => expect(result.current.cash.eligibleCash).toBe(500));
  act(() => result.current.setIsCashOn(true));
  expect(result.current).toMatchObject({ cardCents: 2500, offReason: undefined });
  world.isCashDown = true;
  rerender(3500);
  await waitFor(() => expect(result.current.offReason).toMatch(/^We couldn’t check your Zelk Cash/));
  act(() => result.current.setIsCashOn(false));
  expect(result.current).toMatchObject({ isSettled: true, cardCents: 2500, offReason: undefined });
});
