import { TextDecoder } from 'node:util';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { DepositVerificationSheet } from './DepositVerificationSheet';

Object.assign(globalThis, { TextDecoder });

const status = 'PENDING_MICRODEPOSIT_ACH';
const wallet = {
  creditCards: [],
  bankAccounts: [
    { id: 1, name: 'Checking', achAccount: '4321', verificationStatus: status },
    { id: 2, name: 'Savings', achAccount: '7788', verificationStatus: status },
  ],
  preFetchedCreditCards: [],
};

test('an account that ran out of attempts takes no other, and doesn’t block the next account', async () => {
  const post = jest.fn(async () => ({ data: { verificationStatus: status, errorCode: 'TOO_MANY_ATTEMPTS' } }));
  const fetcher = {
    get: async () => ({ data: wallet }),
    post,
  };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const sheet = createRef<SheetHandle>();
  const sheetFor = (accountId: string) => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <DepositVerificationSheet ref={sheet} accountId={accountId} status={status} verificationReady />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
  const amount = () => screen.getByLabelText<HTMLInputElement>('First deposit, in cents, with two digits');
  const isOff = () => screen.getByRole('button', { name: 'Verify' }).getAttribute('aria-disabled') === 'true';

  const { rerender } = render(sheetFor('1'));
  await act(async () => sheet.current?.open());
  await screen.findByText(/ending in 4321/);
  fireEvent.change(amount(), { target: { value: '12' } });
  fireEvent.change(screen.getByLabelText('Second deposit, in cents, with two digits'), { target: { value: '34' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Verify' })));
  await screen.findByText(/^You’ve tried too many times/);
  expect(isOff()).toBe(true);
  const second = screen.getByLabelText('Second deposit, in cents, with two digits');
  await act(async () => fireEvent.keyDown(second, { key: 'Enter' }));
  expect(post).toHaveBeenCalledTimes(1);

  rerender(sheetFor('2'));
  await screen.findByText(/ending in 7788/);
  expect([amount().value, isOff()]).toEqual(['', false]);

  // What is missing is asked for until it is there.
  fireEvent.click(screen.getByRole('button', { name: 'Verify' }));
  await screen.findByText('Enter both amounts.');
  fireEvent.change(amount(), { target: { value: '12' } });
  expect(screen.getByText('Enter both amounts.')).toBeTruthy();
  fireEvent.change(screen.getByLabelText('Second deposit, in cents, with two digits'), { target: { value: '34' } });
  expect(screen.queryByText('Enter both amounts.')).toBeNull();
});
