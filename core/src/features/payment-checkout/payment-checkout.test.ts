/*
 * Drives a whole app store with actions and reads the outcome back through selectors, so the
 * reducers, the older pay-rent form and the wallet cache are tested together. Each test opens a
 * store of its own, and within a test the steps build on one another, so their order matters.
 * Server data is put in by hand, as fulfilled actions or as cache entries. Apart from that, one
 * table checks the plain arithmetic of `splitPayment` without a store.
 */
import { TextDecoder } from 'node:util';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { resetPaymentForm, setBankAccount, setPayWithPoints } from '@core/features/pay-rent/state';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { asCents, asDollars, asPoints } from '@core/services/format/money';
import { broughtBack, pointsApplied, reset, setPaymentAmount, setPaymentAmountInCents } from './actions';
import { selectAmountWith, setPaymentMethod, setPaymentOption, setSelectedBnplProvider } from './choices';
import { splitPayment } from './net-payment';
import { selectNetPayment, selectPaymentMethod, selectPayWithPoints } from './selectors';
import { leaveOutRentCredit, setPaymentZelkCash } from './state';
import { BNPL_PROVIDERS } from './types';

// Imports are evaluated before this line, so only code that looks up the global when it is called
// finds the decoder, not code that reads it while loading.
Object.assign(globalThis, { TextDecoder });

const bank: WalletBankAccount = { id: 31, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
const card: WalletCreditCard = {
  id: 21,
  uuid: 'c21',
  brand: 'MASTERCARD',
  cardNumber: 't',
  cardNumberLastFour: '0087',
  issuer: 'cardless',
  isZelkCard: true,
};

/**
 * The balance is in dollars and goes in as a finished ledger request, so nothing is fetched. Tests
 * pass their own balance when a partner's amount depends on it.
 */
function open(balance = 2140) {
  const store = createAppStore({ handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(tenantLedgerGet.fulfilled({ total: balance }, '1', undefined));
  /** Dollars and cents, which must never come apart. */
  const amounts = () => {
    // Reads the state afresh at each call: dollars from the older form first, then cents from the
    // checkout.
    const { payRent, paymentCheckout } = store.getState();
    return [payRent.oneTimePaymentForm.amount, paymentCheckout.amountInCents];
  };
  return { ...store, amounts };
}

test('a card that was replaced on another device pays with its new number', async () => {
  const { dispatch, getState } = open();
  dispatch(setPaymentMethod(card));
  const replaced = { ...card, uuid: 'c22', cardNumberLastFour: '0088' };
  const wallet = { creditCards: [replaced], bankAccounts: [], preFetchedCreditCards: [] };
  // The wallet's copy has the same id and another uuid. The selector looks up by id, so it must
  // return this copy and not the one stored when the card was chosen.
  await dispatch(walletApi.util.upsertQueryData('getWallet', undefined, wallet as never));
  expect(selectPaymentMethod(getState())).toEqual(replaced);
});

describe('one amount stands in both forms', () => {
  test('whichever form it was typed into, and after each way out', () => {
    const { dispatch, amounts } = open();
    dispatch(setPaymentAmount(asDollars(12.5)));
    expect(amounts()).toEqual([12.5, 1250]);
    dispatch(setPaymentAmountInCents(asCents(99)));
    expect(amounts()).toEqual([0.99, 99]);
    // This action belongs to the older form and carries dollars. The checkout slice listens for it
    // and converts, so 700 becomes 70000 cents.
    dispatch(setBankAccount({ bankAccountId: 3, paymentAmount: asDollars(700) }));
    expect(amounts()).toEqual([700, 70000]);
    dispatch(resetPaymentForm());
    expect(amounts()).toEqual([0, 0]);
    dispatch(setPaymentAmount(asDollars(5)));
    dispatch(reset());
    expect(amounts()).toEqual([0, 0]);
  });

  test("a partner takes the whole balance, and another method brings the member's amount back", () => {
    const { dispatch, amounts, getState } = open(8.75);
    dispatch(setPaymentAmount(asDollars(5)));
    // What the amount would be with each partner, in the order of `BNPL_PROVIDERS`. With a balance
    // of 8.75 and an own amount of 5, the first and last take 875 cents, while livble keeps the
    // member's 500.
    const offers = () => BNPL_PROVIDERS.map((provider) => selectAmountWith(getState(), provider));
    expect(offers()).toEqual([875, 500, 875]);
    dispatch(setSelectedBnplProvider('afterpay'));
    expect([amounts(), offers()]).toEqual([
      [8.75, 875],
      [875, 500, 875],
    ]);
    // The amount stands at 875 because of the partner before. The 500 comes back from
    // `ownAmountInCents`, which a partner's amount must not overwrite.
    dispatch(setSelectedBnplProvider('livble'));
    expect(amounts()).toEqual([5, 500]);
    dispatch(setSelectedBnplProvider('flex'));
    dispatch(setPaymentMethod(bank));
    expect(amounts()).toEqual([5, 500]);
    expect(getState().paymentCheckout).toMatchObject({ paymentMethod: bank, selectedBnplProvider: undefined });
    expect(selectOneTimePaymentForm(getState())).toMatchObject({
      paymentOption: 'full',
      paymentMethodType: 'BANK_ACCOUNT',
      accountId: 31,
      isDirectAch: true,
    });

    // The option alone raises the amount to the balance, with no partner named yet, and going back
    // to the full payment restores the member's 500 cents.
    dispatch(setPaymentOption('partner'));
    expect(amounts()).toEqual([8.75, 875]);
    dispatch(setPaymentOption('full'));
    expect(amounts()).toEqual([5, 500]);

    dispatch(resetPaymentForm());
    expect(getState().paymentCheckout.paymentMethod).toBeUndefined();
    expect(selectOneTimePaymentForm(getState()).paymentMethodId).toBeUndefined();
  });

  test('a partner learns which account the member had chosen before', () => {
    const { dispatch, getState } = open();
    // A card is known by its uuid, a bank account by its `accountId`. The shared `bank` has no
    // `accountId`, so one is added here.
    for (const [method, uuid] of [
      [card, 'c21'],
      [{ ...bank, accountId: 'b31' }, 'b31'],
    ] as const) {
      dispatch(setPaymentMethod(method));
      // Taking the method away must not wipe its uuid from the older form, since the partner
      // chosen next still reads it there.
      dispatch(setPaymentMethod(undefined));
      dispatch(setSelectedBnplProvider('flex'));
      expect(selectOneTimePaymentForm(getState()).uuid).toBe(uuid);
    }
  });

  test('a partner takes only what payments on their way leave', async () => {
    const { dispatch, amounts } = open();
    // Of the 2140 dollars, 1000 are already on their way, so the partner may take 1140. Counting
    // the whole balance would give 2140 instead.
    const processingPaymentRequests = [{ amountCents: asCents(1000_00) }];
    const history = { payments: [], processingPaymentRequests };
    await dispatch(paymentHistoryApi.util.upsertQueryData('getPaymentHistory', {}, history));
    dispatch(setPaymentAmount(asDollars(1140)));
    dispatch(setSelectedBnplProvider('afterpay'));
    expect(amounts()).toEqual([1140, 1140_00]);
  });

  test('without a balance a partner leaves the amount alone', () => {
    // With nothing owed, a partner's amount would be 0, so the 5 dollars typed in have to stay.
    const { dispatch, amounts } = open(0);
    dispatch(setPaymentAmount(asDollars(5)));
    dispatch(setSelectedBnplProvider('flex'));
    expect(amounts()).toEqual([5, 500]);
  });
});

test('the method pays what points and credit leave', () => {
  const { dispatch, getState } = open();
  dispatch(setPaymentAmount(asDollars(1000)));
  dispatch(setPaymentMethod(card));
  dispatch(pointsApplied({ points: asPoints(18180), cashValue: asDollars(99.99) }));
  // Two requests overlap and the older one answers last. Its 0 must not replace the 25 dollars of
  // the newer one, which the 2500 cents expected below prove.
  dispatch(getRentCreditTotal.pending('old', undefined));
  dispatch(getRentCreditTotal.pending('new', undefined));
  dispatch(getRentCreditTotal.fulfilled({ totalValue: 25 }, 'new', undefined));
  dispatch(getRentCreditTotal.fulfilled({ totalValue: 0 }, 'old', undefined));
  expect(selectNetPayment(getState())).toMatchObject({
    payWithPointsAmountInCents: 9999,
    effectiveRentCreditAmountInCents: 2500,
    netPaymentAmountInCents: 87501,
  });
  // Without the credit the method pays 100000 − 9999 = 90001. The credit stays left out until the
  // form is reset near the end.
  dispatch(leaveOutRentCredit(true));
  expect(selectNetPayment(getState()).netPaymentAmountInCents).toBe(90001);

  dispatch(setPayWithPoints(false));
  expect([selectPayWithPoints(getState()), selectNetPayment(getState()).netPaymentAmountInCents]).toEqual([0, 100000]);
  dispatch(setPayWithPoints(true));
  expect(selectPayWithPoints(getState())).toBe(18180);
  // The points were worth 9999 cents, one more than the new amount of 9998. They are dropped as a
  // whole, not spent in part.
  dispatch(setPaymentAmount(asDollars(99.98)));
  expect([selectPayWithPoints(getState()), selectNetPayment(getState()).netPaymentAmountInCents]).toEqual([0, 9998]);

  dispatch(pointsApplied({ points: asPoints(5000), cashValue: asDollars(27.5) }));
  // A partner only hides the points: the selector returns 0 while one is selected, and the 5000
  // reappear with the card.
  dispatch(setSelectedBnplProvider('livble'));
  expect(selectPayWithPoints(getState())).toBe(0);
  dispatch(setPaymentMethod(card));
  expect(selectPayWithPoints(getState())).toBe(5000);

  // Another payment, which may begin before this one is over, takes the credit again.
  dispatch(resetPaymentForm());
  // The reset cleared the points and the choice to leave out the credit, but not the credit
  // itself: 100000 − 2500 = 97500.
  dispatch(setPaymentAmount(asDollars(1000)));
  expect(selectNetPayment(getState()).netPaymentAmountInCents).toBe(97500);
});

test('a payment that comes back leaves no number for a later one to take again', () => {
  const { dispatch, getState } = open();
  const begin = () => {
    dispatch(resetPaymentForm());
    return getState().paymentCheckout;
  };
  const first = begin();
  const second = begin();
  // The first payment returns with its own number, 1, while the latest number stays 2. The next
  // payment therefore gets 3. Had the old counter come back as well, 2 would be given twice.
  dispatch(broughtBack({ checkout: first, form: selectOneTimePaymentForm(getState()) }));
  expect(getState().paymentCheckout.paymentNumber).toBe(first.paymentNumber);
  expect([first, second].map(({ paymentNumber }) => paymentNumber)).not.toContain(begin().paymentNumber);
});

test('the program’s card names the bank account that pays it off', async () => {
  const { dispatch, getState } = open();
  // The default account comes second, so taking simply the first of the list would fail the test.
  const bankAccounts = [bank, { ...bank, id: 32, defaultAccount: true }];
  const wallet = { bankAccounts, creditCards: [card], preFetchedCreditCards: [] };
  await dispatch(walletApi.util.upsertQueryData('getWallet', undefined, wallet));
  dispatch(setPaymentMethod(card));
  expect(selectOneTimePaymentForm(getState())).toMatchObject({ creditCardId: 21, accountId: 32, uuid: 'c21' });
});

test('Zelk Cash pays beside the program’s card only', () => {
  const { dispatch, getState } = open();
  dispatch(setPaymentAmount(asDollars(1000)));
  dispatch(setPaymentZelkCash({ isEnabled: true, amount: asCents(1500) }));
  const netWith = (method: typeof bank | typeof card) => {
    dispatch(setPaymentMethod(method));
    return selectNetPayment(getState()).netPaymentAmountInCents;
  };
  // The three calls run in order on one store. The second card result shows that the choice of
  // cash outlived the bank account, which gets none of it.
  expect([card, bank, card].map(netWith)).toEqual([98500, 100000, 98500]);
  // Three percent of 10000 cents is 300, so the cash falls from 1500 to 300 and 9700 remain.
  dispatch(setPaymentAmount(asDollars(100)));
  expect(selectNetPayment(getState()).netPaymentAmountInCents).toBe(9700);
});

// In the third row points take 4000, which leaves 6000 for a credit of 7000, and nothing for the
// cash. No part goes below zero or beyond what is left.
test.each([
  // amount, points, credit, cash → points, credit, what they leave, cash, the rest
  [10000, 0, 0, 0, [0, 0, 10000, 0, 10000]],
  [10000, 4000, 3000, 1500, [4000, 3000, 3000, 1500, 1500]],
  [10000, 4000, 7000, 1500, [4000, 6000, 0, 0, 0]],
  [10000, 12000, 500, 0, [10000, 0, 0, 0, 0]],
  [0, 100, 100, 100, [0, 0, 0, 0, 0]],
])('%d cents less points %d, credit %d and cash %d', (amount, points, credit, cash, parts) => {
  const split = splitPayment({
    amountInCents: asCents(amount),
    pointsValueInCents: asCents(points),
    rentCreditInCents: asCents(credit),
    zelkCashInCents: asCents(cash),
  });
  // Compares by position, so the order of the properties that `splitPayment` returns counts. That
  // order is also the order in which the parts are taken.
  expect(Object.values(split)).toEqual(parts);
});

test('a bank account that is verified after it was chosen counts as verified', async () => {
  const { dispatch, getState } = open();
  const unverified: WalletBankAccount = { ...bank, verificationStatus: 'UNVERIFIED' };
  dispatch(setPaymentMethod(unverified));
  // The card gets the bank account's id on purpose: the lookup must go by the kind of method
  // before the id.
  const wallet = { creditCards: [{ ...card, id: bank.id }], bankAccounts: [bank], preFetchedCreditCards: [] };
  await dispatch(walletApi.util.upsertQueryData('getWallet', undefined, wallet));
  expect(selectPaymentMethod(getState())).toEqual(bank);
  // Once the account is gone from the wallet, the selector falls back to the copy stored when it
  // was chosen, still unverified.
  await dispatch(walletApi.util.upsertQueryData('getWallet', undefined, { ...wallet, bankAccounts: [] }));
  expect(selectPaymentMethod(getState())).toEqual(unverified);
});
