import { TextDecoder } from 'node:util';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MortgageAutopaySetupContent } from './parts/MortgageAutopaySetupContent';

Object.assign(globalThis, { TextDecoder });

const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
const balance = { id: 'due', dueDate: '2027-04-01', total: { amount: 2100 }, escrow: { amount: 600 } };
const loan = { loanId: 'loan', balance, details: { status: 'GOOD_STANDING' } };
const config = {
  id: 'autopay',
  paymentAccountId: '31',
  firstPaymentDate: '2027-04-05',
  nextPaymentDate: '2027-04-05',
  additionalPrincipal: 0,
  useZelkCash: false,
};

/** Changes an autopay that next runs on April 5. */
async function openSetup(now: string, chargeType = 'FIXED_AMOUNT') {
  jest.useFakeTimers({ now: new Date(now), doNotFake: ['queueMicrotask', 'nextTick'] });
  const answers: Record<string, object> = {
    '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] },
    '/mortgage/fee-schedule': { feeSchedule: [{ paymentMethod: 'ACH', chargeType, feeValue: 0 }] },
  };
  const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? { payments: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <MortgageAutopaySetupContent
              title="Autopay"
              loan={loan}
              autopay={{ isAllowed: true, autopaymentConfig: config }}
              onProgress={() => {}}
            />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await act(async () => void jest.advanceTimersByTime(1000));
  fireEvent.click(screen.getByRole('checkbox', { name: /^I authorize/ }));
}

afterEach(() => jest.useRealTimers());

test('a fee of an unknown kind turns the button off, and doesn’t read as a refusal', async () => {
  await openSetup('2027-03-10T15:00:00Z', 'NEW_KIND');
  expect(screen.getByText('Update the app to pay with this method, or choose another one.')).toBeTruthy();
  expect(screen.queryByText('We couldn’t update autopay')).toBeNull();
});

test('autopay can’t start on a day that has begun in New York while the form was open', async () => {
  await openSetup('2027-04-05T03:00:00Z');
  expect(screen.getByText('Mon, April 5, 2027')).toBeTruthy();
  jest.setSystemTime(new Date('2027-04-05T05:00:00Z'));
  fireEvent.click(screen.getByRole('checkbox', { name: /^I authorize/ }));
  expect(screen.getByText('Choose a payment date')).toBeTruthy();
});
