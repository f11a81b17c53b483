import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { walletApi } from './requests';
import type { Wallet } from './types';

const bank = (id: number, defaultAccount: boolean) => ({
  id,
  name: `Account ${id}`,
  achAccount: `000${id}`,
  defaultAccount,
  verificationStatus: 'UNVERIFIED',
});
const card = (id: number) => ({
  id,
  uuid: `card-${id}`,
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '4242',
  issuer: 'thirdparty',
});
const before: Wallet = {
  bankAccounts: [bank(1, true), bank(2, false)],
  creditCards: [card(3)],
  preFetchedCreditCards: [card(4)],
};

function fail(): never {
  throw new Error('No connection');
}

const { endpoints } = walletApi;
const edits = {
  'another default account': [
    endpoints.editBankAccountById.initiate({ id: '2', defaultAccount: true, name: 'Rent' }),
    (wallet: Wallet) => wallet.bankAccounts.map(({ name, defaultAccount }) => [name, defaultAccount]),
    [
      ['Account 1', false],
      ['Rent', true],
    ],
  ],
  'a known card dismissed': [
    endpoints.removePreFetchedCreditCard.initiate(4),
    (wallet: Wallet) => wallet.preFetchedCreditCards,
    [],
  ],
  'an account removed': [
    endpoints.removeBankAccount.initiate({ id: 1 }),
    (wallet: Wallet) => wallet.bankAccounts.map(({ id }) => id),
    [2],
  ],
  'a membership linked': [
    endpoints.updateCardMembershipStatus.initiate({ cardId: 'card-3', isMembershipLinked: true }),
    (wallet: Wallet) => wallet.creditCards[0]?.isMembershipLinked,
    true,
  ],
} as const;

async function setUp(answer: () => Promise<{ data: unknown }>, read = () => before) {
  const write = (_: FetcherRequest) => answer();
  const fetcher = { get: async () => ({ data: read() }), post: write, put: write, patch: write, delete: write };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { data } = endpoints.getWallet.select()(store.getState() as never);
  expect(data).toBeUndefined();
  await store.dispatch(endpoints.getWallet.initiate());
  return { store, wallet: () => endpoints.getWallet.select()(store.getState() as never).data as Wallet };
}

test.each(Object.entries(edits))('%s shows at once and is undone when refused', async (_, [edit, read, expected]) => {
  let refuse = () => {};
  const { store, wallet } = await setUp(
    () => new Promise((_resolve, reject) => (refuse = () => reject({ code: 'REFUSED', message: '' }))),
  );
  const sent = store.dispatch(edit as never) as unknown as Promise<unknown>;
  await new Promise((resolve) => setTimeout(resolve));
  expect(read(wallet())).toEqual(expected);
  refuse();
  await sent;
  expect(wallet()).toEqual(before);
});

test('a card earns here as soon as it was switched, also when the wallet can’t be read again', async () => {
  const read = jest.fn().mockReturnValueOnce({ ...before, creditCards: [{ ...card(3), earnsElsewhere: true }] });
  const { store, wallet } = await setUp(
    async () => ({ data: undefined }),
    () => read() ?? fail(),
  );
  const switched = { cardToken: 'tok', cardLastFour: '4242', cardNickname: 'Travel' };
  await store.dispatch(endpoints.switchEarnings.initiate(switched));
  expect(wallet().creditCards[0]?.earnsElsewhere).toBe(false);
});

test('a refused change leaves a wallet alone that was read again since', async () => {
  let held: Wallet | undefined = before;
  let refuse = () => {};
  const { store, wallet } = await setUp(
    () => new Promise((_resolve, reject) => (refuse = () => reject({ code: 'REFUSED', message: '' }))),
    () => {
      if (!held) throw new Error('Network Error');
      return held;
    },
  );
  const sent = store.dispatch(endpoints.removeBankAccount.initiate({ id: 1 }));
  await new Promise((resolve) => setTimeout(resolve, 5));
  held = { ...before, bankAccounts: [...before.bankAccounts, bank(9, false)] };
  await store.dispatch(endpoints.getWallet.initiate(undefined, { forceRefetch: true }));
  held = undefined;
  refuse();
  await sent;
  expect(wallet().bankAccounts.map(({ id }) => id)).toEqual([1, 2, 9]);
});

test('a wallet lacks something when a card can’t be read, but not when a suggestion can’t', async () => {
  const unreadable = { id: 8 } as Wallet['creditCards'][number];
  const read = async (change: Partial<Wallet>) => {
    const held = { ...before, ...change };
    const { wallet } = await setUp(jest.fn(), () => held);
    return wallet().isIncomplete;
  };
  expect(await read({ creditCards: [card(3), unreadable] })).toBe(true);
  expect(await read({ preFetchedCreditCards: [card(4), unreadable] })).toBeUndefined();
});

test('a change stays when the wallet was read again before the service had made it', async () => {
  let held = before;
  let accept = () => {};
  const { store, wallet } = await setUp(
    () => new Promise((resolve) => (accept = () => resolve({ data: undefined }))),
    () => held,
  );
  const sent = store.dispatch(endpoints.editBankAccountById.initiate({ id: 1, name: 'Rent' }));
  await store.dispatch(endpoints.getWallet.initiate(undefined, { forceRefetch: true }));
  held = { ...before, bankAccounts: before.bankAccounts.map((account) => ({ ...account, name: 'Rent' })) };
  accept();
  await sent;
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(wallet().bankAccounts[0]?.name).toBe('Rent');
});

test.each([
  ['VERIFIED', 'VERIFIED'],
  ['PENDING_MICRODEPOSIT_ACH', 'UNVERIFIED'],
])('deposits confirmed with %s leave the account %s', async (verificationStatus, expected) => {
  const { store, wallet } = await setUp(async () => ({ data: { verificationStatus } }));
  await store.dispatch(endpoints.verifyMicroDeposits.initiate({ accountId: '2', firstAmount: 1, secondAmount: 2 }));
  expect(wallet().bankAccounts[1]?.verificationStatus).toBe(expected);
});

test('a Zelk Card counts as one when the service leaves its flag out', async () => {
  const creditCards = [{ ...card(5), issuer: 'cardless' }, card(6)];
  const { wallet } = await setUp(
    async () => ({ data: {} }),
    () => ({ ...before, creditCards }),
  );
  expect(wallet().creditCards.map(({ isZelkCard }) => isZelkCard)).toEqual([true, undefined]);
});

const manual = { achRouting: '110000000', achAccount: '123450009', subtype: 'checking' };
const changed = (change: Partial<Wallet['bankAccounts'][number]>): Wallet => ({
  ...before,
  bankAccounts: before.bankAccounts.map((account) => (account.id === 1 ? { ...account, ...change } : account)),
});

test.each<[string, { initiate: unknown }, unknown, Wallet]>([
  ['removed account', endpoints.removeBankAccount, { id: 1 }, { ...before, bankAccounts: [bank(2, false)] }],
  ['removed card', endpoints.removeCard, { id: 3 }, { ...before, creditCards: [] }],
  ['new name', endpoints.editBankAccountById, { id: '1', name: 'Rent' }, changed({ name: 'Rent' })],
  [
    'account added by its numbers',
    endpoints.addManualBankAccount,
    { account: manual },
    { ...before, bankAccounts: [...before.bankAccounts, bank(9, false)] },
  ],
  [
    'sent deposits',
    endpoints.sendMicroDeposits,
    { accountId: '1' },
    changed({ verificationStatus: 'PENDING_MICRODEPOSIT_ACH' }),
  ],
  [
    'confirmed deposits',
    endpoints.verifyMicroDeposits,
    { accountId: '1', firstAmount: 1, secondAmount: 2 },
    changed({ verificationStatus: 'VERIFIED' }),
  ],
])('after a lost response, the wallet tells whether it has the %s', async (_, { initiate }, argument, after) => {
  jest.spyOn(console, 'error').mockImplementation();
  const outcomeOf = async (held: Wallet) => {
    let answer = before;
    const { store } = await setUp(
      () => {
        answer = held;
        return Promise.reject(new Error('Network Error'));
      },
      () => answer,
    );
    const change = (initiate as (argument: unknown) => never)(argument);
    return (await (store.dispatch(change) as Promise<{ error?: unknown }>)).error === undefined;
  };
  expect(await outcomeOf(after)).toBe(true);
  expect(await outcomeOf(before)).toBe(false);
  expect(await outcomeOf({ ...before, bankAccounts: [], creditCards: [], isIncomplete: true })).toBe(false);
});

test('a card that an earlier request has removed counts as removed', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  let answer = before;
  const refuse = () => Promise.reject({ isAxiosError: true, response: { status: 404, data: {} } });
  const { store } = await setUp(refuse, () => answer);
  const remove = () => store.dispatch(endpoints.removeCard.initiate({ id: 3 }));
  expect(await remove()).toHaveProperty('error');
  answer = { ...before, creditCards: [] };
  expect(await remove()).not.toHaveProperty('error');
});

test('a new account is found although the wallet was read again while the lost response was awaited', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  let held = before;
  const { store } = await setUp(
    async () => {
      held = { ...before, bankAccounts: [...before.bankAccounts, bank(9, false)] };
      await store.dispatch(endpoints.getWallet.initiate(undefined, { forceRefetch: true }));
      throw new Error('Network Error');
    },
    () => held,
  );
  const added = await store.dispatch(endpoints.addManualBankAccount.initiate({ account: manual }));
  expect(added.data?.id).toBe(9);
});

test('an account is added once when the connection sent the request twice, and refused when it was there before', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  let held = before;
  const { store } = await setUp(
    () => {
      held = { ...before, bankAccounts: [...before.bankAccounts, bank(9, false)] };
      const data = { error: { code: 'DUPLICATE_BANK_ACCOUNT' } };
      return Promise.reject({ isAxiosError: true, response: { status: 409, data } });
    },
    () => held,
  );
  const add = () => store.dispatch(endpoints.addManualBankAccount.initiate({ account: manual }));
  expect((await add()).data?.id).toBe(9);
  await store.dispatch(endpoints.getWallet.initiate(undefined, { forceRefetch: true }));
  expect((await add()).error).toMatchObject({ code: 'DUPLICATE_BANK_ACCOUNT' });
});
