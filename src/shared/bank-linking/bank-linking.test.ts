import { depositDigits, nicknameOf, padDepositAmountCents, startCase } from './rules';

test.each([
  ['FIRST BANK', 'FIRST BANK'],
  ['first_bankOf america', 'First Bank Of America'],
  ['Crédit-Agricole  d’Été', 'Credit Agricole D Ete'],
  ['checking', 'Checking'],
])('start case of %s', (text, written) => {
  expect(startCase(text)).toBe(written);
});

test.each([
  [{ typed: '  Rent money ', bankName: 'FIRST BANK, N.A.', accountType: 'checking' }, 'Rent money'],
  [{ typed: ' ', bankName: 'FIRST BANK, N.A.', accountType: 'checking' }, 'FIRST BANK Checking'],
  [{ accountType: 'checking' }, 'Checking'],
])('an account’s name from %j', (parts, name) => {
  expect(nicknameOf(parts)).toBe(name);
});

test('deposits are typed as the cents after "$0."', () => {
  expect(['1a2', '123', '', '$0.32', '0.', '.07'].map(depositDigits)).toEqual(['12', '12', '', '32', '', '07']);
  expect(['5', '05', '12', ''].map(padDepositAmountCents)).toEqual(['50', '05', '12', '']);
});
