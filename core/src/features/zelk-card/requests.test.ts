/*
 * Runs the card service's endpoints in a real store with a fake fetcher, so caching, tags and
 * response schemas work together as they do in the app. The tests change what the fetcher answers,
 * or withhold its answer, and then look at the cached data or the number of requests. Each test
 * builds its own store, so no cache carries over.
 */
import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { renderHook, waitFor } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { zelkCardServicingApi } from './requests';
import { useCardAccount } from './use-card';

function setUp() {
  const money = { amount: 0 };
  const account = {
    currentBalance: { amount: 100 },
    creditLimit: money,
    availableCredit: money,
    statementBalance: money,
    remainingStatementBalance: money,
    minimumPaymentDue: money,
  };
  // Copies the account and its balance for each response, so that changing `account` later reaches
  // the store through a new request and not through a shared object.
  const get = jest.fn(async () => ({ data: { ...account, currentBalance: { ...account.currentBalance } } }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  return { account, get, store };
}

test('a purchase elsewhere in the app shows in the card’s balance while the card page stays open', async () => {
  const { account, store } = setUp();
  const { getCardAccount } = zelkCardServicingApi.endpoints;
  // The subscription stands for the open page. Invalidating a tag refetches queries that have a
  // subscriber; without one, the entry would just be dropped from the cache.
  const page = store.dispatch(getCardAccount.initiate({ cardId: '7' }));
  await page;

  account.currentBalance.amount = 130;
  // These tags come from the checkout feature and reach `getCardAccount` only through a tag that
  // both share, `PURCHASE_TAG`.
  store.dispatch(zelkCardServicingApi.util.invalidateTags(REWARD_BALANCE_TAGS));
  const shown = () => getCardAccount.select({ cardId: '7' })(store.getState()).data?.currentBalance.amount;
  await waitFor(() => expect(shown()).toBe(130));
  page.unsubscribe();
});

test('a step of the set-up counts as done before the list of steps has been read again', async () => {
  const get = jest.fn(async (): Promise<unknown> => ({ data: [{ actionType: 'KNOT_LINK_CARD' }] }));
  const post = async () => ({ data: undefined });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const { getUserActions, completeUserAction } = zelkCardServicingApi.endpoints;
  const page = store.dispatch(getUserActions.initiate({ cardId: '7' }));
  await page;

  // The mutation also invalidates `userActions`. A refetch that never settles ensures that
  // SETUP_PIN can come from the cache edit alone.
  get.mockReturnValue(new Promise(() => {}));
  await store.dispatch(completeUserAction.initiate({ cardId: '7', actionType: 'SETUP_PIN' }));
  const done = getUserActions.select({ cardId: '7' })(store.getState()).data;
  expect(done?.map(({ actionType }) => actionType)).toEqual(['KNOT_LINK_CARD', 'SETUP_PIN']);
  page.unsubscribe();
});

// Without a due date the account counts as new, and a missing minimum becomes 0. With one, the
// same gap fails the schema, so there is no data at all instead of a bill that wrongly reads $0.
test.each([
  [undefined, 0],
  ['2027-01-25', undefined],
])('with the due date %s, a minimum payment that the service leaves out is %s', async (paymentDueDate, amount) => {
  const get = async () => ({ data: { currentBalance: { amount: 20 }, minimumPaymentDue: null, paymentDueDate } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { data } = await store.dispatch(zelkCardServicingApi.endpoints.getCardAccount.initiate({ cardId: '7' }));
  expect(data?.minimumPaymentDue.amount).toBe(amount);
});

test('the parts of a screen share one request for the account, and a later screen reads it again', async () => {
  const { get, store } = setUp();
  const wrapper = ({ children }: { children: ReactNode }) => createElement(Provider, { store, children });
  // Each call mounts the hook anew, as another part of a screen would, and waits until nothing is
  // being fetched, so that the request count is settled when it is checked.
  const open = async () => {
    const { result } = renderHook(() => useCardAccount('7'), { wrapper });
    await waitFor(() => expect(result.current.isFetching).toBe(false));
  };
  await open();
  await open();
  expect(get).toHaveBeenCalledTimes(1);

  // Moves the clock ten seconds on, so that the cached account is too old for the next mount.
  // `advanceTimers` keeps the fake clock running, as `waitFor` would otherwise wait on timers that
  // stand still.
  jest.useFakeTimers({ advanceTimers: true, now: Date.now() + 10_000 });
  await open();
  expect(get).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

test('a product without a list of designs has none, and a design whose price can’t be read isn’t offered', async () => {
  // An `orderCost` without an amount fails `moneySchema`, and the list drops that design but keeps
  // its neighbour, whose "49.00" becomes 49.
  const designs = [{ cardDesign: 'MIRROR', orderCost: {} }, { orderCost: { amount: '49.00' } }];
  const get = async () => ({ data: { products: [{ cardProduct: 'TOLVO', designs }, { cardProduct: 'SAPREL' }] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { data } = await store.dispatch(zelkCardServicingApi.endpoints.getCardProducts.initiate());
  expect(data?.products.map((product) => product.designs)).toEqual([[{ orderCost: { amount: 49 } }], []]);
});
