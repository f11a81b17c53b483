/*
 * Runs usePointsTransfer on an app store with a stubbed fetcher. The tests check when a transfer
 * is held back, how the service's answer is read, what is kept for the receipt and which queries
 * load again afterwards. `renderTransfer` sets up a transfer that goes through as it stands, and
 * the cases change at most one of its values.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { flightSearchApi } from '../flight-search/requests';
import { usePointsTransfer } from './use-points-transfer';

// Stands in for a navigator, which `renderHook` doesn't provide.
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => true, getState: () => undefined } }),
}));

/**
 * The number equals the `accountNumber` given to the hook, so the account check passes unless a
 * case changes it.
 */
const account = { isRegistered: true, memberId: '4711' };

/** The transfer of 10,000 points that a member sees as 15,000 of the partner's. */
function renderTransfer({ membership = account, transferredAmount = 15_000, answer = {} }) {
  // Answers both reads of the recheck: the memberships by their path, and on other paths the
  // amount that is compared with the expected 15,000.
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.endsWith('/memberships') ? { delta: membership } : { transferredAmount },
  }));
  const post = jest.fn().mockResolvedValue({ data: { transactionId: 't', ...answer } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const transfer = {
    lpid: 'delta',
    partnerType: 'ZELK' as const,
    transferAmount: 10_000,
    expectedAmount: 15_000,
    accountNumber: '4711',
    onError: () => {},
  };
  const { result } = renderHook(() => usePointsTransfer(transfer), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const extraDeviceInfo = { activateStatusMatch: false, deviceTokens: [], seonFingerprint: 'f' };
  const request = { token: null, extraDeviceInfo, configID: 0, activateStatusMatch: false };
  // `result.current` is read when `execute` runs, so it uses the hook's latest render.
  return { get, post, store, result, execute: () => act(() => result.current.executeTransfer(request)) };
}

test.each([
  ['is sent to the account on the screen', {}, 1],
  ['is held back once another account is linked', { membership: { ...account, memberId: '4712' } }, 0],
  ['is held back once the partner gives less for it', { transferredAmount: 10_000 }, 0],
])('a transfer %s', async (_, changed, count) => {
  // The held back cases differ from what the member saw: account 4712 instead of 4711, or 10,000
  // points instead of 15,000. Neither may reach `post`.
  const { post, execute } = renderTransfer(changed);
  await execute();
  expect(post).toHaveBeenCalledTimes(count);
});

// Only 'FAILED' counts as a refusal. An answer without a status is a success, as is 'SUBMITTED'.
test.each([
  [{}, { isSuccess: true, hasTransferError: false }],
  [{ status: 'SUBMITTED' }, { isSuccess: true, hasTransferError: false }],
  [{ status: 'FAILED' }, { isSuccess: false, hasTransferError: true }],
])('a transfer that the service names with %j alone', async (answer, expected) => {
  const { result, execute, store } = renderTransfer({ answer });
  await execute();
  expect(result.current).toMatchObject(expected);
  // Reads the cached receipt without a request. After a refusal there is no entry, so it is
  // undefined.
  const receipt = transferPartnersApi.endpoints.getTransfer.select('t')(store.getState() as never).data;
  // The service's answer has none of these fields; the hook adds them from what was agreed to.
  const agreed = { lpId: 'delta', amount: 10_000, receivedAmount: 15_000, accountNumber: '4711' };
  expect(receipt).toEqual(expected.isSuccess ? { transactionId: 't', ...agreed, ...answer } : undefined);
});

test.each([
  ['a transfer, which may have used up the bonus that they include', 'transfer'],
  ['a purchase, which may have raised the status that the bonus depends on', 'purchase'],
])('award prices and ideas are read again after %s', async (_, event) => {
  const { get, store, execute } = renderTransfer({});
  const { getAwardPricing, getAwardPricingSuggestions } = flightSearchApi.endpoints;
  const search = { isMember: true, origin: 'JFK', departureDate: '2026-03-05', cabinClass: 'economy' } as const;
  // Both queries stay subscribed, which is what makes an invalidation load them again instead of
  // just dropping them.
  await act(() => store.dispatch(getAwardPricing.initiate('member')));
  await act(() => store.dispatch(getAwardPricingSuggestions.initiate(search)));
  // Forgets the first reads, so that whatever is counted below is a second one.
  get.mockClear();
  // A purchase is played by invalidating its tags directly, as no checkout runs here.
  if (event === 'transfer') await execute();
  else act(() => void store.dispatch(zelkApiSlice.util.invalidateTags(REWARD_BALANCE_TAGS)));
  const isReadAgain = (path: string) => get.mock.calls.some(([{ url }]) => url.endsWith(path));
  await waitFor(() => expect(['/award-pricing', '/suggestions'].map(isReadAgain)).toEqual([true, true]));
});
