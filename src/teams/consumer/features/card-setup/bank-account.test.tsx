import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import ConfirmBankAccountScreen from './screens/ConfirmBankAccountScreen';

const account = (id: number, name: string) => ({
  id,
  name,
  achAccount: '1234',
  verificationStatus: 'VERIFIED',
  defaultAccount: id === 1,
});

test('a payment account that couldn’t be changed still shows the one that pays', async () => {
  const wallet = {
    creditCards: [],
    bankAccounts: [account(1, 'Checking'), account(2, 'Savings')],
    preFetchedCreditCards: [],
  };
  const get = async ({ url }: { url: string }) => ({ data: url === '/wallet' ? wallet : {} });
  let refuse = () => {};
  const refusal = Object.assign(new Error(), { response: { status: 422, data: { error: { code: 'NOT_NOW' } } } });
  const patch = () =>
    new Promise((_, reject) => {
      refuse = () => reject(refusal);
    });
  showCardScreen(ConfirmBankAccountScreen, { get, patch });
  const seeChosen = (name: RegExp) => screen.findByRole('radio', { name, checked: true });
  await seeChosen(/Checking/);
  fireEvent.click(screen.getByRole('radio', { name: /Savings/ }));
  await seeChosen(/Savings/);
  refuse();
  await seeChosen(/Checking/);
});

test('a step that is done while the member looks elsewhere leads on when they return', async () => {
  const wallet = { creditCards: [], bankAccounts: [account(1, 'Checking')], preFetchedCreditCards: [] };
  const get = async ({ url }: { url: string }) => ({ data: url === '/wallet' ? wallet : {} });
  let record = () => {};
  const post = () =>
    new Promise((resolve) => {
      record = () => resolve({ data: {} });
    });
  const others = { AuthorizedUsersScreen: () => 'The next step', Other: () => 'Another page' };
  showCardScreen(ConfirmBankAccountScreen, { get, post, put: post }, { isOnboarding: true }, others);
  await screen.findByText(/Checking/);
  await act(async () => fireEvent.click(screen.getByText('Confirm')));
  await act(async () => navigationRef.dispatch(StackActions.push('Other')));
  await act(async () => record());
  expect(navigationRef.getCurrentRoute()?.name).toBe('Other');
  await act(async () => navigationRef.goBack());
  await screen.findByText('The next step');
});
