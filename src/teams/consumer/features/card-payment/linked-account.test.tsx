import { bankLinkKit } from '@platform/bank-link';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';
import { showCardScreen } from '../../parts/test-support';
import { PayFromPage } from './parts/bank-accounts';

function PayFrom() {
  const [id, setId] = useState<string>();
  return <PayFromPage selectedAccountId={id} onSelectBankAccountId={setId} onContinue={() => {}} />;
}

const Deposits = () => <Text>Two small deposits</Text>;

test('the account that the member links while they pay the card is the one that pays', async () => {
  const account = (id: number, name: string) => ({ id, name, achAccount: `000${id}`, verificationStatus: 'VERIFIED' });
  const bankAccounts = [account(1, 'Checking')];
  const get = async ({ url }: { url: string }) => ({
    data: url === '/wallet' ? { creditCards: [], bankAccounts: [...bankAccounts], preFetchedCreditCards: [] } : {},
  });
  const post = async ({ url }: { url: string }) => {
    if (url === '/plaid/account') bankAccounts.push(account(2, 'Savings'));
    return { data: { linkToken: 'token' } };
  };
  const accounts = [{ id: 'a', name: 'Savings', mask: '0002', subtype: 'savings' }];
  const result = { publicToken: 'public', metadata: { accounts } };
  jest.spyOn(bankLinkKit, 'open').mockResolvedValue({ kind: 'success', result } as never);
  showCardScreen(PayFrom, { get, post });
  await screen.findByRole('radio', { name: /Checking/, checked: true });
  fireEvent.click(screen.getByText('Link a bank account'));
  await screen.findByRole('radio', { name: /Savings/, checked: true });
});

test('an account that isn’t verified yet can be verified from where the card is paid', async () => {
  const account = { id: 7, name: 'Checking', achAccount: '0007', verificationStatus: 'PENDING_MICRODEPOSIT_ACH' };
  const get = async ({ url }: { url: string }) => ({
    data: url === '/wallet' ? { creditCards: [], bankAccounts: [account], preFetchedCreditCards: [] } : {},
  });
  showCardScreen(PayFrom, { get }, {}, { VerifyBankAccount: Deposits });
  fireEvent.click(await screen.findByRole('button', { name: /^Verification required for Checking/ }));
  await screen.findByText('Two small deposits');
});

test('an account whose bank wants its member to sign in again can be linked again from where the card is paid', async () => {
  const account = { id: 7, name: 'Checking', achAccount: '0007', verificationStatus: 'VERIFIED' };
  let bankAccounts: object[] = [{ ...account, plaidErrorCode: 'ITEM_LOGIN_REQUIRED' }];
  const get = async ({ url }: { url: string }) => ({
    data: url === '/wallet' ? { creditCards: [], bankAccounts, preFetchedCreditCards: [] } : {},
  });
  const post = async ({ url }: { url: string }) => {
    if (url === '/plaid/account') bankAccounts = [account];
    return { data: { linkToken: 'token' } };
  };
  const result = { publicToken: 'public', metadata: { accounts: [] } };
  jest.spyOn(bankLinkKit, 'open').mockResolvedValue({ kind: 'success', result } as never);
  showCardScreen(PayFrom, { get, post });
  fireEvent.click(await screen.findByRole('button', { name: /^Relink required for Checking/ }));
  await waitFor(() => expect(screen.queryByText('Relink required')).toBeNull());
});
