/*
 * Checks which payment method a mortgage form starts with and keeps, and what the chosen card's
 * note says. The screens run in a real navigator and wallet provider, over a store whose stubbed
 * fetcher serves the wallet and card data. Selection is read back through `useSelectedMethod`, so
 * the tests cover how it holds when the wallet is fetched again or another route is opened on top.
 */
import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { asDollars } from '@core/services/format/money';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { selectMortgageMethod, useSelectedMethod } from '../use-payment-method';
import MortgagePaymentMethod from './MortgagePaymentMethod';

Object.assign(globalThis, { TextDecoder });

/**
 * Takes its method from the store, as a real form would, and offers no Zelk Cash, so the notes
 * under test are those for paying without it.
 */
const Form = () => (
  <MortgagePaymentMethod
    method={useSelectedMethod()}
    amount={asDollars(2100)}
    zelkCash={{ isOffered: false } as never}
  />
);

test('a mortgage payment stays with the account that it starts with, which can be chosen again', async () => {
  const account = { verificationStatus: 'VERIFIED', bankAccountSource: 'MANUALLY_LINKED' };
  // Declared with `let` because the fetcher reads it on each call: assigning a new list changes
  // what the next fetch returns.
  let bankAccounts = [{ ...account, id: 1, name: 'By numbers', achAccount: '1111', defaultAccount: true }];
  const get = async (_: FetcherRequest) => ({ data: { creditCards: [], bankAccounts, preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  // Dispatching the fulfilled action puts a mortgaged home into the store without a request.
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  renderScreen(store, { MortgageOneTimePayment: Form }, { wrapper: WalletProvider });
  await screen.findByText(/By numbers/);
  // On another device, the member adds an account and makes it the default.
  const added = { ...account, id: 2, name: 'Household', achAccount: '2222', defaultAccount: true };
  // The new account is both first in the list and the only default, so a form that chose again by
  // either rule would switch to it.
  bankAccounts = [added, ...bankAccounts.map((known) => ({ ...known, defaultAccount: false }))];
  // Invalidating the tag makes the mounted wallet query fetch again, as it would after a change
  // made elsewhere.
  await act(async () => void store.dispatch(walletApi.util.invalidateTags(['Wallet'])));
  // Finding the first account after the refetch shows that the form stayed with it. The click then
  // opens the list of methods, where this account must not be blocked for having been linked by
  // hand.
  fireEvent.click(await screen.findByText(/By numbers/));
  expect(await screen.findByText('Add a card or bank account')).toBeTruthy();
  expect(screen.queryByText('Link this account through Plaid to use it')).toBeNull();
});

// The columns are the card's status, its settings and the whole note. With the housing option set,
// the note promises 2,625 points for the $2,100, or 1.25 per dollar.
test.each([
  ['says before the press that its card is frozen', 'FROZEN', [], 'Can’t pay while it’s frozen'],
  ['without Zelk Cash names no points', 'ACTIVE', [], 'No fee'],
  [
    'without Zelk Cash says what housing rewards earn',
    'ACTIVE',
    [{ key: 'rewards.earn_option', value: 'HOUSING_ONLY' }],
    'Earn up to 2,625 Zelk Points · No fee',
  ],
])('a mortgage payment %s', async (_, cardStatus, settings, note) => {
  const card = {
    id: 5,
    uuid: 'c5',
    alias: 'Zelk Card',
    brand: 'ZELK',
    cardNumberLastFour: '0005',
    issuer: 'cardless',
    isZelkCard: true,
  };
  const answers: Record<string, object> = {
    '/zelk-card/cards/c5': { cardId: 'c5', accountId: 'a5', cardStatus },
    '/zelk-card/cards/c5/account/settings': settings,
    '/wallet': { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] },
  };
  // A path missing from the map gets an empty object, so other requests made by the screen don't
  // fail.
  const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  renderScreen(store, { MortgageOneTimePayment: Form }, { wrapper: WalletProvider });
  // A string must match the full text of an element, so 'No fee' wouldn't accept a note that also
  // names points. The search throws when nothing matches, which makes it the assertion.
  await screen.findByText(note);
});

/**
 * Shown on both routes below, so a difference in the text can only come from the route that it is
 * on.
 */
const ChosenMethod = () => `Account ${useSelectedMethod()?.id}`;

test('the method of autopay that a link opens over a payment isn’t that of the payment', async () => {
  const accounts = [1, 2].map(
    (id) =>
      ({
        id,
        name: 'Bank',
        achAccount: `${id}111`,
        verificationStatus: 'VERIFIED',
        bankAccountSource: 'MANUALLY_LINKED',
      }) as WalletAccount,
  );
  const get = async () => ({ data: { creditCards: [], bankAccounts: accounts, preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ inNetwork: false, isMortgage: true, loanUuid: 'loan' }, '1'));
  renderScreen(
    store,
    { MortgageOneTimePayment: ChosenMethod, MortgageAutopaySetup: ChosenMethod },
    { wrapper: WalletProvider },
  );
  await screen.findByText('Account 1');
  await act(async () => navigationRef.dispatch(StackActions.push('MortgageAutopaySetup')));
  // Dispatched while autopay is on top, so the choice belongs to that route. The payment stays in
  // the stack beneath it with account 1.
  act(() => void store.dispatch(selectMortgageMethod(accounts[1] as WalletAccount)));
  await screen.findByText('Account 2');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  // After the pop the payment shows its own account again. Had the two routes shared one choice,
  // it would now say 2.
  expect(screen.getByText('Account 1')).toBeTruthy();
  expect(screen.queryByText('Account 2')).toBeNull();
});
