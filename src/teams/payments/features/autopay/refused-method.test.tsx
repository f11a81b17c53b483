import { setAuthTokens } from '@core/features/auth/state';
import { loadAutopay } from '@core/features/autopay/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { act, render, screen } from '@testing-library/react';
import { createPaymentStore, providersFor, showPayment } from '../../parts/test-support';
import { AutopaySettingRow } from '../payment-block/setting-rows';
import AutopaySettings from './screens/AutopaySettings';

test('autopay doesn’t read as on while the property refuses the account that it draws on', async () => {
  const bankAccounts = [{ id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' }];
  const ledger = { total: 900, acceptablePaymentMethods: ['CHECK'] };
  const answers = {
    '/wallet': { bankAccounts, creditCards: [], preFetchedCreditCards: [] },
    '/payment/tenant-ledger': ledger,
    '/payment/autopay': { status: 'ACTIVE', autopaymentMethod: 'BANK_ACCOUNT', bankAccountId: '1' },
  };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: true }, answers });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  await store.dispatch(tenantLedgerGet());
  await store.dispatch(loadAutopay());
  render(<AutopaySettingRow />, { wrapper: providersFor(store) });
  await screen.findByText('Needs a payment method');
  ledger.acceptablePaymentMethods = ['ACH', 'CHECK'];
  await act(() => store.dispatch(tenantLedgerGet()));
  screen.getByText('On');
});

test('autopay from a bank that needs the member to sign in again says so on the Rent tab and on its own page', async () => {
  const account = { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
  const bankAccounts = [{ ...account, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' }];
  const answers = {
    '/wallet': { bankAccounts, creditCards: [], preFetchedCreditCards: [] },
    '/payment/autopay': { status: 'ACTIVE', autopaymentMethod: 'BANK_ACCOUNT', bankAccountId: '1' },
  };
  showPayment(createPaymentStore({ home: { uuid: 'home', inNetwork: true }, answers }), () => (
    <>
      <AutopaySettingRow />
      <AutopaySettings />
    </>
  ));
  await screen.findByRole('button', { name: /^Autopay\s*Relink required/ });
  await screen.findByRole('button', { name: /^Relink required for Checking/ });
});
