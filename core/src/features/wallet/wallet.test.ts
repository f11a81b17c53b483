/*
 * Checks the wallet's pure rules: which cards count as what, which methods a payment accepts, how
 * methods are named, what they cost, and how Venmo pays. The cards and bank accounts built at the
 * top are shared by the tests and never changed, and the expected lists hold those same objects.
 * Lists are compared with toEqual, so the order of accepted and disabled methods is part of what
 * is tested. Several tables run one set of methods through different rules to show where the rules
 * part.
 */
import { filterPaymentMethodsForBnpl, getFilteredPaymentMethods, isSupportedV2 } from './accepted-methods';
import { getBankAccountSourceCounts, sortMethodCards } from './bank-accounts';
import { getZelkFeeAmount } from './card-fee';
import {
  applicationFeesConstraint,
  bookingConstraint,
  gymConstraint,
  type LedgerAcceptance,
  mortgageConstraint,
  partWallet,
  pharmacyConstraint,
  rentConstraint,
  soulCycleConstraint,
  storefrontConstraint,
  type WalletLists,
} from './constraints';
import {
  checkIsFlexEligibleDebitCard,
  checkIsZelkCardV2,
  checkIsZelkCreditCard,
  isDebitCard,
  isZelkCard,
  selectCreditCard,
  selectDebitCard,
  selectZelkV2Card,
} from './item-tests';
import { getWalletMethodFeeText } from './method-fees';
import { formatCardName, getMethodName } from './method-names';
import { isPaymentSourceAutopay, isPaymentSourceBiweekly } from './payment-labels';
import { maskLoanNumber, truncateString } from './texts';
import type { VenmoLinkedAccount, WalletBankAccount, WalletCreditCard } from './types';
import {
  checkIsVenmoBalanceTooLow,
  formatVenmoPaymentMethodSubtitle,
  getVenmoBackupPaymentMethodLast4,
  getVenmoFundingSourceForPayment,
  mapVenmoBalanceToPaymentMethod,
} from './venmo';
import type { AcceptedPaymentMethod } from './vocabulary';

/**
 * Cards and bank accounts draw on one counter, so no two fixtures share an id unless a test sets
 * it.
 */
let id = 0;
/**
 * A third-party Visa by default; the fields come last and override anything, the id included.
 */
const card = (fields: Partial<WalletCreditCard>): WalletCreditCard => {
  id += 1;
  return {
    id,
    uuid: `c${id}`,
    brand: 'VISA',
    cardNumber: 'tok',
    cardNumberLastFour: '4242',
    issuer: 'thirdparty',
    ...fields,
  };
};
const bank = (verificationStatus: string, fields: Partial<WalletBankAccount> = {}): WalletBankAccount => {
  id += 1;
  return { id, name: 'Checking', achAccount: '4321', verificationStatus, ...fields };
};

const zelk = card({ issuer: 'cardless', isZelkCard: true, role: 'OWNER' });
const shared = card({ issuer: 'cardless', isZelkCard: true, role: 'PARTNER' });
/**
 * Flagged as a Zelk Card but with another issuer than the two above, which is what sets the
 * families of tests apart.
 */
const oldZelk = card({ issuer: 'duder', isZelkCard: true });
const credit = card({ thirdPartyCardType: 'CREDIT_CARD' });
const mastercard = card({ thirdPartyCardType: 'CREDIT_CARD', brand: 'MASTERCARD' });
const debit = card({ thirdPartyCardType: 'DEBIT_CARD' });
const charge = card({ thirdPartyCardType: 'CHARGE_CARD', brand: 'AMEX' });
const health = card({ thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD', brand: 'MASTERCARD' });
/**
 * Its network is one that the mortgage accepts, so only the DISABLED type can be the reason to
 * refuse it.
 */
const off = card({ thirdPartyCardType: 'DISABLED', brand: 'MASTERCARD' });
const verified = bank('VERIFIED');
const unverified = bank('PENDING_MICRODEPOSIT_ACH');

test('the three families of tests count cards each in their own way', () => {
  expect([zelk, oldZelk].map(checkIsZelkCardV2)).toEqual([true, false]);
  expect([zelk, oldZelk, credit].map(checkIsZelkCreditCard)).toEqual([true, true, false]);
  // isZelkCard goes by more than the field of the same name, which is true on this card.
  expect([isZelkCard(oldZelk), selectZelkV2Card(oldZelk)]).toEqual([false, false]);
  // A health card is a debit card to one family and a credit card to another, so the helpers can't
  // be swapped for each other.
  expect([isDebitCard(health), selectCreditCard(health)]).toEqual([true, true]);
  expect([selectDebitCard(health), checkIsFlexEligibleDebitCard(health)]).toEqual([false, false]);
  expect(isDebitCard(undefined)).toBe(false);
});

describe('what a payment accepts', () => {
  const lists = partWallet({
    creditCards: [zelk, credit, mastercard, debit, off, health],
    bankAccounts: [verified, unverified],
  });
  // By default the ledger has loaded and accepts nothing, so each case states only what differs.
  const ledger = (fields: Partial<LedgerAcceptance>): LedgerAcceptance => ({
    methods: [],
    acceptsZelkCard: false,
    isLoading: false,
    hasFailed: false,
    ...fields,
  });

  // The columns are title, ledger, whether it is a bill payment, accepted and disabled. While the
  // ledger loads or after it failed, ordinary cards and verified accounts stay open, and the Zelk
  // Card follows acceptsZelkCard. Bill pay takes the Zelk Card even though its ledger lists
  // nothing and says no to it. The unverified account, the disabled card and the health card are
  // refused in all four.
  test.each<[string, LedgerAcceptance, boolean, unknown[], unknown[]]>([
    [
      'a ledger that takes ACH alone',
      ledger({ methods: ['ACH'] }),
      false,
      [verified],
      [zelk, unverified, debit, credit, mastercard, off, health],
    ],
    [
      'a ledger that loads',
      ledger({ isLoading: true, acceptsZelkCard: true }),
      false,
      [zelk, verified, debit, credit, mastercard],
      [unverified, off, health],
    ],
    [
      'a ledger that can not be read',
      ledger({ hasFailed: true }),
      false,
      [verified, debit, credit, mastercard],
      [zelk, unverified, off, health],
    ],
    ['bill pay', ledger({}), true, [zelk, verified, debit, credit, mastercard], [unverified, off, health]],
  ])('rent with %s', (_, acceptance, isBillPay, accepted, disabled) => {
    expect(rentConstraint(lists, acceptance, isBillPay)).toEqual({
      acceptedPaymentMethods: accepted,
      disabledPaymentMethods: disabled,
    });
  });

  // The charge card goes with debit, not with credit, and the health card with neither.
  test.each<[AcceptedPaymentMethod, unknown[]]>([
    ['THIRD_PARTY_DEBIT_CARD', [debit, charge]],
    ['THIRD_PARTY_CREDIT_CARD', [credit]],
  ])('a property that takes only %s lists the cards it supports', (scope, accepted) => {
    const cards = [credit, debit, charge, health];
    const methods = [scope];
    const rent = rentConstraint(partWallet({ creditCards: cards, bankAccounts: [] }), ledger({ methods }));
    expect(rent.acceptedPaymentMethods).toEqual(accepted);
    // The same scope must give the same cards through both functions, or two screens could
    // disagree about one property.
    expect(getFilteredPaymentMethods(cards, methods)).toEqual(accepted);
  });

  // An empty last column doesn't mean that all was accepted. A booking, for instance, takes
  // neither the health card nor the bank accounts and leaves them out of both lists, while the gym
  // and the application fees show what they refuse as disabled.
  test.each<[string, (lists: WalletLists) => ReturnType<typeof bookingConstraint>, unknown[], unknown[]]>([
    ['a booking, a ride or a meal', bookingConstraint, [zelk, credit, mastercard, debit], []],
    ['SoulCycle', soulCycleConstraint, [zelk, credit, mastercard], []],
    ['a gym', gymConstraint, [zelk, credit, mastercard, debit, verified], [unverified, off, health]],
    ['the delivery store', storefrontConstraint, [zelk, credit, mastercard, debit, health], []],
    ['a pharmacy order', pharmacyConstraint, [zelk, credit, mastercard], []],
    [
      'application fees',
      applicationFeesConstraint,
      [zelk, debit, credit, mastercard],
      [verified, unverified, off, health],
    ],
  ])('%s', (_, rule, accepted, disabled) => {
    expect(rule(lists)).toEqual({ acceptedPaymentMethods: accepted, disabledPaymentMethods: disabled });
  });

  test('a mortgage', () => {
    // The shared card is put in by hand because the wallet above was built without one.
    const withShared = { ...lists, zelkCards: [zelk, shared] };
    // Among credit cards the Mastercard is accepted and the Visa refused. The second argument
    // decides on the partner's card alone: with false it leads the disabled list, with true it is
    // accepted.
    expect(mortgageConstraint(withShared, false)).toEqual({
      acceptedPaymentMethods: [zelk, mastercard, debit, verified],
      disabledPaymentMethods: [shared, credit, off, health, unverified],
    });
    expect(mortgageConstraint(withShared, true).acceptedPaymentMethods).toContain(shared);
  });

  test('a property and a pay-over-time partner', () => {
    // The current Zelk Card passes though the scope names only ACH, unlike in rentConstraint,
    // which disabled it for such a ledger. The old one gets no such pass.
    expect([zelk, verified, oldZelk, credit].map((method) => isSupportedV2(method, ['ACH']))).toEqual([
      true,
      true,
      false,
      false,
    ]);
    expect(isSupportedV2(health, ['THIRD_PARTY_DEBIT_CARD', 'THIRD_PARTY_CREDIT_CARD'])).toBe(false);
    // Methods found ineligible are put before those that came in as disabled, so the verified
    // account stands ahead of the disabled card.
    expect(filterPaymentMethodsForBnpl('flex', [debit, health, verified], [off])).toEqual({
      eligibleMethods: [debit],
      disabledMethods: [health, verified, off],
      disabledMessage: 'Not eligible for installment payments',
    });
  });
});

// An empty alias counts as none, and the network is matched in any case. "constructor" is a name
// that every plain object inherits, so a lookup that ignored own keys would return a function
// instead of "Card". For the Zelk and health cards the kind wins over the network.
test.each<[string, WalletCreditCard | WalletBankAccount]>([
  ['Travel card', card({ alias: 'Travel card' })],
  ['Visa', card({ alias: '' })],
  ['Mastercard', card({ brand: 'mastercard' })],
  ['Card', card({ brand: 'constructor' })],
  ['Zelk Card', card({ isZelkCard: true, brand: 'MASTERCARD', issuer: 'cardless' })],
  ['HSA/FSA card', health],
  ['Checking', verified],
])('a method is called %s', (name, method) => expect(getMethodName(method)).toBe(name));

test('a receipt names a card by its network', () =>
  expect([formatCardName('AMEX', '1005'), formatCardName(undefined, '1005')]).toEqual([
    'Amex ••••1005',
    'Card ••••1005',
  ]));

test('fees are found among the method’s own kind', () => {
  // Both entries carry the number 7, one as a card and one as a bank account; a search by id alone
  // would give the account the card's fee.
  const schedule = [
    { paymentMethod: 'CARD', chargeType: 'PERCENTAGE' as const, feeValue: 3, cardId: 7 },
    { paymentMethod: 'ACH', chargeType: 'FIXED_AMOUNT' as const, feeValue: 5, bankAccountId: 7 },
  ];
  expect(getWalletMethodFeeText(schedule, card({ id: 7 }), true)).toBe('250 pts • 3% transaction fee (min $3)');
  // The space at the end belongs to the text that is returned.
  expect(getWalletMethodFeeText(schedule, bank('VERIFIED', { id: 7 }), true)).toBe('250 pts • $5 transaction fee ');
  expect(getWalletMethodFeeText(schedule, card({ id: 7 }), true, true)).toBe(
    '3 Atmos Points per $1 • 3% transaction fee',
  );
  // Without an entry for the card there is no text at all, not a fee of zero.
  expect(getWalletMethodFeeText(schedule, card({ id: 8 }))).toBe('');
  expect([0, 50, 100].map((amount) => getZelkFeeAmount(amount))).toEqual([0, 1.5, 3]);
  // Three percent of 50 is 1.5, but a third-party card pays at least 3, the minimum that the text
  // above announces.
  expect(getZelkFeeAmount(50, 'THIRD_PARTY_CARD')).toBe(3);
});

describe('Venmo', () => {
  const linked = (fields: VenmoLinkedAccount = {}) => {
    const method = mapVenmoBalanceToPaymentMethod({ username: 'ada-m', venmoUserId: 9, ...fields });
    // Narrows the type, and fails loudly if the defaults ever stop counting as a linked account.
    if (!method) throw new Error('not linked');
    return method;
  };
  const balance: VenmoLinkedAccount = { primaryFIType: 'BALANCE', secondaryFIType: 'CREDIT', secondaryFILast4: '5678' };

  test('gets one negative id a name, and none without an account', () => {
    expect(linked().id).toBe(linked().id);
    // "ben" is short enough for its hash to stay positive and be flipped; the longer names
    // overflow 32 bits on the way.
    expect(['ada-m', 'ben', 'zzzzzzzz'].every((username) => linked({ username }).id < 0)).toBe(true);
    expect(mapVenmoBalanceToPaymentMethod({ username: 'ada-m' })).toBeUndefined();
  });

  // The last two columns are the funding source and the digits to show, which are undefined when
  // the balance pays. Text that is no number must lead to the backup, and a primary bank pays even
  // though the balance would do.
  test.each<[string, VenmoLinkedAccount, string | undefined, string | undefined]>([
    ['the exact balance', { ...balance, currentBalance: '$1,200.00' }, 'VENMO_BALANCE', undefined],
    ['too small a balance', { ...balance, currentBalance: '$12.50' }, 'VENMO_CREDIT', '5678'],
    ['a balance that is no number', { ...balance, currentBalance: 'soon' }, 'VENMO_CREDIT', '5678'],
    [
      'a bank, whatever the balance',
      { primaryFIType: 'BANK', primaryFILast4: '1234', currentBalance: '$9000' },
      'VENMO_ACH',
      '1234',
    ],
  ])('pays 1200 from %s', (_, account, source, last4) => {
    expect(getVenmoFundingSourceForPayment(linked(account), 1200)).toBe(source);
    expect(getVenmoBackupPaymentMethodLast4(linked(account), 1200)).toBe(last4);
  });

  // An unreadable balance is not called too low, since NaN is not less than 1200, although it
  // doesn't cover the payment either. With a backup the answer is false however small the balance.
  test.each<[string, VenmoLinkedAccount, boolean]>([
    ['too little', { currentBalance: '$1,199.99' }, true],
    ['just enough', { currentBalance: '$1,200.00' }, false],
    ['unreadable', { currentBalance: 'soon' }, false],
    ['too little, with a backup', { currentBalance: '$12.50', secondaryFIType: 'CREDIT' }, false],
  ])('can’t pay 1200 from a balance that is %s: %j', (_, account, isTooLow) => {
    const method = linked({ primaryFIType: 'BALANCE', ...account });
    expect(checkIsVenmoBalanceTooLow(method, 1200)).toBe(isTooLow);
  });

  test('is described by what pays', () => {
    const full = { ...balance, currentBalance: '$12.50' };
    expect(formatVenmoPaymentMethodSubtitle(linked(full))).toBe('Balance $12.50 • Backup: Credit 5678');
    expect(formatVenmoPaymentMethodSubtitle(linked({ primaryFIType: 'BANK', primaryFILast4: '1234' }))).toBe(
      'Bank 1234',
    );
    // With no balance text and no digits there is nothing to say, so the subtitle is empty.
    expect(formatVenmoPaymentMethodSubtitle(linked({ primaryFIType: 'BALANCE' }))).toBe('');
  });
});

test('texts, sources and order', () => {
  // Four digits are left as they are, ten get six stars, and fourteen get seven, not ten.
  expect(['1234', '1234567890', '12345678901234'].map(maskLoanNumber)).toEqual(['1234', '******7890', '*******1234']);
  // The limit of 8 includes the three dots, which leaves five characters of the text.
  expect(truncateString('0123456789', 8)).toBe('01234...');
  // A space or an underscore may part the words but a hyphen may not, and a longer word that
  // merely begins the same way doesn't count.
  expect(['AUTO PAY', 'auto_pay', 'AUTOPAYMENT', 'auto-pay'].map(isPaymentSourceAutopay)).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(isPaymentSourceBiweekly('BI-WEEKLY payment')).toBe(true);
  // An account that names no source is counted as not from Plaid.
  expect(
    getBankAccountSourceCounts([bank('VERIFIED', { bankAccountSource: 'PLAID' }), bank('VERIFIED')]),
  ).toMatchObject({ plaidCount: 1, nonPlaidCount: 1 });
  const sorted = sortMethodCards([
    card({ brand: 'VISA', priority: 1 }),
    card({ brand: 'VISA' }),
    card({ brand: 'AMEX', priority: 1 }),
  ]);
  // Cards without a priority come first. The two that share priority 1 are ordered by brand, since
  // they went in with VISA ahead of AMEX.
  expect(sorted.map(({ brand, priority }) => `${brand}${priority ?? ''}`)).toEqual(['VISA', 'AMEX1', 'VISA1']);
});
