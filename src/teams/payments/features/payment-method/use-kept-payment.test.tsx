import { setAuthTokens } from '@core/features/auth/state';
import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { resetPaymentForm } from '@core/features/pay-rent/state';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMethod, setSelectedBnplProvider } from '@core/features/payment-checkout/choices';
import {
  selectPaymentAmountInCents,
  selectPaymentMethod,
  selectPaymentZelkCashEnabled,
  selectSelectedBnplProvider,
} from '@core/features/payment-checkout/selectors';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { forgetFormerHome } from '@core/features/residence/forget-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet, WalletProvider } from '@core/features/wallet/WalletProvider';
import { asCents, ZERO_CENTS } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { act, render, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { withHousingCheckout } from '../housing-checkout/engine/with-housing-checkout';
import { useIsRentZelkCashAwaited } from '../housing-checkout/use-rent-zelk-cash';
import { useInitializeCheckoutV2PaymentForm } from '../payment-amount/use-initialize-payment-form';
import { useKeptPayment, useNewPayment } from './use-kept-payment';

let mockIsInFront = true;
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => mockIsInFront,
}));

test.each([
  ['the same home', 'one', 500_00],
  ['another home', 'two', 0],
])('a checkout over which another payment was begun, back at %s', (_, unitUuid, expected) => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const arrive = (uuid: string) =>
    store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid } as never, uuid, undefined));
  arrive('one');
  store.dispatch(setPaymentAmountInCents(asCents(500_00)));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { rerender } = renderHook(useKeptPayment, { wrapper });

  mockIsInFront = false;
  rerender();
  act(() => {
    store.dispatch(resetPaymentForm());
    store.dispatch(setPaymentAmountInCents(asCents(100_00)));
    if (unitUuid !== 'one') forgetFormerHome(store);
    arrive(unitUuid);
  });
  mockIsInFront = true;
  rerender();
  expect(selectPaymentAmountInCents(store.getState())).toBe(expected);
});

test('a payment begun over another starts with the only method that it can take', async () => {
  const bank = { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
  const get = async ({ url }: FetcherRequest) => ({
    data:
      url === '/wallet'
        ? { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] }
        : { total: 900, acceptablePaymentMethods: ['ACH'] },
  });
  const store = createAppStore({ fetcher: { get, post: get }, handleError: () => {} } as unknown as ThunkExtra);
  await store.dispatch(tenantLedgerGet());
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => ({ ...useWallet('rent'), ...usePaymentRTKQ() }), { wrapper });
  await waitFor(() => {
    expect(result.current.loadingWallet || result.current.loadingPaymentHistory).toBe(false);
  });
  act(() => store.dispatch(setPaymentMethod({ id: 9, name: 'Venmo' } as WalletAccount)));
  renderHook(useInitializeCheckoutV2PaymentForm, { wrapper });
  expect(selectPaymentMethod(store.getState())?.id).toBe(1);

  // Who splits the payment stays chosen, although the balance is read again.
  act(() => store.dispatch(setSelectedBnplProvider('livble')));
  await act(async () => void (await store.dispatch(tenantLedgerGet())));
  expect(selectSelectedBnplProvider(store.getState())).toBe('livble');
});

let cashRow: ReturnType<typeof useCashRow>;

function useCashRow() {
  useIsRentZelkCashAwaited();
  return { ...useZelkCheckoutContext().zelkCash, ...useZelkCheckoutActions() };
}

const Review = withHousingCheckout(() => {
  cashRow = useCashRow();
  return null;
});

function Checkout() {
  useKeptPayment();
  return <Review />;
}

test.each([
  [true, false],
  [false, true],
])('a payment keeps Zelk Cash on (%s) while another begun over it has its own (%s)', async (isOwnOn, isOtherOn) => {
  const bank = { id: 31, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
  const card = { id: 21, uuid: 'c21', brand: 'MASTERCARD', cardNumber: 't', cardNumberLastFour: '0087' };
  const zelkCard = { ...card, alias: 'Zelk Card', issuer: 'cardless', isZelkCard: true };
  const get = async ({ url }: FetcherRequest) => ({
    data:
      url === '/wallet'
        ? { creditCards: [zelkCard], bankAccounts: [bank], preFetchedCreditCards: [] }
        : { zelkCashBalanceCents: 5000, eligibleToUseAmountCents: 5000 },
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'a', accessToken: 'b' }));
  await store.dispatch(walletApi.endpoints.getWallet.initiate());
  const payWith = (method: object) => {
    store.dispatch(setPaymentAmountInCents(asCents(1000_00)));
    store.dispatch(setPaymentMethod(method as WalletAccount));
  };
  payWith(zelkCard);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const checkouts = (hasOther = false) => (
    <>
      <Checkout />
      {hasOther && <Review />}
    </>
  );
  const { rerender } = render(checkouts(), { wrapper });
  const cash = () => [cashRow.isEnabled, selectPaymentZelkCashEnabled(store.getState())];
  await waitFor(() => expect(cash()).toEqual([true, true]));
  if (!isOwnOn) act(() => cashRow.setZelkCash({ isEnabled: false, amount: ZERO_CENTS }));

  mockIsInFront = false;
  rerender(checkouts());
  renderHook(useNewPayment, { wrapper });
  act(() => payWith(isOtherOn ? zelkCard : bank));
  rerender(checkouts(true));
  await waitFor(() => expect(cash()).toEqual([isOtherOn, isOtherOn]));
  mockIsInFront = true;
  rerender(checkouts());
  expect(cash()).toEqual([isOwnOn, isOwnOn]);
});
