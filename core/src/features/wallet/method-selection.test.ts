import { confirmMethodSelection } from './method-selection';
import type { WalletBankAccount, WalletCreditCard } from './types';

const bank = (id: number, verificationStatus: string): WalletBankAccount => ({
  id,
  name: 'Checking',
  achAccount: '4321',
  verificationStatus,
});
const card: WalletCreditCard = {
  id: 1,
  uuid: 'c1',
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '4242',
  issuer: 'thirdparty',
};
const wallet = { bankAccounts: [bank(1, 'VERIFIED'), bank(2, 'UNVERIFIED')], thirdPartyCards: [card], zelkCards: [] };

const setUp = () => {
  const happened: string[] = [];
  const note = (name: string) => (value?: unknown) =>
    void happened.push(value === undefined ? name : `${name} ${value}`);
  const handlers = {
    onSelectBankAccount: ({ id }: WalletBankAccount) => note('bank')(id),
    onSelectCreditCard: ({ id }: WalletCreditCard) => note('card')(id),
    onConfirm: note('confirm'),
  };
  return { happened, handlers, sheet: { close: note('close'), setIsLoading: note('loading') }, note };
};

test.each([
  ['BANK_ACCOUNT', 1, ['bank 1', 'close', 'confirm']],
  ['BANK_ACCOUNT', 2, []],
  ['THIRD_PARTY_CARD', 1, ['card 1', 'close', 'confirm']],
  ['ZELK_MASTERCARD_V2', 1, ['close', 'confirm']],
])('choosing %s %i', async (type, id, expected) => {
  const { happened, handlers, sheet } = setUp();
  await confirmMethodSelection({ type, id }, wallet, handlers, sheet);
  expect(happened).toEqual(expected);
});

test('a confirmation that fails leaves the sheet open and usable', async () => {
  const { happened, handlers, sheet } = setUp();
  const onConfirmAsync = () => Promise.reject(new Error('refused'));
  const choice = confirmMethodSelection(
    { type: 'THIRD_PARTY_CARD', id: 1 },
    wallet,
    { ...handlers, onConfirmAsync },
    sheet,
  );
  await expect(choice).rejects.toThrow('refused');
  expect(happened).toEqual(['card 1', 'loading true', 'loading false']);
});
