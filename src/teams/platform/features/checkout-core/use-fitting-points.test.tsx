import { setAuthTokens } from '@core/features/auth/state';
import { refreshPointsRates } from '@core/features/loyalty/conversion';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents, asPoints } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useFittingPoints } from './use-fitting-points';

/** The same numbers for a seed, from 0 up to 1. */
function createRandom(seed: number) {
  let state = seed;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

test.each([1, 2, 3, 4, 5, 6, 7, 8])(
  'whatever changes in between, as many of the chosen points pay as there is room for (seed %i)',
  async (seed) => {
    const random = createRandom(seed * 7919);
    const upTo = (most: number) => Math.floor(random() * (most + 1));
    const world = { balance: 5000, rate: 55, isDown: false };
    const worthOf = (points: number) => Math.floor((points * world.rate) / 100);
    const priceOf = (cents: number) => Math.ceil((cents * 100) / world.rate);
    const get = async ({ url, params = {} }: FetcherRequest) => {
      const { isDown } = world;
      const { pointAmount = 0, dollarAmount = 0 } = params as Record<string, number>;
      const data =
        url === '/loyalty/user'
          ? { availablePoints: world.balance, currentTierName: 'Blue', nextTierName: null }
          : { pointsValue: worthOf(pointAmount) / 100, pointsAmount: priceOf(Math.round(dollarAmount * 100)) };
      await wait(upTo(3));
      if (isDown) throw { code: 'ERR_NETWORK' };
      return { data };
    };
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
    const readAgain = async () => {
      store.dispatch(refreshPointsRates());
      await store.dispatch(loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, { forceRefetch: true }));
    };

    const checkout = { chosen: NO_POINTS as PointsSelection, payableCents: asCents(2000) };
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
    const open = () => renderHook(() => useFittingPoints({ useCase: 'STOREFRONT', ...checkout }), { wrapper });
    let page = open();
    const change = async (make: () => unknown) => {
      await act(async () => {
        await make();
        page.rerender();
      });
      const { applied } = page.result.current;
      expect(applied.points).toBeLessThanOrEqual(checkout.chosen.points);
      expect(applied.valueCents).toBeLessThanOrEqual(checkout.payableCents);
    };
    const moves: (() => unknown)[] = [
      () => {
        const points = upTo(4) === 0 ? 0 : upTo(world.balance);
        checkout.chosen = { points: asPoints(points), valueCents: asCents(worthOf(points)) };
      },
      () => (checkout.payableCents = asCents(upTo(3) === 0 ? 0 : upTo(4000))),
      () => (checkout.payableCents = asCents(upTo(4000))),
      () => {
        world.balance = upTo(6000);
        return readAgain();
      },
      () => {
        world.rate = upTo(1) === 0 ? 55 : 100;
        return readAgain();
      },
      () => (world.isDown = upTo(1) === 0),
      () => {
        page.unmount();
        page = open();
      },
    ];

    for (let turn = 0; turn < 40; turn += 1) {
      await change(moves[upTo(moves.length - 1)] ?? (() => {}));
      if (upTo(2) > 0) continue;
      world.isDown = false;
      await change(readAgain);
      await act(() => wait(15));
      const points = Math.min(checkout.chosen.points, world.balance, priceOf(checkout.payableCents));
      const valueCents = Math.min(worthOf(points), checkout.payableCents);
      expect(page.result.current).toMatchObject({ isSettling: false, applied: { points, valueCents } });
    }
  },
);
