import { setAuthTokens } from '@core/features/auth/state';
import { act, screen } from '@testing-library/react';
import RentBenefitsBlock from '../../parts/RentBenefitsBlock';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import OONPaymentBlock from '../bill-pay/parts/OONPaymentBlock';
import { RentPages } from './parts/RentPages';

// Only browsers have it.
globalThis.requestIdleCallback ??= () => 0;
globalThis.cancelIdleCallback ??= () => {};

test('a home whose lender is outside the network has a page for its mortgage, not for rent', async () => {
  const store = createPaymentStore({
    home: { uuid: 'cabin', inNetwork: false },
    answers: { '/unit/cabin/checkout-settings': { unitType: 'MORTGAGE', paymentMethods: ['RPPS'] } },
  });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  showPayment(store, <RentPages>{null}</RentPages>);
  expect(await screen.findByText('Mortgage')).toBeTruthy();
});

test.each([
  { kind: 'RPPS', late: '/unit/cabin/rpps-loans', above: 'Keystone' },
  { kind: 'VACCOUNT', late: '/zelk-card/cards/account/attributes', above: 'Your Zelk account' },
  { kind: 'AI', late: '/bill-pay/connection/balance', above: 'Water and trash' },
])('what stands below a way to pay comes with it, not before it: $kind', async ({ kind, late, above }) => {
  const { promise, resolve } = Promise.withResolvers<void>();
  const answers = {
    '/unit/cabin/checkout-settings': { unitType: 'MORTGAGE', paymentMethods: [kind] },
    '/payment/history/v2': { payments: [] },
    '/unit/cabin/rpps-loans': { claimedLoans: [{ id: 'loan', billerName: 'Keystone' }] },
    '/virtual-account': { accountNumber: '7', paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' },
    '/zelk-card/cards/account/attributes': { isActiveCardholder: true },
    '/bill-pay/connection': { portalUrl: 'portal.example', lastFetchedBalanceTime: '2027-01-02T12:00:00Z' },
    '/bill-pay/connection/balance': {
      balanceCents: 62_40,
      charges: [{ id: 'water', description: 'Water and trash', amountCents: 62_40 }],
    },
  };
  const store = createPaymentStore({
    home: { uuid: 'cabin', inNetwork: false },
    answers,
    delays: { [late]: promise },
  });
  showPayment(store, <OONPaymentBlock />);
  await expect(screen.findByText('Payment history', {}, { timeout: 1000 })).rejects.toThrow();
  resolve();
  await screen.findByText('Payment history');
  screen.getByText(above);
});

test.each([
  ['RENT', true],
  ['MORTGAGE', false],
])('what paying a landlord earns shows for a home of type %s: %s', async (unitType, isShown) => {
  const answers = { '/unit/cabin/checkout-settings': { unitType, paymentMethods: ['VACCOUNT'] } };
  const store = createPaymentStore({ home: { uuid: 'cabin', inNetwork: false }, answers });
  showPayment(store, <RentBenefitsBlock />);
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByText('By portal, Venmo or regular mail') !== null).toBe(isShown);
});
