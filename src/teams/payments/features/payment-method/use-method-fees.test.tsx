import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletAccount } from '@core/features/wallet/types';
import { asCents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useMethodFees } from './use-method-fees';

const card = { id: 1, uuid: 'card', brand: 'VISA', issuer: 'thirdparty', thirdPartyCardType: 'CREDIT_CARD' };

test('while Flex is to pay the whole balance, a card’s fee is that of the member’s own amount', async () => {
  const get = async ({ params = {} }: FetcherRequest) => {
    const netFeeAmount = Number((params as { chargeAmount?: number }).chargeAmount) * 0.03;
    const rule = { paymentMethod: 'THIRD_PARTY_CREDIT_CARD', chargeType: 'PERCENTAGE', feeValue: 3 };
    return { data: { feeSchedule: [rule], walletFeeSchedule: [{ ...rule, cardId: 1, netFeeAmount }] } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2000 }, 'ledger', undefined));
  store.dispatch(setPaymentAmountInCents(asCents(500_00)));
  store.dispatch(setSelectedBnplProvider('flex'));
  expect(selectPaymentAmountInCents(store.getState())).toBe(2000_00);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useMethodFees, { wrapper });
  await waitFor(() => expect(result.current(card as WalletAccount)).toBe('$15.00 fee'));
});
