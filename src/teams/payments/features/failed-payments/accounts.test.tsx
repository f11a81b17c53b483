import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { useWallet, WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import PaymentInformationScreen from '../payment-history/screens/PaymentInformationScreen';
import CancelPaymentConfirmationScreen from './screens/CancelPaymentConfirmationScreen';
import RetryPaymentConfirmationScreen from './screens/RetryPaymentConfirmationScreen';

Object.assign(globalThis, { TextDecoder });

const DECLINED = { id: 'dues', amountCents: 200_00, rawPaymentStatus: 'vaccount2_payment_pending_retry' };
const bank = (id: number) => ({ id, name: `Bank ${id}`, achAccount: '4321', verificationStatus: 'VERIFIED' });

/** Stands for the app's return from the screen on which an account is added. */
const Reload = () => <button type="button" onClick={useWallet().refetchZelkWallet} aria-label="reload" />;

test('the account that a member adds for a retry is the one that is debited, also once they have looked elsewhere', async () => {
  let wallet: object | undefined;
  const get = async ({ url }: FetcherRequest) => {
    if (url.startsWith('/payment/history')) return { data: { payments: [DECLINED] } };
    if (!wallet) throw { status: 422, code: 'DOWN' };
    return { data: wallet };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const content = (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <Reload />
            <RetryPaymentConfirmationScreen route={{ params: { paymentId: 'dues' } } as never} />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
  const { unmount } = render(content);
  await screen.findByText('We couldn’t load your bank accounts');
  wallet = { creditCards: [], bankAccounts: [{ ...bank(1), defaultAccount: true }] };
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByRole('radio', { name: /^Bank 1/, checked: true });

  // Another phone has changed the default: what this member was about to confirm stays.
  wallet = { creditCards: [], bankAccounts: [bank(1), { ...bank(3), defaultAccount: true }] };
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'reload' })));
  await screen.findByRole('radio', { name: /^Bank 3/, checked: false });
  screen.getByRole('radio', { name: /^Bank 1/, checked: true });

  fireEvent.click(screen.getByRole('button', { name: 'Add a bank account' }));
  wallet = { creditCards: [], bankAccounts: [bank(1), { ...bank(3), defaultAccount: true }, bank(2)] };
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'reload' })));
  await screen.findByRole('radio', { name: /^Bank 2/, checked: true });
  unmount();
  render(content);
  await screen.findByRole('radio', { name: /^Bank 2/, checked: true });
});

test.each([
  ['rent', 'all of it is reversed', 'IN_NETWORK_CARDLESS', 'The full $200.00 will be reversed.'],
  ['a check', 'it must not be deposited', 'OUT_OF_NETWORK_CARDLESS_PHYSICAL_CHECK', /tell the recipient to discard it/],
])('a member who cancels %s reads that %s', async (_, __, paymentFlowType, text) => {
  const payment = { ...DECLINED, chargedCents: 145_00, paymentFlowType };
  const get = async ({ url }: FetcherRequest) =>
    url.startsWith('/payment/history')
      ? { data: { payments: [payment] } }
      : { data: { creditCards: [], bankAccounts: [] } };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const params = { paymentId: 'dues' };
  renderScreen(store, { Cancel: CancelPaymentConfirmationScreen }, { params, wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel payment' }));
  await screen.findByText(text);
});

test('a declined payment that was canceled needs nothing more, also before the history has been read again', async () => {
  let isCanceled = false;
  const data = { payments: [{ ...DECLINED, status: 'Action Required' }], creditCards: [], bankAccounts: [] };
  const get = () => (isCanceled ? new Promise(() => {}) : Promise.resolve({ data }));
  async function post() {
    isCanceled = true;
    return { data: { id: 'dues', status: 'Reversed' } };
  }
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const screens = { HomeTabs: CancelPaymentConfirmationScreen, PaymentInformation: PaymentInformationScreen };
  renderScreen(store, screens, { params: { paymentId: 'dues' }, wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel payment' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Confirm & cancel' }));
  await screen.findByText('Payment details');
  screen.getByText('Reversed');
  expect(screen.queryByRole('button', { name: 'Resolve payment' })).toBeNull();
});
