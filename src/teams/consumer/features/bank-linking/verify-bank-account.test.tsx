/*
 * Checks the bank pages as a member meets them, with the network replaced by small get and post
 * functions and the bank link by a spy. The first two tests follow the deposits from sending to
 * entering the amounts, once smoothly and once after a refusal. The others cover where the focus
 * goes in the manual form and where navigation ends when the bank answers late.
 */
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { bankLinkKit } from '@platform/bank-link';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import { ManualBankForm } from './parts/ManualBankForm';
import AddBankScreen from './screens/AddBank';
import VerifyBankAccountScreen from './screens/VerifyBankAccount';

/**
 * The async act also waits for promise work that the click sets off, so the checks afterwards see
 * its result.
 */
const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));

test('whoever waits for the deposits on their page can enter the amounts there', async () => {
  const account = { id: 7, name: 'Checking', achAccount: '4321', verificationStatus: 'UNVERIFIED' };
  const get = async () => ({ data: { creditCards: [], bankAccounts: [account], preFetchedCreditCards: [] } });
  const post = async () => ({ data: 'PENDING_MICRODEPOSIT_RTP' });
  // The id is the string '7' here and the number 7 in the wallet, which also exercises the
  // comparison in the screen.
  showCardScreen(VerifyBankAccountScreen, { get, post }, { accountId: '7' });
  await screen.findByText('Send deposits');
  await press('Send deposits');
  // Right after sending, the sheet offers the way to the accounts. The amount fields are expected
  // after the press on Continue, which opens it again as ready.
  await screen.findByText('View my Bank Accounts');
  await press('Continue');
  await screen.findByLabelText('First deposit, in cents, with two digits');
});

test('whoever has had the deposits sent on another device can enter the amounts after a refusal', async () => {
  const account = { id: 7, name: 'Checking', achAccount: '4321', verificationStatus: 'UNVERIFIED' };
  // Each read gets a copy, so the status that post changes shows up in the next read and doesn't
  // alter the object handed out before.
  const get = async () => ({ data: { creditCards: [], bankAccounts: [{ ...account }], preFetchedCreditCards: [] } });
  const post = async () => {
    // The status changes before the throw: the deposits exist although this request was refused.
    account.verificationStatus = 'PENDING_MICRODEPOSIT_ACH';
    throw { status: 409, code: 'ALREADY_SENT', message: 'Your deposits are on their way.', humanReadableMessage: true };
  };
  showCardScreen(VerifyBankAccountScreen, { get, post }, { accountId: '7' });
  await screen.findByText('Send deposits');
  await press('Send deposits');
  // A refusal doesn't set sentStatus, so Continue can appear only once the wallet has been read
  // again with the pending status. That status also takes the error text away, as the next line
  // checks.
  await screen.findByRole('button', { name: 'Continue' });
  expect(screen.queryByRole('alert')).toBeNull();
});

test('whoever enters a wrong number for their bank account is led to it', async () => {
  showCardScreen(() => <ManualBankForm onVerify={() => {}} onDone={() => {}} />, {}, {});
  const [routing, account] = ['Routing number', 'Account number'].map((name) => screen.getByLabelText(name));
  // With both fields empty the focus goes to the first one. Once the routing number is filled in,
  // the same press leads to the account number.
  await press('Add bank account');
  expect(document.activeElement).toBe(routing);
  fireEvent.change(routing as HTMLElement, { target: { value: '021000021' } });
  await press('Add bank account');
  expect(document.activeElement).toBe(account);
});

const Empty = () => null;

test('whoever goes elsewhere while their bank account is linked doesn’t come back to the ways to add one', async () => {
  // Keeps the bank link open until the test resolves it, which leaves time to go elsewhere first.
  const linked = Promise.withResolvers<object>();
  jest.spyOn(bankLinkKit, 'open').mockReturnValue(linked.promise as never);
  const get = async () => ({ data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } });
  const post = async () => ({ data: { linkToken: 'token' } });
  showCardScreen(Empty, { get, post }, {}, { AddBank: AddBankScreen, Elsewhere: Empty });
  act(() => navigationRef.dispatch(StackActions.push('AddBank')));
  await act(async () => fireEvent.click(screen.getByText('Sign in to your bank')));
  expect(bankLinkKit.open).toHaveBeenCalled();
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  const result = { publicToken: 'public', metadata: { accounts: [] } };
  // The bank's answer arrives while Elsewhere covers the page that asked for it.
  await act(async () => linked.resolve({ kind: 'success', result }));
  // Two things must hold: the late answer doesn't move the member now, and AddBank has left the
  // stack, so going back from Elsewhere lands on 'Screen'.
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('Screen');
});
