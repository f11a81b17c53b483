import type { WalletAccount } from '@core/features/wallet/types';
import { buildVAccountParams, getVAccountEditParams } from './rules';

const bank = { id: 1, achAccount: '4321' } as WalletAccount;
const zelk = { id: 2, issuer: 'cardless', isZelkCard: true, cardNumberLastFour: '0087' } as WalletAccount;
const visa = { id: 1, issuer: 'thirdparty', cardNumberLastFour: '7063' } as WalletAccount;

test('only the Zelk Card carries the cash setting', () => {
  expect(buildVAccountParams(bank, true)).toStrictEqual({ paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' });
  expect(buildVAccountParams(zelk, true).useZelkCash).toBe(true);
});

test.each([
  ['cash beside another issuer’s card', visa, visa, undefined],
  ['cash beside the Zelk Card', zelk, zelk, { useZelkCash: true }],
  ['an unknown funding method', bank, undefined, { paymentPartyId: 1, paymentPartyType: 'BANK_ACCOUNT' }],
  ['a card with the bank account’s id', visa, bank, { paymentPartyId: 1, paymentPartyType: 'THIRD_PARTY_CARD' }],
  ['a switch to the Zelk Card', zelk, bank, { paymentPartyId: 2, paymentPartyType: 'ZELK_CARD', useZelkCash: true }],
])('the change for %s', (_, currentPaymentMethod, vAccountPaymentMethod, change) => {
  const funding = { currentPaymentMethod, vAccountPaymentMethod, currentZelkCashEnabled: true };
  expect(getVAccountEditParams({ ...funding, hasVAccount: true })).toStrictEqual(change);
  expect(getVAccountEditParams({ ...funding, hasVAccount: false })).toBeUndefined();
});
