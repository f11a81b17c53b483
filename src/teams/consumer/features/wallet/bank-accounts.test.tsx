import { venmoApi } from '@core/features/wallet/venmo-requests';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ComponentType } from 'react';
import { showCardScreen } from '../../parts/test-support';
import VerifyBankAccountScreen from '../bank-linking/screens/VerifyBankAccount';
import VerifyBankOptionsScreen from '../bank-linking/screens/VerifyBankOptions';
import { BankAccountsBlock } from './parts/BankAccountsBlock';
import { VenmoPaymentAccountsBlock } from './parts/VenmoPaymentAccountsBlock';
import RenameAccountScreen from './screens/RenameAccount';

const CARD = { id: 1, uuid: 'card', brand: 'VISA', cardNumberLastFour: '0087', issuer: 'chase' };
const UNREADABLE = { id: 7, name: 'Checking' };

function show(
  Screen: ComponentType<never>,
  bankAccounts: readonly object[],
  card: object = CARD,
  hold?: Promise<void>,
) {
  const wallet = { creditCards: [card], bankAccounts, preFetchedCreditCards: [] };
  async function get({ url }: { url: string }) {
    if (url !== '/payment/scheduled') return { data: wallet };
    await hold;
    return { data: { payments: [] } };
  }
  return showCardScreen(Screen, { get }, { accountId: '7' }, { Elsewhere: () => null });
}

test.each<[string, ComponentType<never>, string, string]>([
  ['the wallet', BankAccountsBlock, 'No bank account yet', 'We couldn’t load all of your accounts'],
  ['its new name', RenameAccountScreen, 'This account isn’t in your wallet', 'We couldn’t load your wallet'],
  [
    'the ways to verify it',
    VerifyBankOptionsScreen,
    'This account isn’t in your wallet',
    'We couldn’t load your wallet',
  ],
])('in %s, a bank account that can’t be read isn’t taken for gone', async (_, Screen, gone, unread) => {
  for (const [bankAccounts, text] of [
    [[], gone],
    [[UNREADABLE], unread],
  ] as const) {
    const { unmount } = show(Screen, bankAccounts);
    await screen.findByText(text);
    unmount();
  }
});

test.each([
  ['ways to verify it', VerifyBankOptionsScreen],
  ['small deposits', VerifyBankAccountScreen],
])('an old link offers no %s once an account is verified', async (_, Screen) => {
  const account = { ...UNREADABLE, achAccount: '4321', achRouting: '1', verificationStatus: 'VERIFIED' };
  show(Screen, [account]);
  await screen.findByText('This account is verified');
  expect(screen.queryByRole('button', { name: /deposit|verif/i })).toBeNull();
});

test('before the account that pays off a Zelk Card is removed, the member reads that it does', async () => {
  const account = { ...UNREADABLE, achAccount: '4321', verificationStatus: 'VERIFIED', defaultAccount: true };
  const alert = jest.spyOn(window, 'confirm').mockReturnValue(false);
  show(BankAccountsBlock, [account], { ...CARD, issuer: 'cardless' });
  fireEvent.click(await screen.findByRole('button', { name: /^Checking/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Remove account' }));
  await waitFor(() => expect(alert).toHaveBeenCalledWith(expect.stringContaining('pays off housing charges')));
});

test('the question whether to remove an account doesn’t come up over the page to which the member has gone', async () => {
  const confirm = jest.spyOn(window, 'confirm').mockClear();
  let answer = () => {};
  show(
    BankAccountsBlock,
    [{ ...UNREADABLE, achAccount: '4321', verificationStatus: 'VERIFIED' }],
    CARD,
    new Promise((resolve) => (answer = resolve)),
  );
  fireEvent.click(await screen.findByRole('button', { name: /^Checking/ }));
  fireEvent.click(await screen.findByRole('button', { name: 'Remove account' }));
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => answer());
  expect(confirm).not.toHaveBeenCalled();
});

// Whoever makes their savings account the default would find their rent drawn from it.
test.each([
  [{ issuer: 'cardless' }, /^Make default\s*Also pays off housing charges on your Zelk Card$/],
  [{ issuer: 'cardless', role: 'PARTNER' }, /^Make default$/],
  [{ issuer: 'thirdparty' }, /^Make default$/],
])('with the card %j, another default account is offered as %s', async (card, name) => {
  const account = { ...UNREADABLE, achAccount: '4321', verificationStatus: 'VERIFIED' };
  show(BankAccountsBlock, [account], { ...CARD, ...card });
  fireEvent.click(await screen.findByRole('button', { name: /^Checking/ }));
  await screen.findByRole('button', { name });
});

test('a linked Venmo account stays in the wallet when it can’t be loaded again', async () => {
  const account = { username: 'ada-moreno', venmoUserId: '1', primaryFIType: 'BANK', primaryFILast4: '4321' };
  const get = jest.fn(async (_request: object) => ({ data: account }));
  const { store } = showCardScreen(VenmoPaymentAccountsBlock, { get });
  await screen.findByText(/4321/);
  get.mockRejectedValue({ isAxiosError: true, request: {} });
  await act(
    async () =>
      void (await store.dispatch(venmoApi.endpoints.getLinkedAccount.initiate(undefined, { forceRefetch: true }))),
  );
  screen.getByText(/4321/);
});
