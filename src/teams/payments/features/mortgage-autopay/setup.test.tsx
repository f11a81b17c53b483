import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import type { MortgageAutopay } from '@core/features/mortgage/types';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { timeService } from '@core/services/time/time-service';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { createPaymentStore } from '../../parts/test-support';
import { refreshLoan } from '../mortgage/submissions';
import { MortgageAutopaySetupContent } from './parts/MortgageAutopaySetupContent';
import MortgageAutopaySetup from './screens/MortgageAutopaySetup';
// Reads the wallet again after a refusal.
import '@app/teams/platform/features/submission/SubmissionSheet';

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
const withNext = (nextPaymentDate: string) => ({
  isAllowed: true,
  autopaymentConfig: { ...config, nextPaymentDate },
});
const AUTOPAY_PATH = '/mortgage/loans/loan/autopay';

/** Changes an autopay that next runs on April 5, or another one. */
async function openSetup(
  now: string,
  chargeType = 'FIXED_AMOUNT',
  payments: { paymentDate: string }[] = [],
  autopay: MortgageAutopay = { isAllowed: true, autopaymentConfig: config },
) {
  jest.useFakeTimers({ now: new Date(now), doNotFake: ['queueMicrotask', 'nextTick'] });
  const home = { uuid: 'home', inNetwork: false, isMortgage: true, loanUuid: 'loan' };
  const answers: Record<string, object> = {
    '/resident/unit': home,
    [AUTOPAY_PATH]: autopay,
    '/mortgage/fee-schedule': { feeSchedule: [{ paymentMethod: 'ACH', chargeType, feeValue: 0 }] },
    '/payment/scheduled': { payments: [{ id: 'rent', title: 'Rent autopay', unitUuid: 'former' }] },
  };
  let bankAccounts = [bank];
  async function get({ url, params }: FetcherRequest) {
    if (url === '/wallet') return { data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } };
    return { data: answers[url] ?? { payments: payments.filter((one) => one.paymentDate < String(params?.endDate)) } };
  }
  const save = jest.fn(async () => {
    bankAccounts = [];
    throw { isAxiosError: true, response: { status: 404, data: { error: { code: 'PAYMENT_METHOD_NOT_FOUND' } } } };
  });
  const store = createAppStore({
    fetcher: { get, put: save, post: save },
    handleError: () => {},
  } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, '1'));
  const formOf = (current: MortgageAutopay) => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>
            <MortgageAutopaySetupContent title="Autopay" loan={loan} autopay={current} onProgress={() => {}} />
          </WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
  const { rerender } = render(formOf(autopay));
  await act(async () => void jest.advanceTimersByTime(1000));
  fireEvent.click(screen.getByRole('checkbox', { name: /^I authorize/ }));
  return { answers, save, update: (current: MortgageAutopay) => rerender(formOf(current)) };
}

afterEach(() => jest.useRealTimers());

test('a fee of an unknown kind turns the button off, and doesn’t read as a refusal', async () => {
  await openSetup('2027-03-10T15:00:00Z', 'NEW_KIND');
  expect(screen.getByText('Update the app to pay with this method, or choose another one.')).toBeTruthy();
  expect(screen.queryByText('We couldn’t update autopay')).toBeNull();
});

test('whoever has bought a home finds the autopay of their former one', async () => {
  await openSetup('2027-03-10T15:00:00Z');
  expect(screen.getByRole('button', { name: 'See all' })).toBeTruthy();
});

test('autopay can’t start on a day that has begun in New York while the form was open', async () => {
  await openSetup('2027-04-05T03:00:00Z');
  expect(screen.getByText('Mon, April 5, 2027')).toBeTruthy();
  jest.setSystemTime(new Date('2027-04-05T05:00:00Z'));
  fireEvent.click(screen.getByRole('checkbox', { name: /^I authorize/ }));
  expect(screen.getByText('Choose a payment date')).toBeTruthy();
});

test('the day’s row says whether the calendar below it is open', async () => {
  await openSetup('2027-03-10T15:00:00Z');
  const row = screen.getByRole('button', { name: /^Mon, April 5, 2027/, expanded: false });
  fireEvent.click(row);
  expect(row.getAttribute('aria-expanded')).toBe('true');
});

test.each([
  ['a month later than chosen', '2027-04-05'],
  ['when chosen, a month after that one,', '2027-05-05'],
])('autopay starts %s if the next payment is scheduled, however far ahead', async (_, chosen) => {
  const payment = { id: 'own', status: 'scheduled', paymentDate: '2027-04-12', total: { amount: 2100 } };
  const own = { ...payment, isZelk: true, paymentSource: 'ONE_TIME', paymentMode: 'contractual' };
  await openSetup('2027-03-10T15:00:00Z', 'FIXED_AMOUNT', [own], withNext(chosen));
  expect(screen.getByText(/The first autopay will be drafted on 05\/05\/2027/)).toBeTruthy();
});

test.each([
  ['2027-04-30', 'Make that one yourself to avoid a late fee.'],
  ['2027-05-01', 'Make that one yourself.'],
])('on %s, whoever turns on autopay too late for a month is told: %s', async (day, advice) => {
  await openSetup(`${day}T15:00:00Z`, 'FIXED_AMOUNT', [], withNext('2027-05-05'));
  expect(screen.getByText(`Autopay starts too late for your April 1 payment. ${advice}`)).toBeTruthy();
});

test.each([
  ['unpaid', [], true],
  ['scheduled with the servicer', [{ isZelk: false, paymentSource: 'ONE_TIME' }], false],
  ['left to the autopay that is being changed', [{ isZelk: true, paymentSource: 'AUTO_PAY' }], true],
])('whether autopay starts too late for a month that is %s', async (_, payments, isTooLate) => {
  const monthly = { id: 'own', status: 'scheduled', paymentDate: '2027-04-12', total: { amount: 2100 } };
  const scheduled = payments.map((payment) => ({ ...monthly, ...payment, paymentMode: 'contractual' }));
  await openSetup('2027-03-10T15:00:00Z', 'FIXED_AMOUNT', scheduled, withNext('2027-05-05'));
  expect(screen.queryByText(/^Autopay starts too late for your April 1 payment/) !== null).toBe(isTooLate);
});

test('an account that the service no longer knows is gone from the form after the refusal', async () => {
  jest.spyOn(console, 'error').mockReturnValue();
  await openSetup('2027-03-10T15:00:00Z');
  fireEvent.click(screen.getByRole('button', { name: 'Update your autopay' }));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(screen.getByText('Choose how to pay')).toBeTruthy();
});

test.each([
  ['changed', { ...config, additionalPrincipal: 300 }],
  ['turned off', undefined],
])('autopay that another device or a co-borrower has %s stays so', async (_, autopaymentConfig) => {
  const { answers, save } = await openSetup('2027-03-10T15:00:00Z');
  answers[AUTOPAY_PATH] = { isAllowed: true, autopaymentConfig };
  fireEvent.click(screen.getByRole('button', { name: 'Update your autopay' }));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(save).not.toHaveBeenCalled();
});

test('autopay that another device or a co-borrower has set up meanwhile isn’t replaced', async () => {
  const { answers, save } = await openSetup('2027-03-10T15:00:00Z', 'FIXED_AMOUNT', [], { isAllowed: true });
  fireEvent.click(screen.getByText('Monday, April 12, 2027'));
  answers[AUTOPAY_PATH] = { isAllowed: true, autopaymentConfig: config };
  fireEvent.click(screen.getByRole('button', { name: 'Enroll in autopay' }));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(save).not.toHaveBeenCalled();
});

test('a form that has learned that autopay is off turns it on again, as its button says', async () => {
  const { answers, save, update } = await openSetup('2027-03-10T15:00:00Z');
  answers[AUTOPAY_PATH] = { isAllowed: true };
  update({ isAllowed: true });
  fireEvent.click(screen.getByRole('button', { name: 'Enroll in autopay' }));
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(save).toHaveBeenCalled();
});

/** The form over the tabs. */
function openScreen(autopay: MortgageAutopay) {
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const home = { uuid: 'home', inNetwork: false, isMortgage: true, loanUuid: 'loan' };
  const answers: Record<string, unknown> = {
    '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [] },
    '/resident/unit': home,
    '/mortgage/loans/loan/amount-due': balance,
    '/mortgage/fee-schedule': { feeSchedule: [{ paymentMethod: 'ACH', chargeType: 'FIXED_AMOUNT', feeValue: 0 }] },
    '/mortgage/loans/loan/payments': { payments: [] },
    [AUTOPAY_PATH]: autopay,
  };
  const store = createPaymentStore({ home, answers, post: async () => ({ data: {} }) });
  const routes = [{ name: 'HomeTabs' }, { name: 'Setup' }];
  renderScreen(store, { HomeTabs: null, Setup: MortgageAutopaySetup }, { routes, wrapper: WalletProvider });
  return answers;
}

const findField = () => screen.findByLabelText<HTMLInputElement>('Additional principal');

async function lookBack() {
  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.dispatch(StackActions.push('Setup')));
}

test('an autopay that a co-borrower turns off while its form is open leaves its extra principal to no other', async () => {
  const answers = openScreen({ isAllowed: true, autopaymentConfig: { ...config, additionalPrincipal: 60 } });
  expect((await findField()).value).toBe('$60.00');
  answers[AUTOPAY_PATH] = { isAllowed: true };
  await act(async () => refreshLoan());
  await screen.findByRole('button', { name: 'Enroll in autopay' });
  await lookBack();
  expect((await findField()).value).toBe('');
});

test('a new autopay keeps its day and extra principal while the member looks at their balance, until it is on', async () => {
  openScreen({ isAllowed: true });
  fireEvent.click(await screen.findByText('Monday, April 12, 2027'));
  fireEvent.change(await findField(), { target: { value: '60' } });
  await lookBack();
  expect((await findField()).value).toBe('$60.00');
  screen.getByText('Mon, April 12, 2027');

  fireEvent.click(screen.getByRole('checkbox', { name: /^I authorize/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Enroll in autopay' }));
  await screen.findByTestId('checkout-loader');
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  await lookBack();
  expect((await findField()).value).toBe('');
});
