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

test('what stands below a lender’s loan comes with it, not before it', async () => {
  const loans = Promise.withResolvers<void>();
  const answers = {
    '/unit/cabin/checkout-settings': { unitType: 'MORTGAGE', paymentMethods: ['RPPS'] },
    '/payment/history/v2': { payments: [] },
    '/unit/cabin/rpps-loans': { claimedLoans: [{ id: 'loan', billerName: 'Keystone' }] },
  };
  const store = createPaymentStore({
    home: { uuid: 'cabin', inNetwork: false },
    answers,
    delays: { '/unit/cabin/rpps-loans': loans.promise },
  });
  showPayment(store, <OONPaymentBlock />);
  await expect(screen.findByText('Payment history', {}, { timeout: 1000 })).rejects.toThrow();
  loans.resolve();
  await screen.findByText('Payment history');
  screen.getByText('Keystone');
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
