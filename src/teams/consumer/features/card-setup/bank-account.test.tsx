import { fireEvent, screen } from '@testing-library/react';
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
