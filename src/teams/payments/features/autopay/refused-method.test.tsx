import { useMethodObstacle } from '@app/shared/home/use-method-obstacle';
import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { act, renderHook, waitFor } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';

test('autopay is held up while the property doesn’t take the account that it draws on', async () => {
  const bankAccounts = [{ id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' }];
  const ledger = { total: 900, acceptablePaymentMethods: ['CHECK'] };
  const answers = {
    '/wallet': { bankAccounts, creditCards: [], preFetchedCreditCards: [] },
    '/payment/tenant-ledger': ledger,
  };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: true }, answers });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  await store.dispatch(tenantLedgerGet());
  const autopay = { status: 'ACTIVE', autopaymentMethod: 'BANK_ACCOUNT', bankAccountId: '1' } as const;
  const { result } = renderHook(() => useMethodObstacle(autopay), { wrapper: providersFor(store) });
  await waitFor(() => expect(result.current).toBe('until you choose another payment method'));
  ledger.acceptablePaymentMethods = ['ACH', 'CHECK'];
  await act(() => store.dispatch(tenantLedgerGet()));
  expect(result.current).toBeUndefined();
});
