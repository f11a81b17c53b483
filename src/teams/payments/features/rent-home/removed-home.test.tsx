import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { createAppStore } from '@core/features/store/create-store';
import { getStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { DAY_MS } from '@core/services/time/durations';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import PaymentHistoryScreen from '../payment-history/screens/PaymentHistoryScreen';
import { PayRentTab } from './parts/PayRentTab';
import { RentPages } from './parts/RentPages';

const RENT = {
  id: 'rent',
  status: 'Processing',
  description: 'January rent',
  amountCents: 2140_00,
  paymentFlowType: 'IN_NETWORK_ACH',
};

/** The Rent tab of a member for whom the service holds no home. */
function showWithoutHome(payments: object[], answers: Record<string, unknown> = {}) {
  const get = async ({ url }: { url: string }) => {
    if (url === '/resident/unit') return { status: 204 };
    return { data: url.startsWith('/payment/history') ? { payments } : (answers[url] ?? {}) };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const screens = { RentHome: PayRentTab, PaymentHistory: PaymentHistoryScreen, Elsewhere: null };
  renderScreen(store, screens, { wrapper: WalletProvider });
  return screen.findByText('No home yet');
}

test('a member who removed a home still finds the payment that is on its way for it, but no ledger', async () => {
  await showWithoutHome([RENT]);
  await screen.findByText('January rent');
  fireEvent.click(screen.getByText('See all'));
  await screen.findByText('Latest payment');
  expect(screen.queryByText('Resident ledger')).toBeNull();
});

test('the payment for a removed home leaves the Rent tab when it has arrived', async () => {
  const payments = [RENT];
  await showWithoutHome(payments);
  await screen.findByText('January rent');
  payments.pop();
  act(() => navigationRef.navigate('Elsewhere' as never));
  act(() => navigationRef.goBack());
  await screen.findByText('No home yet');
  await waitFor(() => expect(screen.queryByText('January rent')).toBeNull());
});

test('a member who removed a home isn’t told that they have never paid, nor asked for a home that they have just chosen', async () => {
  await showWithoutHome([]);
  act(() => navigationRef.navigate('PaymentHistory' as never));
  await screen.findByText('Choose your home first');
  expect(screen.queryByText('No payments yet')).toBeNull();
  act(() => void getStore().dispatch(getCurrentUnitAndDetails()));
  expect(screen.queryByText('Choose your home first')).toBeNull();
  expect(screen.queryByText('No payments yet')).toBeNull();
});

test('a member who removed a home still reads that its payment may be going through', async () => {
  const now = Date.now();
  const name = 'rent-payment:removed';
  saveAttempt({ name, idempotencyKey: name, contentHash: 'h', openedAt: now, lastSentAt: now });
  await showWithoutHome([]);
  expect(screen.queryByText('Your payment may still be going through')).not.toBeNull();
  expect(screen.queryByText('Payments')).toBeNull();
});

test('a member who removed a home still finds Credit Boost for its lease, and what its property awarded', async () => {
  const lease = { id: 'lease', enrollmentStatus: 'ACTIVE', streetAddress: '48 Alder Court' };
  await showWithoutHome([], {
    '/rent-credit-reporting/enrollments': { isEnrolled: true, records: [lease] },
    '/residential/escrow/accounts': { accounts: [] },
    '/residential/escrow/award-options': [{ id: 'award', campaignType: 'REFERRAL', bundles: [] }],
  });
  await screen.findByText('Credit Boost');
  await screen.findByText('1 ready to claim');
});

test.each([
  ['is none', true, async () => ({ status: 204 })],
  ['can’t be loaded', false, () => Promise.reject({ isAxiosError: true, request: {} })],
])('where the home %s, My Home is there for the next lease: %s', async (_, isOffered, loadHome) => {
  const lease = { leaseId: 'next', leaseStartDate: '2087-01-01' };
  const get = async ({ url }: { url: string }) => {
    if (url === '/resident/unit') return loadHome();
    return { data: url.endsWith('/lease-management/offers') ? { leases: [lease] } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  await store.dispatch(getCurrentUnitAndDetails());
  renderScreen(store, { RentHome: <RentPages>{null}</RentPages> }, { wrapper: WalletProvider });
  await screen.findByText('Buy a home');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByText('My Home') !== null).toBe(isOffered);
});

test('a member who comes back to My Home after days finds the home that they have chosen elsewhere since', async () => {
  const home = { uuid: 'former', inNetwork: false };
  const get = async ({ url }: { url: string }) => ({ data: url === '/resident/unit' ? { ...home } : {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  await store.dispatch(getCurrentUnitAndDetails());
  const params = { deepLinkTabId: TabIds.MY_HOME };
  renderScreen(store, { RentHome: <RentPages>{null}</RentPages> }, { params, wrapper: WalletProvider });
  await screen.findByText('My Home');
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(selectUnitUuid(store.getState())).toBe('former');

  home.uuid = 'chosen on the web';
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + DAY_MS);
  await leaveAndReturn();
  await waitFor(() => expect(selectUnitUuid(store.getState())).toBe('chosen on the web'));
  jest.restoreAllMocks();
});
