/*
 * Checks the rules behind the list of payment methods: keys, order, who may pay, and what is
 * chosen before the member presses anything. The cases reuse ids across cards and bank accounts on
 * purpose, since a mix-up of the two is what the keys have to prevent.
 */
import type { PaymentItem } from '@core/features/payment-checkout/payment-items';
import type { WalletAccount } from '@core/features/wallet/types';
import { automaticChoice, type Situation } from './automatic-choice';
import { toDisplayText } from './benefits';
import {
  findDisabledIds,
  getPaymentItemDisabledState,
  getPaymentItemKey,
  orderAccounts,
  promotePaymentItem,
  toSelection,
} from './payment-items';

const bank = (id: number) => ({ id, name: 'Bank', achAccount: '1', verificationStatus: 'VERIFIED' }) as WalletAccount;
const zelkCard = (id: number, role?: string) =>
  ({ id, issuer: 'cardless', isZelkCard: true, cardNumberLastFour: '1', brand: 'MASTERCARD', role }) as WalletAccount;
const debit = (id: number) =>
  ({
    id,
    issuer: 'thirdparty',
    thirdPartyCardType: 'DEBIT_CARD',
    cardNumberLastFour: '1',
    brand: 'VISA',
  }) as WalletAccount;
const wallet = (account: WalletAccount): PaymentItem => ({ kind: 'wallet', account });

/**
 * One of each kind; their keys are 'w-42', 'venmo' and 'bnpl-livble'.
 */
const items: PaymentItem[] = [wallet(debit(42)), { kind: 'venmo' }, { kind: 'bnpl', provider: 'livble' }];

test('a card and a bank account with the same id are told apart', () => {
  const [card, account] = [debit(42), bank(42)];
  expect(getPaymentItemKey(wallet(card))).not.toBe(getPaymentItemKey(wallet(account)));
  // Only the bank account is in the list, so the card gets an empty set although its id is 42 too.
  expect([...findDisabledIds(card, [account])]).toEqual([]);
  expect([...findDisabledIds(account, [account])]).toEqual([42]);
  expect(orderAccounts([card, account], account)).toEqual([account, card]);
});

test('a promoted way comes first; a key that nothing has changes nothing', () => {
  expect(promotePaymentItem(items, 'bnpl-livble').map(getPaymentItemKey)).toEqual(['bnpl-livble', 'w-42', 'venmo']);
  // `toBe` asks for the same array, not an equal one, so an unknown key must not cause a copy.
  expect(promotePaymentItem(items, 'w-7')).toBe(items);
});

test('the last method comes first, then what earns most; the member’s own card before another’s', () => {
  const accounts = [bank(1), debit(2), zelkCard(3, 'AUTHORIZED_USER'), zelkCard(4, 'OWNER'), bank(5)];
  // Bank account 5 leads as the last one used. Then come the member's own card 4, the other
  // person's card 3, debit card 2 and bank account 1, which would have been last together with 5.
  expect(orderAccounts(accounts, accounts[4]).map(({ id }) => id)).toEqual([5, 4, 3, 2, 1]);
});

// An authorized user is held back only while the flag is off, as the first two cases show. A
// disabled id adds a message, and the kind of card decides its words. Where the wording doesn't
// matter, any string will do.
test.each([
  [zelkCard(1, 'AUTHORIZED_USER'), [], false, { isDisabled: true, isAuthorizedUser: true }],
  [zelkCard(1, 'AUTHORIZED_USER'), [], true, { isDisabled: false, isAuthorizedUser: false }],
  [zelkCard(1, 'OWNER'), [], false, { isDisabled: false, isAuthorizedUser: false }],
  [
    zelkCard(1, 'AUTHORIZED_USER'),
    [1],
    false,
    { isDisabled: true, isAuthorizedUser: true, disabledMessage: expect.any(String) },
  ],
  [
    { ...debit(1), thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD' } as WalletAccount,
    [1],
    false,
    { isDisabled: true, isAuthorizedUser: false, disabledMessage: 'HSA and FSA cards can’t pay for housing' },
  ],
  [
    { ...debit(1), thirdPartyCardType: 'DISABLED' } as WalletAccount,
    [1],
    false,
    { isDisabled: true, isAuthorizedUser: false, disabledMessage: 'This card can’t be used right now' },
  ],
])('who may pay with %j', (account, disabled, isAuEnabled, expected) => {
  expect(getPaymentItemDisabledState(account, new Set(disabled), isAuEnabled)).toEqual(expected);
});

describe('what is chosen without a press', () => {
  // Debit card 1 and bank account 1 differ only in kind, so a choice that is matched by id alone
  // would end at 'w-1' instead of 'w-bank-1'.
  const offered = [wallet(debit(1)), wallet(bank(1)), wallet(bank(2)), { kind: 'bnpl', provider: 'flex' } as const];
  // Each case states only what differs from a member who is ready, hasn't chosen and can use
  // everything.
  const choose = (changes: Partial<Situation>) => {
    const chosen = automaticChoice({
      items: offered,
      isUsable: () => true,
      hasChosen: false,
      isReady: true,
      ...changes,
    });
    // Lets undefined through, so that "no choice" can be told from a key.
    return chosen && getPaymentItemKey(chosen);
  };
  // A selection as it is stored today. The older form in the cases below has just an id, and 2
  // belongs to a bank account alone.
  const persisted = toSelection(bank(1));

  // The last payment is tried before the remembered choice, and each must be both offered and
  // usable. With 'w-9' as the last key nothing matches, so 'w-bank-1' is taken. A choice by the
  // member or an incomplete list prevents any result, even where both hints would match.
  test.each<[string, Partial<Situation>, unknown]>([
    ['nothing is known', {}, undefined],
    ['the remembered choice', { persisted }, 'w-bank-1'],
    ['one that was stored before kinds were', { persisted: { kind: 'wallet', accountId: 2 } }, 'w-bank-2'],
    ['the last payment counts more', { persisted, lastUsedKey: 'w-bank-2' }, 'w-bank-2'],
    ['unless it matches nothing', { persisted, lastUsedKey: 'w-9' }, 'w-bank-1'],
    ['or can’t pay now', { persisted, lastUsedKey: 'w-bank-2', isUsable: (item) => item !== offered[2] }, 'w-bank-1'],
    ['a partner that is no longer offered', { persisted: { kind: 'bnpl', provider: 'afterpay' } }, undefined],
    ['the lists are not complete', { persisted, isReady: false }, undefined],
    ['the member has chosen', { persisted, lastUsedKey: 'w-bank-2', hasChosen: true }, undefined],
  ])('%s', (_, changes, expected) => expect(choose(changes)).toEqual(expected));
});

// A number becomes text when it is the value itself, but not as a `title`: there 3 is passed over
// for the label, and without a label the result is empty.
test.each([
  ['Earn', 'Earn'],
  [5, '5'],
  [{ title: 3, label: 'y' }, 'y'],
  [{ title: 3 }, ''],
  [null, ''],
])('an editor’s %j reads "%s"', (value, text) => expect(toDisplayText(value)).toBe(text));
