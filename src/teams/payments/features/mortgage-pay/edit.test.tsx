/*
 * Drives the one-time payment screen from opening to the press of its button, with a post function
 * that each test supplies and counts. `openForm` fixes the clock, builds one mutable map of
 * answers, renders the screen and waits until the button shows the loaded total. A test then
 * alters that map, as another device or the servicer would, and presses. What matters is the
 * order: the form loads first and the stored data changes afterwards, so the press meets data that
 * the screen hasn't shown.
 */
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { timeService } from '@core/services/time/time-service';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { createPaymentStore, showPayment, ZELK_CARD } from '../../parts/test-support';
import OneTimePaymentScreen from './screens/OneTimePaymentScreen';

const bank = { id: 1, accountId: 31, name: 'Checking', achAccount: '1111', verificationStatus: 'VERIFIED' };
/**
 * The total moves with the extra principal, so `withExtra(50)` stores $2,150 and `withExtra(500)`
 * stores $2,600. `paymentAccountId` is the text form of the bank's `accountId`, 31.
 */
const withExtra = (additionalPrincipal: number) => ({
  id: 'own',
  status: 'scheduled',
  method: 'BANK_ACCOUNT',
  paymentSource: 'ONE_TIME',
  paymentDate: '2027-03-20',
  paymentMode: 'contractual',
  paymentAccountId: '31',
  isZelk: true,
  total: { amount: 2100 + additionalPrincipal },
  breakdown: { additionalPrincipal },
  fees: [],
  pointsUsed: 0,
});

const CASH_PATH = '/v1/checkout/zelk-cash';

interface Form {
  params?: { editPaymentId: string };
  wallet?: object;
  delays?: Record<string, Promise<void>>;
}

/** Changes the scheduled payment, or makes a new one. */
async function openForm(save: () => Promise<unknown>, { params, wallet, delays }: Form = {}) {
  // Ten days before the scheduled March 20 and ahead of the April 1 due date. Only this getter is
  // mocked. Timers stay real, and `press` relies on that.
  jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse('2027-03-10T15:00:00Z'));
  const allowed = { allowed: true };
  const home = { uuid: 'home', inNetwork: false, isMortgage: true, loanUuid: 'loan' };
  const answers: Record<string, unknown> = {
    '/wallet': { creditCards: [], bankAccounts: [bank], preFetchedCreditCards: [], ...wallet },
    [CASH_PATH]: { zelkCashBalanceCents: 80_00, eligibleToUseAmountCents: 63_00 },
    '/resident/unit': home,
    '/mortgage/loans/loan/amount-due': { id: 'due', dueDate: '2027-04-01', total: { amount: 2100 } },
    '/mortgage/fee-schedule': { feeSchedule: [{ paymentMethod: 'ACH', chargeType: 'FIXED_AMOUNT', feeValue: 0 }] },
    '/mortgage/loans/loan/payment-restrictions': {
      restrictions: { '2027-03-20': { contractualPayment: { payment: allowed }, additionalPrincipalPayment: allowed } },
    },
  };
  // Writes into the same map that the store was created with. A new object would leave the open
  // form reading the old payments.
  const store = (payment: object) =>
    Object.assign(answers, { '/mortgage/loans/loan/payments': { payments: [payment] } });
  store(withExtra(50));
  showPayment(
    createPaymentStore({ home, answers, delays, post: save }),
    <OneTimePaymentScreen route={{ params } as never} />,
  );
  // Waiting for the amount proves that the data has loaded. An edit starts from the stored 2,100 +
  // 50, while a new payment starts at 2,100 although the same scheduled payment exists.
  await screen.findByText(params ? 'Update to $2,150.00' : 'Schedule $2,100.00');
  async function press() {
    fireEvent.click(screen.getByRole('button', { name: /^(Update to|Schedule)/ }));
    // The real 100 ms inside `act` let the requests that follow a press settle. Without them, an
    // expectation of zero saves could pass merely because nothing had run yet.
    await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  }
  return { answers, store, press };
}

const openEdit = (save: () => Promise<unknown>) => openForm(save, { params: { editPaymentId: 'own' } });

beforeEach(() => zelkStorage.clearAll());
afterEach(() => jest.restoreAllMocks());

// The last column is the number of saves expected. Each case opens the form on an extra of 50 and
// swaps in its own stored payment before the press.
test.each([
  ['replaces a scheduled payment that is as it was', withExtra(50), 1],
  ['doesn’t replace one that a co-borrower has changed', withExtra(500), 0],
  ['doesn’t replace one that was canceled on another device', { ...withExtra(50), status: 'canceled' }, 0],
])('an edit %s', async (_, stored, changes) => {
  const save = jest.fn(async () => ({ data: {} }));
  const { store, press } = await openEdit(save);
  store(stored);
  await press();
  expect(save).toHaveBeenCalledTimes(changes);
});

test('an edit whose response was lost can be followed by another one', async () => {
  // The rejection carries no `response`, so the form can't tell whether the change to 60 was
  // saved.
  const save = jest.fn(() => Promise.reject({ isAxiosError: true, code: 'ERR_NETWORK' }));
  const { store, press } = await openEdit(save);
  const field = screen.getByRole('textbox', { name: 'Additional principal' });
  fireEvent.change(field, { target: { value: '60' } });
  await press();
  // The service did save the lost edit: the stored extra is now 60, while the form was opened on
  // 50.
  store(withExtra(60));
  fireEvent.change(field, { target: { value: '70' } });
  // The first press finds out that the earlier edit was saved, and says so.
  await press();
  expect(save).toHaveBeenCalledTimes(1);
  await press();
  expect(save).toHaveBeenCalledTimes(2);
});

test('a refused edit says that the scheduled payment stands, until the member changes what was refused', async () => {
  // Unlike a network error, a 422 response is a definite answer: nothing was changed, and the
  // message may say so.
  const { press } = await openEdit(() => Promise.reject({ isAxiosError: true, response: { status: 422, data: {} } }));
  await press();
  const message = 'Your mortgage payment wasn’t updated. It stays as it was scheduled.';
  expect(screen.getByText(message)).toBeTruthy();
  fireEvent.change(screen.getByRole('textbox', { name: 'Additional principal' }), { target: { value: '60' } });
  expect(screen.queryByText(message)).toBeNull();
});

test.each([
  ['isn’t made for the next month once a co-borrower has made this one’s', /^Monthly payment/, 0],
  ['of extra principal is made all the same', /^Other amount/, 1],
])('a payment %s', async (_, kind, payments) => {
  const save = jest.fn(async () => ({ data: {} }));
  const { answers, press } = await openForm(save);
  fireEvent.click(screen.getByRole('radio', { name: kind }));
  fireEvent.change(screen.getByRole('textbox', { name: 'Additional principal' }), { target: { value: '60' } });
  // Somebody else has paid April while the form was open, so the amount due is now that of May. A
  // monthly payment sent now would pay the wrong month, but extra principal belongs to no month.
  answers['/mortgage/loans/loan/amount-due'] = { id: 'next', dueDate: '2027-05-01', total: { amount: 2100 } };
  await press();
  expect(save).toHaveBeenCalledTimes(payments);
});

test('a new payment keeps its day and extra principal while the member looks at their balance, until it is made', async () => {
  const { press } = await openForm(async () => ({ data: {} }));
  const openAgain = () => act(async () => navigationRef.dispatch(StackActions.push('HomeTabs')));
  // Screens lower in the stack can stay mounted, so several fields may match. The last one belongs
  // to the screen pushed last.
  const findField = async () => (await screen.findAllByRole('textbox', { name: 'Additional principal' })).at(-1);
  await openAgain();
  fireEvent.change((await findField()) as HTMLElement, { target: { value: '60' } });
  await act(async () => navigationRef.goBack());
  await openAgain();
  // 2,100 + 60: the newly opened form has picked up the extra typed into the one that was left.
  await screen.findByRole('button', { name: 'Schedule $2,160.00' });

  await press();
  await act(async () => navigationRef.goBack());
  await openAgain();
  // Back to the bare 2,100, because a payment that was made must not leave its extra principal to
  // the next one.
  await screen.findByRole('button', { name: 'Schedule $2,100.00' });
});

test('a mortgage can’t be paid with the Zelk Card before the member could choose to earn points by Zelk Cash', async () => {
  let answerCash = () => {};
  // The promise's executor runs at once, so `answerCash` is already the real resolver when the
  // form opens. The cash request hangs until the test calls it.
  const delays = { [CASH_PATH]: new Promise<void>((resolve) => (answerCash = resolve)) };
  await openForm(async () => ({}), { wallet: { creditCards: [ZELK_CARD], bankAccounts: [] }, delays });
  const button = screen.getByRole('button', { name: /^Schedule/ });
  expect(button.getAttribute('aria-busy')).toBe('true');
  answerCash();
  await screen.findByRole('switch', { name: /^Use Zelk Cash/ });
  expect(button.getAttribute('aria-busy')).not.toBe('true');
});
