import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { showCardScreen } from '../../parts/test-support';
import { CardPaymentRows } from '../card-payment/parts/CardPaymentRows';
import { cardPaymentApi } from '../card-payment/requests';
import CardScheduledPaymentScreen from '../card-payment/screens/CardScheduledPaymentScreen';
import { cardAutopayApi } from './requests';
import CardAutopayScreen from './screens/CardAutopayScreen';

const money = (amount: number) => ({ amount, currencyCode: 'USD' });
const account = { currentBalance: money(500), remainingStatementBalance: money(0), minimumPaymentDue: money(0) };
const bankAccounts = [{ id: 1, name: 'Checking', achAccount: '1234', verificationStatus: 'VERIFIED' }];
const wallet = { bankAccounts, creditCards: [], preFetchedCreditCards: [] };

test.each([
  ['turned off', undefined, 'Autopay is off', 'Turn on autopay'],
  [
    'changed',
    { amountType: 'FIXED_AMOUNT', amount: 80, bankAccountId: '1', daysBeforeDue: 3 },
    '$80.00',
    'Save changes',
  ],
])('an autopay that another device has %s stays so after a change to it', async (_, stored, news, label) => {
  let autopay: object | undefined = { amountType: 'STATEMENT_BALANCE', bankAccountId: '1', daysBeforeDue: 0 };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/account') ? account : { autopay, bankAccounts, creditCards: [] },
  });
  const put = jest.fn(async (_request: FetcherRequest) => ({ data: {} }));
  showCardScreen(CardAutopayScreen, { get, put });
  fireEvent.click(await screen.findByText('Edit autopay'));
  fireEvent.click(await screen.findByText('Minimum payment'));
  fireEvent.click(await screen.findByText('Continue'));
  fireEvent.click(await screen.findByText('Review'));
  autopay = stored;
  fireEvent.click(await screen.findByText('Save changes'));
  await screen.findAllByText(news);
  expect(put).not.toHaveBeenCalled();
  fireEvent.click(await screen.findByText(label));
  await waitFor(() => expect(put).toHaveBeenCalled());
  expect(put.mock.calls[0]?.[0].body).toMatchObject(stored ?? { amountType: 'MINIMUM_PAYMENT_DUE' });
});

test('why an autopay was refused stands at the button until the member changes it', async () => {
  const message = 'This bank account can’t be used for autopay.';
  const due = { ...account, paymentDueDate: '2027-01-25' };
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/account') ? due : wallet });
  const put = () => Promise.reject({ status: 409, code: 'NOT_ALLOWED', message, humanReadableMessage: true });
  showCardScreen(CardAutopayScreen, { get, put });
  fireEvent.click(await screen.findByText('Minimum payment'));
  fireEvent.click(await screen.findByText('Continue'));
  fireEvent.click(await screen.findByText('Review'));
  fireEvent.click(await screen.findByText('Turn on autopay'));
  await screen.findByText(message);
  fireEvent.click(screen.getByText('On the due date'));
  fireEvent.click(await screen.findByRole('button', { name: / 22, / }));
  await screen.findByText('3 days before the due date');
  expect(screen.queryByText(message)).toBeNull();
});

test('why autopay wasn’t turned off stands in its dialog, until that is opened again', async () => {
  const message = 'Your next payment is already on its way.';
  const autopay = { amountType: 'STATEMENT_BALANCE', bankAccountId: '1', daysBeforeDue: 0 };
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/account') ? account : { ...wallet, autopay },
  });
  const refuse = () => Promise.reject({ status: 409, code: 'NOT_ALLOWED', message, humanReadableMessage: true });
  showCardScreen(CardAutopayScreen, { get, delete: refuse });
  fireEvent.click(await screen.findByText('Turn off autopay'));
  fireEvent.click(await screen.findByText('Turn off'));
  await screen.findByText(message);
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await waitFor(() => expect(screen.queryByText('Turn off')).toBeNull());
  fireEvent.click(screen.getByText('Turn off autopay'));
  await screen.findByText('Turn off');
  expect(screen.queryByText(message)).toBeNull();
});

const oneTime = { paymentId: 'p', paymentType: 'ONE_TIME', amount: 35, scheduledAt: '2027-01-20T12:00:00Z' };
const unlinked = { ...bankAccounts[0], id: 3, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' };
const CardPage = () => <CardPaymentRows cardId="card" />;

test.each<[string, string, ComponentType<never>, string, string]>([
  ['was removed', 'its own page', CardAutopayScreen, '2', 'Autopay can’t pay until you choose another bank account.'],
  ['was removed', 'the card’s page', CardPage, '2', 'Autopay needs a bank account'],
  ['has to be relinked', 'its own page', CardAutopayScreen, '3', 'Relink required'],
  ['has to be relinked', 'the card’s page', CardPage, '3', 'Relink your bank account for autopay'],
])('an autopay whose bank account %s says so on %s', async (_, __, Screen, bankAccountId, text) => {
  const autopay = { amountType: 'STATEMENT_BALANCE', bankAccountId, daysBeforeDue: 0 };
  const answers: [string, object][] = [
    ['/wallet', { ...wallet, bankAccounts: [...bankAccounts, unlinked] }],
    ['/account', account],
  ];
  const get = async ({ url }: { url: string }) => ({
    data: answers.find(([end]) => url.endsWith(end))?.[1] ?? { autopay },
  });
  showCardScreen(Screen, { get });
  await screen.findByText(text);
});

test('a payment for a later day from a bank account that has to be relinked says so, and leads there', async () => {
  const scheduledPayments = [{ ...oneTime, bankAccountId: '3' }];
  const get = async ({ url }: { url: string }) => ({
    data: url === '/wallet' ? { ...wallet, bankAccounts: [unlinked] } : { scheduledPayments },
  });
  showCardScreen(CardScheduledPaymentScreen, { get });
  fireEvent.click(await screen.findByRole('button', { name: /Relink required · / }));
  await screen.findByRole('button', { name: /^Relink required for Checking/ });
});

test('why a payment wasn’t canceled is gone once its sheet is opened again', async () => {
  const get = async ({ url }: { url: string }) => ({
    data: url === '/wallet' ? wallet : { scheduledPayments: [oneTime] },
  });
  const fail = () => Promise.reject({ isAxiosError: true, response: { status: 500 } });
  showCardScreen(CardScheduledPaymentScreen, { get, delete: fail });
  const openSheet = async () => fireEvent.click(await screen.findByRole('button', { name: /\$35.00/ }));
  await openSheet();
  fireEvent.click(await screen.findByText('Cancel payment'));
  await screen.findByText('Failed to cancel payment. Please try again.');
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await waitFor(() => expect(screen.queryByText('Cancel payment')).toBeNull());
  await openSheet();
  await screen.findByText('Cancel payment');
  expect(screen.queryByText('Failed to cancel payment. Please try again.')).toBeNull();
});

describe('an autopay whose next payment comes after the current bill', () => {
  const nextPaymentAt = '2027-02-25T12:00:00Z';
  const autopay = { amountType: 'STATEMENT_BALANCE', bankAccountId: '1', daysBeforeDue: 0, nextPaymentAt };
  const due = { ...account, minimumPaymentDue: money(35), paymentDueDate: '2027-01-25' };
  const show = (Screen: ComponentType<never>, processing: object[], scheduledPayments: object[] = [], terms = {}) => {
    const get = jest.fn(async ({ url }: { url: string }) => {
      if (url.endsWith('/incomplete-payments')) return { data: processing };
      return {
        data: url.endsWith('/account') ? due : { autopay: { ...autopay, ...terms }, scheduledPayments, ...wallet },
      };
    });
    showCardScreen(Screen, { get });
    return get;
  };

  test.each<[string, ComponentType<never>, string]>([
    ['its own page', CardAutopayScreen, 'You still need to pay at least $35.00, due January 25.'],
    ['the card’s page', () => <CardPaymentRows cardId="card" />, 'Autopay pays next on Feb 25'],
  ])('says so on %s', async (_, Screen, text) => {
    show(Screen, []);
    await screen.findByText(text);
  });

  test.each<[string, ComponentType<never>, string]>([
    [
      'its own page',
      CardAutopayScreen,
      'Your minimum payment is $35.00, due January 25. You’ll need to pay the difference.',
    ],
    ['the card’s page', CardPage, 'Autopay pays less than the minimum'],
  ])('or that pays it with less than its minimum says so on %s', async (_, Screen, text) => {
    show(Screen, [], [], { amountType: 'FIXED_AMOUNT', amount: 25, nextPaymentAt: '2027-01-25T12:00:00Z' });
    await screen.findByText(text);
  });

  test.each<[string, ComponentType<never>, RegExp]>([
    ['its own page', CardAutopayScreen, /^You still need to pay at least \$35.00, due January 25/],
    ['the list of scheduled payments', CardScheduledPaymentScreen, /^Needs a bank account · /],
  ])('doesn’t count a payment scheduled from a removed bank account on %s', async (_, Screen, text) => {
    show(Screen, [], [{ ...oneTime, bankAccountId: '2' }]);
    await screen.findByText(text);
  });

  test('asks for nothing while it is still paying that bill', async () => {
    const payment = { paymentId: 'p', paymentType: 'AUTOPAY', amount: 35, scheduledAt: '2027-01-25T12:00:00Z' };
    const get = show(CardAutopayScreen, [payment]);
    await waitFor(() => expect(get.mock.calls.some(([{ url }]) => url.endsWith('/incomplete-payments'))).toBe(true));
    await act(async () => {});
    screen.getByText('Autopay is on');
    expect(screen.queryByText(/You still need to pay/)).toBeNull();
  });
});

test.each<[string, ComponentType<never>, number, RegExp]>([
  ['its own page', CardAutopayScreen, 0, /^Nothing due on Jan 25, 2027/],
  ['its own page', CardAutopayScreen, 35, /^Next payment Jan 25, 2027/],
  ['the list of scheduled payments', CardScheduledPaymentScreen, 0, /^Nothing due · Jan 25, 2027/],
])('autopay on %s knows whether the member has paid the bill', async (_, Screen, left, text) => {
  const terms = { amountType: 'STATEMENT_BALANCE', bankAccountId: '1' };
  const at = '2027-01-25T12:00:00Z';
  const due = { ...account, remainingStatementBalance: money(left), paymentDueDate: '2027-01-25' };
  const scheduledPayments = [{ ...terms, paymentId: 'next', paymentType: 'AUTOPAY', scheduledAt: at }];
  const scheduled = { ...wallet, autopay: { ...terms, daysBeforeDue: 0, nextPaymentAt: at }, scheduledPayments };
  showCardScreen(Screen, { get: async ({ url }) => ({ data: url.endsWith('/account') ? due : scheduled }) });
  await screen.findByText(text);
});

test('what is scheduled shows each change at once, also when it can’t be read again', async () => {
  const terms = { amountType: 'FIXED_AMOUNT', amount: 80, bankAccountId: '1', daysBeforeDue: 3 } as const;
  const former = { ...terms, amount: 50, nextPaymentAt: oneTime.scheduledAt };
  const next = { ...oneTime, paymentId: 'next', paymentType: 'AUTOPAY' };
  const get = jest.fn().mockRejectedValue(new Error('No connection'));
  get.mockResolvedValueOnce({ data: { scheduledPayments: [oneTime, next], autopay: former } });
  const done = async () => ({ data: null });
  const fetcher = { get, put: done, delete: done };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { getCardScheduledPayments, cancelCardScheduledPayment } = cardPaymentApi.endpoints;
  const { saveCardAutopay, turnOffCardAutopay } = cardAutopayApi.endpoints;
  const card = { cardId: 'card' };
  const shown = () => getCardScheduledPayments.select(card)(getState() as never).data;
  await dispatch(getCardScheduledPayments.initiate(card));
  await dispatch(saveCardAutopay.initiate({ ...card, ...terms, idempotencyKey: 'key' }));
  expect(shown()).toEqual({ scheduledPayments: [expect.objectContaining(oneTime)], autopay: terms });
  await dispatch(cancelCardScheduledPayment.initiate({ ...oneTime, ...card } as never));
  expect(shown()).toEqual({ scheduledPayments: [], autopay: terms });
  await dispatch(turnOffCardAutopay.initiate(card));
  expect(shown()?.autopay).toBeUndefined();
});
