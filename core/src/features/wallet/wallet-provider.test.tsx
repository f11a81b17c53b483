/*
 * Runs the wallet provider and its hooks against a real store whose fetcher is faked, so that
 * caching, refetching and logout are tested together. Where timing matters, the fake keeps each
 * request pending in an array and the test answers it by hand inside act; elsewhere it answers at
 * once and the test waits for the result. Each test builds its own store, so no cached answer
 * passes from one to the next.
 */
import { logoutUser } from '@core/features/auth/actions';
import { useGetMortgageFeeScheduleQuery } from '@core/features/mortgage/requests';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useGetLastPaymentMethodUsed } from './last-used-method';
import { useWallet, WalletProvider } from './WalletProvider';

/**
 * Its id is 7 on purpose: the test of the last payment uses a card with the same number.
 */
const account = { id: 7, name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };

function Accounts() {
  const { bankAccounts, loadingWallet } = useWallet();
  return <p role="status">{loadingWallet ? 'loading' : bankAccounts.map(({ name }) => name).join()}</p>;
}

test('the next member on the phone sees nothing of the last one’s wallet', async () => {
  // One entry for each request, in the order they were sent; calling it with a name answers that
  // request with a single account of that name.
  const answers: ((name: string) => void)[] = [];
  const get = () =>
    new Promise((resolve) =>
      answers.push((name) =>
        resolve({ data: { bankAccounts: [{ ...account, name }], creditCards: [], preFetchedCreditCards: [] } }),
      ),
    );
  // Only the parts that these tests reach are supplied, hence the cast through unknown.
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const wallet = (isAuthenticated: boolean) => (
    <Provider store={store}>
      <WalletProvider isAuthenticated={isAuthenticated}>
        <Accounts />
      </WalletProvider>
    </Provider>
  );
  const shown = () => screen.getByRole('status').textContent;

  const { rerender } = render(wallet(true));
  await act(async () => answers[0]?.('Ada'));
  expect(shown()).toBe('Ada');
  // The session ends before the caches are emptied.
  rerender(wallet(false));
  // Ada's answer is still cached at this point, so the provider itself must hide it once
  // isAuthenticated is false.
  expect(shown()).toBe('');
  // The fulfilled action is dispatched by hand, which has the store react to a logout without a
  // request for one.
  await act(async () => void store.dispatch(logoutUser.fulfilled(undefined, '')));
  rerender(wallet(true));
  // Had Ada's wallet survived the logout, her name would show here before Ben's answer arrives.
  expect(shown()).toBe('loading');
  // Takes the newest request, so the test doesn't depend on how many were sent before it.
  await act(async () => answers.at(-1)?.('Ben'));
  expect(shown()).toBe('Ben');
});

test('a wallet that failed doesn’t load again for whoever fills in a form meanwhile', async () => {
  const answers: { resolve: (answer: unknown) => void; reject: (error: Error) => void }[] = [];
  const get = () => new Promise((resolve, reject) => answers.push({ resolve, reject }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useWallet(), {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    ),
  });
  // Loading, failed and accounts are read as one triple, so that each step checks that the three
  // agree.
  const seen = () => [result.current.loadingWallet, Boolean(result.current.walletError), result.current.bankAccounts];
  expect(seen()).toEqual([true, false, []]);
  await act(async () => answers[0]?.reject(new Error('offline')));
  expect(seen()).toEqual([false, true, []]);
  await act(async () => void result.current.refetchZelkWallet());
  expect(answers).toHaveLength(2);
  // The second request is still pending, yet loadingWallet stays false and the error stays up. A
  // return to loading here could take a form off the screen while somebody fills it in.
  expect(seen()).toEqual([false, true, []]);
  await act(async () =>
    answers[1]?.resolve({ data: { bankAccounts: [account], creditCards: [], preFetchedCreditCards: [] } }),
  );
  expect(seen()).toEqual([false, false, [account]]);
});

const zelkCard = (id: number, issuer: string, role?: string) => ({
  id,
  uuid: `card-${id}`,
  brand: 'MASTERCARD',
  cardNumberLastFour: '4412',
  issuer,
  role,
});

// The last column is the id of the card that must win. The partner's card stands first in each
// list, so simply taking the first Zelk Card would fail the first two cases. When it is the only
// one, it is still used.
test.each([
  ['their partner’s', [zelkCard(1, 'cardless', 'PARTNER'), zelkCard(2, 'cardless')], 2],
  ['a new one of their partner’s', [zelkCard(1, 'cardless', 'PARTNER'), zelkCard(2, 'bank', 'OWNER')], 2],
  ['no other', [zelkCard(1, 'cardless', 'PARTNER')], 1],
])('a member’s own Zelk Card comes before %s', async (_, creditCards, id) => {
  const get = async () => ({ data: { bankAccounts: [], creditCards, preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useWallet(), {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    ),
  });
  await waitFor(() => expect(result.current.zelkOwnerCard?.id).toBe(id));
});

test('the card that paid last is found, and no bank account that has its number', async () => {
  const card = {
    id: 7,
    uuid: 'card-7',
    brand: 'Visa',
    issuer: 'thirdparty',
    thirdPartyCardType: 'DEBIT_CARD',
    cardNumberLastFour: '9910',
  };
  // Every address other than the wallet's gets the payment history. Its one payment names card 7,
  // and the wallet holds a bank account 7 as well, so the kind of account has to decide, not the
  // id alone.
  const get = async ({ url }: { url: string }) => ({
    data:
      url === '/wallet'
        ? { bankAccounts: [account], creditCards: [card], preFetchedCreditCards: [] }
        : { payments: [{ id: 'p1', paymentMethodDetails: { moneyAccountType: 'THIRD_PARTY_CARD', cardId: 7 } }] },
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <WalletProvider>{children}</WalletProvider>
    </Provider>
  );
  const { result } = renderHook(() => useGetLastPaymentMethodUsed('bill-pay'), { wrapper });
  await waitFor(() => expect(result.current).toEqual(card));
});

test('a ledger that doesn’t say what the property accepts refuses no method', async () => {
  const card = { id: 8, uuid: 'card-8', brand: 'MASTERCARD', issuer: 'cardless', cardNumberLastFour: '0087' };
  const get = async () => ({ data: { bankAccounts: [account], creditCards: [card], preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  // This ledger has a total and no list of accepted methods, which must not be read as a list that
  // accepts nothing.
  store.dispatch(tenantLedgerGet.fulfilled({ total: 900 }, '1', undefined));
  const { result } = renderHook(() => useWallet('rent'), {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    ),
  });
  // The order counts as well: the Zelk Card 8 comes before bank account 7.
  await waitFor(() => expect(result.current.validPaymentAccounts.map(({ id }) => id)).toEqual([8, 7]));
  expect(result.current.disabledPaymentAccounts).toEqual([]);
});

test('a card that was added shows though an older read was under way, with what it costs to pay with it', async () => {
  const asked: { url: string; answer: (data: unknown) => void }[] = [];
  const get = ({ url }: { url: string }) =>
    new Promise((resolve) => asked.push({ url, answer: (data) => resolve({ data }) }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => ({ ...useWallet(), fees: useGetMortgageFeeScheduleQuery().data }), {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <WalletProvider>{children}</WalletProvider>
      </Provider>
    ),
  });
  const answerAll = (wallet: object, feeSchedule: object[]) =>
    act(async () => {
      // splice(0) empties the queue before anything is answered, so requests that an answer sets
      // off wait for the next round.
      for (const { url, answer } of asked.splice(0)) answer(url === '/wallet' ? wallet : { feeSchedule });
    });
  const empty = { bankAccounts: [], creditCards: [], preFetchedCreditCards: [] };
  const card = { id: 8, uuid: 'card-8', brand: 'VISA', issuer: 'thirdparty', cardNumberLastFour: '4242' };

  await answerAll(empty, []);
  // Starts the older read, which stays unanswered while the next line asks again.
  await act(async () => void result.current.refetchZelkWallet());
  let fresh: unknown;
  await act(async () => void result.current.refetchZelkWallet().then(({ data }) => (fresh = data?.creditCards)));
  // The older read ends with an empty wallet. The second refetch must not settle for it, or the
  // new card would be missing from what its caller receives.
  await answerAll(empty, [{ paymentMethod: 'ACH', feeValue: 0 }]);
  await answerAll({ ...empty, creditCards: [card] }, [{ paymentMethod: 'ACH', feeValue: 0 }]);
  expect(fresh).toEqual([card]);
  expect(result.current.allCreditCards).toEqual([card]);
  // The first fee schedule was empty, so one entry proves that the fees were asked for again along
  // with the wallet.
  expect(result.current.fees?.feeSchedule).toHaveLength(1);
});
