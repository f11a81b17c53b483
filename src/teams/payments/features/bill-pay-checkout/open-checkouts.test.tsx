import { usePaymentFormResetOnNavigation } from '@app/start-up/root-accessors';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { selectPaymentAmountInCents, selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { createPaymentStore } from '../../parts/test-support';
import MortgageCheckoutScreen from '../bill-pay-lender/screens/MortgageCheckoutScreen';
import MortgageEnterAmountScreen from '../bill-pay-lender/screens/MortgageEnterAmountScreen';
import AIPaymentCheckoutScreen from '../bill-pay-portal/screens/AIPaymentCheckoutScreen';

const Stack = createNativeStackNavigator();
const HOME = { uuid: 'home', inNetwork: false };
const card = {
  id: 5,
  uuid: 'c5',
  brand: 'MASTERCARD',
  issuer: 'cardless',
  cardNumber: 'tok',
  cardNumberLastFour: '5555',
  isZelkCard: true,
};
const bankAccounts = [1, 2].map((id) => ({
  id,
  name: 'Checking',
  achAccount: `${id}${id}${id}${id}`,
  verificationStatus: 'VERIFIED',
  bankAccountSource: 'PLAID',
  defaultAccount: id === 1,
}));
const ANSWERS: Record<string, object> = {
  '/resident/unit': HOME,
  '/wallet': { creditCards: [card], bankAccounts, preFetchedCreditCards: [] },
  '/unit/home/rpps-loans': {
    claimedLoans: [
      { id: 'first', billerName: 'Larch Lending' },
      { id: 'second', billerName: 'Maple Mortgage' },
    ],
  },
  '/bill-pay/connection': {
    portalUrl: 'portal.test',
    lastFetchedBalanceTime: '2027-04-01T12:00:00Z',
    isVaccountVerified: true,
  },
  '/loyalty/credits/rent': { totalValue: 0 },
  '/bill-pay/connection/balance': { balanceCents: 1000_00, accessToken: 'token' },
};

const SCREENS: Record<string, ComponentType> = {
  HomeTabs: () => null,
  Account: () => null,
  MortgageEnterAmount: MortgageEnterAmountScreen as ComponentType,
  MortgageCheckout: MortgageCheckoutScreen,
  AIPaymentCheckoutScreen,
};

const navigation = createNavigationContainerRef<Record<string, object | undefined>>();

const Navigator = () => (
  <NavigationContainer ref={navigation} onStateChange={usePaymentFormResetOnNavigation()}>
    <WalletProvider>
      <Stack.Navigator>
        {Object.entries(SCREENS).map(([name, component]) => (
          <Stack.Screen key={name} name={name} component={component} />
        ))}
      </Stack.Navigator>
    </WalletProvider>
  </NavigationContainer>
);

async function open() {
  const store = createPaymentStore({ home: HOME, answers: ANSWERS });
  await store.dispatch(walletApi.endpoints.getWallet.initiate());
  render(
    <Provider store={store}>
      <ThemeProvider>
        <Navigator />
      </ThemeProvider>
    </Provider>,
  );
  const show = (name: string, params?: object) => act(() => navigation.dispatch(StackActions.push(name, params)));
  const form = () => {
    const state = store.getState();
    return [selectPaymentAmountInCents(state), selectPaymentMethod(state)?.id];
  };
  return {
    show,
    back: (count = 1) => act(() => navigation.dispatch(StackActions.pop(count))),
    form,
    choose: (id: number) =>
      act(() => store.dispatch(setPaymentMethod(bankAccounts.find((account) => account.id === id) as WalletAccount))),
    async payLoan(loanId: string, lender: string, amount: string) {
      show('MortgageEnterAmount', { loanId });
      const page = within((await screen.findAllByTestId('lender-amount')).at(-1) as HTMLElement);
      await page.findByText(lender);
      fireEvent.change(page.getByRole('textbox'), { target: { value: amount } });
      fireEvent.click(page.getByRole('button', { name: 'Continue' }));
    },
  };
}

test('a payment stays as it is while a screen that is no part of it lies over its checkout', async () => {
  const { show, back, form, choose, payLoan } = await open();
  await payLoan('first', 'Larch Lending', '1650');
  show('Account');
  back();
  expect(form()).toEqual([1650_00, 5]);
  back(2);
  expect(form()).toEqual([0, undefined]);

  show('AIPaymentCheckoutScreen');
  await waitFor(() => expect(form()).toEqual([1000_00, 1]));
  choose(2);
  show('Account');
  back();
  expect(form()).toEqual([1000_00, 2]);
});

test('a checkout gets its own payment back from one that was begun over it', async () => {
  const { show, back, form, payLoan } = await open();
  await payLoan('first', 'Larch Lending', '1650');
  show('AIPaymentCheckoutScreen');
  await waitFor(() => expect(form()).toEqual([1000_00, 1]));
  back();
  expect(form()).toEqual([1650_00, 5]);

  await payLoan('second', 'Maple Mortgage', '300');
  expect(form()).toEqual([300_00, 5]);
  back(2);
  expect(form()).toEqual([1650_00, 5]);
  const checkout = within(screen.getByTestId('lender-checkout'));
  expect(checkout.getByText('Larch Lending')).toBeTruthy();
  expect(checkout.getAllByText('$1,650.00').length).toBeGreaterThan(0);
});

test.each([
  ['has no Zelk Cash to use', () => ({})],
  [
    'can’t read how much Zelk Cash there is',
    () => {
      throw new Error('down');
    },
  ],
])('a payment that %s leaves it on for the account numbers', async (_, get) => {
  const party = { paymentPartyId: card.id, paymentPartyType: 'ZELK_CARD' };
  ANSWERS['/virtual-account'] = { ...party, accountNumber: '7712345678', useZelkCash: true };
  Object.defineProperty(ANSWERS, '/v1/checkout/zelk-cash', { get, configurable: true });
  const { payLoan } = await open();
  await payLoan('first', 'Larch Lending', '1650');
  fireEvent.click(await screen.findByRole('button', { name: 'Pay $1,650.00' }));
  // The step after the account's. This store couldn't send a change of it.
  expect(await screen.findByText('Your card’s limit can change')).toBeTruthy();
});
