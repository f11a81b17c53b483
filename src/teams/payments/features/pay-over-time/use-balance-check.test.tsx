import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { asCents } from '@core/services/format/money';
import { act, renderHook } from '@testing-library/react';
import { createPaymentStore, providersFor } from '../../parts/test-support';
import { useBalanceCheck } from './use-balance-check';

test.each([
  ['flex', 2140_00, 1640, 1640_00, 1640_00],
  ['flex', 700_00, 2190, 2190_00, 700_00],
  ['livble', 2140_00, 2190, 2190_00, 2190_00],
  ['livble', 700_00, 2190, 700_00, 700_00],
] as const)(
  'with %s and %i cents of $2,140 chosen, once $%i are due, %i cents are paid, or %i with another method',
  async (...given) => {
    const [provider, cents, total, withPartner, withCard] = given;
    const home = { uuid: 'home', inNetwork: true };
    const store = createPaymentStore({
      home,
      answers: { '/resident/unit': home, '/payment/tenant-ledger': { total }, '/payment/history/v2': { payments: [] } },
    });
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    store.dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, '1', undefined));
    store.dispatch(setPaymentAmountInCents(asCents(cents)));
    store.dispatch(setSelectedBnplProvider(provider));
    const amount = () => selectPaymentAmountInCents(store.getState());
    const { result } = renderHook(() => useBalanceCheck(provider, amount()), { wrapper: providersFor(store) });
    expect(await act(() => result.current.mayContinue())).toBe(withPartner === cents);
    expect(amount()).toBe(withPartner);
    act(() => void store.dispatch(setSelectedBnplProvider()));
    expect(amount()).toBe(withCard);
  },
);
