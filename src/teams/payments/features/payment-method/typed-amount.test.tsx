import { setAuthTokens } from '@core/features/auth/state';
import { setFlags } from '@core/features/flags/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { setPaymentAmount } from '@core/features/payment-checkout/actions';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { asDollars } from '@core/services/format/money';
import { act, renderHook, waitFor } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import { selectHasAnyBnplProvider } from '../pay-over-time/eligibility';
import { usePaymentMethodSelection } from './use-payment-method-selection';

test.each([
  ['flex', 2140, 2140, 'bnpl-flex'],
  ['flex', 2140, 500, undefined],
  ['livble', 2140, 500, 'bnpl-livble'],
  ['livble', 2140, 2500, undefined],
  ['livble', 0, 500, undefined],
])(
  'after a payment with %s, and with $%i due, $%i stays the amount, with %s chosen',
  async (provider, total, dollars, chosen) => {
    const paymentMethodDetails = {
      moneyAccountType: 'BNPL',
      bnplPaymentDetails: { bnplProvider: provider.toUpperCase() },
    };
    const store = createPaymentStore({
      home: { id: 1, uuid: 'home', leaseId: 'lease', residentId: 'resident', inNetwork: true },
      answers: {
        '/payment/tenant-ledger': { total },
        '/payment/history/v2': { payments: [{ id: 'last', paymentMethodDetails }] },
        '/bnpl/eligibility': { providers: ['flex', 'livble'] },
      },
    });
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    store.dispatch(setFlags({ 'app.enable-flex-checkout-inn': true, 'app.enable-livble-checkout-inn': true }));
    await store.dispatch(tenantLedgerGet());
    store.dispatch(setPaymentAmount(asDollars(dollars)));

    const { result } = renderHook(usePaymentMethodSelection, { wrapper: providersFor(store) });
    await waitFor(() => expect(selectHasAnyBnplProvider(store.getState())).toBe(true));
    await act(async () => {});
    expect(result.current.items).toHaveLength(total > 0 ? 2 : 0);
    expect(result.current.selectedKey).toBe(chosen);
    expect(selectPaymentAmountInCents(store.getState())).toBe(dollars * 100);
  },
);

test('whoever goes back to change the amount finds the method that they had chosen', async () => {
  const bank = (id: number) => ({ id, name: 'Bank', achAccount: `000${id}`, verificationStatus: 'VERIFIED' });
  const last = { moneyAccountType: 'BANK_ACCOUNT', lastFour: '0001' };
  const store = createPaymentStore({
    home: { uuid: 'home', inNetwork: true },
    answers: {
      '/payment/tenant-ledger': { total: 2140, acceptablePaymentMethods: ['ACH'] },
      '/wallet': { creditCards: [], bankAccounts: [1, 2].map(bank) },
      '/payment/history/v2': { payments: [{ id: 'last', paymentMethodDetails: last }] },
    },
  });
  await store.dispatch(tenantLedgerGet());
  const choose = () => renderHook(usePaymentMethodSelection, { wrapper: providersFor(store) });
  const { result, unmount } = choose();
  await waitFor(() => expect(result.current.selectedKey).toBe('w-bank-1'));
  act(() => result.current.chooseMethod(bank(2)));
  unmount();

  store.dispatch(setPaymentAmount(asDollars(600)));
  const again = choose().result;
  await act(async () => {});
  expect(again.current.selectedKey).toBe('w-bank-2');
});
