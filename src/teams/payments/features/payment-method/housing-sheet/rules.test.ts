/*
 * Checks the order in which accounts are listed and the status that each one gets, with plain
 * objects that hold just the fields the rules read.
 */
import type { WalletAccount } from '@core/features/wallet/types';
import { getPaymentMethodStatus, sortByConstraint } from './rules';

const card = (id: number, fields: object) =>
  ({ id, cardNumber: `tok_${id}`, cardNumberLastFour: '0087', issuer: 'thirdparty', ...fields }) as WalletAccount;
const bank = (id: number, verificationStatus: string) =>
  ({ id, achAccount: '4321', verificationStatus, bankAccountSource: 'MANUALLY_LINKED' }) as WalletAccount;

const united = card(1, { cardProduct: 'UNITED_CARD', thirdPartyCardType: 'CREDIT_CARD' });
const credit = card(2, { thirdPartyCardType: 'CREDIT_CARD' });
const debit = card(3, { thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD' });
/**
 * A role other than the owner's, so the card counts as one of an authorized user.
 */
const sharedZelkCard = card(4, { isZelkCard: true, issuer: 'cardless', role: 'PARTNER' });

// The mortgage order doesn't name partner cards, so card 1 comes last there. Credit card 2 leads
// for rent once it is selected, but not for 'oon-mortgage'.
test.each([
  ['mortgage', undefined, [4, 3, 2, 1]],
  ['rent', undefined, [4, 1, 2, 3]],
  ['rent', credit, [2, 4, 1, 3]],
  ['oon-mortgage', credit, [4, 1, 2, 3]],
] as const)('the order for %s with %j selected', (useCase, selected, ids) => {
  expect(sortByConstraint([united, credit, debit, sharedZelkCard], useCase, selected).map(({ id }) => id)).toEqual(ids);
});

// Card 4 has a valid key and is refused for its role all the same. Bank account 5 fails only out
// of network, being linked by hand.
test.each([
  [bank(9, 'PENDING_MICRODEPOSIT_ACH'), false, 'verification-required', true],
  [bank(5, 'VERIFIED'), false, 'plaid-only', true],
  [bank(5, 'VERIFIED'), true, 'none', false],
  [sharedZelkCard, true, 'authorized-user', true],
  [credit, true, 'none', true],
  // A bank account has the same id and may pay.
  [card(5, {}), true, 'none', true],
])('the status of %j, in network: %p', (account, inNetwork, type, isDisabled) => {
  const inputs = { validPaymentMethodKeys: new Set(['w-4', 'w-bank-5']), inNetwork, isAuRentPaymentsEnabled: false };
  expect(getPaymentMethodStatus(account, inputs)).toEqual({ isDisabled, status: { type } });
});
