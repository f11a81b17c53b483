import { TextDecoder } from 'node:util';
import { setAuthTokens } from '@core/features/auth/state';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { setPaymentAmountInCents } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asCents } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { presentedToasts } from '@kit/toasts/presenter';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { withHousingCheckout } from '../housing-checkout/engine/with-housing-checkout';
import { ReviewAndPayScreen } from './screens/ReviewAndPayScreen';

Object.assign(globalThis, { TextDecoder });

const Stack = createNativeStackNavigator();
const Review = withHousingCheckout(ReviewAndPayScreen, { checkoutType: 'inn-rent' });
const bank: WalletBankAccount = {
  id: 31,
  name: 'Checking',
  achAccount: '4321',
  verificationStatus: 'VERIFIED',
  bankAccountSource: 'PLAID',
  defaultAccount: true,
};
const HOME = { uuid: 'home', inNetwork: true };
const ANSWERS: Record<string, unknown> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] },
  '/loyalty/credits/rent': { totalValue: 0 },
  '/loyalty/user': { availablePoints: 0, currentTierName: 'Blue' },
  '/payment/tenant-ledger': { total: 2140, charges: [] },
  '/payment/history/v2': { payments: [], processingPaymentRequests: [] },
  '/payment/rent/fee-schedule': { feeSchedule: [], walletFeeSchedule: [] },
  '/payment/autopay': { status: 'INACTIVE' },
};

test('a checkout that was left while it paid no longer says that it is paying', async () => {
  let answer: (value: object) => void = () => {};
  const get = async ({ url }: FetcherRequest) => ({ data: ANSWERS[url] ?? {} });
  const post = () =>
    new Promise<object>((resolve) => {
      answer = resolve;
    });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, '1'));
  store.dispatch(tenantLedgerGet.fulfilled({ total: 2140 }, '1', undefined));
  store.dispatch(setPaymentAmountInCents(asCents(2140_00)));
  store.dispatch(setPaymentMethod(bank));
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <WalletProvider>
            <Stack.Navigator>
              <Stack.Screen name="Review" component={Review} />
              <Stack.Screen name="Elsewhere">{() => null}</Stack.Screen>
            </Stack.Navigator>
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Pay $2,140.00' }));
  await screen.findByTestId('checkout-loader');
  // Nor can a screen reader reach the page meanwhile.
  expect(screen.queryAllByRole('button')).toEqual([]);
  act(() => navigation.navigate('Elsewhere'));
  await act(async () => answer({ data: { id: 'p1', status: 'Processing' } }));
  await waitFor(() => expect(presentedToasts().at(-1)).toMatchObject({ text: 'Your payment was submitted' }));
  act(() => navigation.goBack());
  expect(screen.queryByTestId('checkout-loader')).toBeNull();
});
