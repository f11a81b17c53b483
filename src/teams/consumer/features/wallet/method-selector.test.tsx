import { TextDecoder } from 'node:util';
import { PaymentMethodSelectorSheet } from '@app/shared/wallet/PaymentMethodSelectorSheet';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';

Object.assign(globalThis, { TextDecoder });

const card = (fields: object) => ({
  uuid: 'c',
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '4242',
  ...fields,
});
const wallet = {
  creditCards: [
    card({ id: 1, alias: 'Zelk Card', issuer: 'cardless', isZelkCard: true, cardNumberLastFour: '0087' }),
    card({ id: 2, alias: 'Debit', issuer: 'thirdparty', thirdPartyCardType: 'DEBIT_CARD' }),
  ],
  bankAccounts: [
    { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' },
    { id: 5, name: 'Savings', achAccount: '7788', verificationStatus: 'UNVERIFIED' },
  ],
  preFetchedCreditCards: [],
};

async function open(scopes: AcceptedPaymentMethod[], invalidMethodBehavior?: 'hide') {
  const chosen: unknown[][] = [];
  const fetcher = { get: async () => ({ data: wallet }) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const sheet = createRef<SheetHandle>();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <PaymentMethodSelectorSheet
              ref={sheet}
              scopes={scopes}
              invalidMethodBehavior={invalidMethodBehavior}
              onSelectBankAccount={(...details) => chosen.push(['bank', ...details])}
              onSelectCreditCard={(...details) => chosen.push(['card', ...details])}
            />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await act(async () => sheet.current?.open());
  await screen.findAllByRole('radio');
  return { chosen, sheet };
}

const confirm = () => fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
const choose = (name: RegExp) => fireEvent.click(screen.getByRole('radio', { name }));

test('hands on the chosen method, and none that can’t pay', async () => {
  const { chosen } = await open(['ACH', 'THIRD_PARTY_DEBIT_CARD']);
  choose(/^Savings, bank account, 7 7 8 8/);
  confirm();
  expect(chosen).toEqual([['card', 1, '0087', true]]);
});

test.each([
  [/^Checking/, ['bank', 1]],
  [/^Debit/, ['card', 2, 'tok']],
])('hands on %s', async (name, expected) => {
  const { chosen } = await open(['ACH', 'THIRD_PARTY_DEBIT_CARD']);
  choose(name);
  confirm();
  expect(chosen).toEqual([expected]);
});

test('forgets a choice that was not confirmed', async () => {
  const { chosen, sheet } = await open(['ACH', 'THIRD_PARTY_DEBIT_CARD']);
  choose(/^Debit/);
  await act(async () => sheet.current?.close());
  await waitFor(() => expect(screen.queryAllByRole('radio')).toEqual([]));
  await act(async () => sheet.current?.open());
  await screen.findAllByRole('radio');
  confirm();
  expect(chosen).toEqual([['card', 1, '0087', true]]);
});

test('a payment without bank accounts says so', async () => {
  await open(['THIRD_PARTY_DEBIT_CARD']);
  choose(/^Checking.*unavailable$/);
  expect(screen.getByText('This payment can’t be made with bank accounts.')).toBeTruthy();
});

test('hides what a payment doesn’t accept when asked to', async () => {
  await open(['THIRD_PARTY_DEBIT_CARD'], 'hide');
  expect(screen.getAllByRole('radio').map((row) => row.getAttribute('aria-label')?.split(',')[0])).toEqual([
    'Zelk Card',
    'Debit',
  ]);
});
