/*
 * Holds the demo members' bank accounts, cards and balances, and gives other code access to them
 * by member id. The world keeps one record of accounts, filled with four members at first;
 * accountsOf reads from it and adds an empty entry for an id it doesn't know. purchaseCardsOf goes
 * through accountsOf as well, so asking for cards also creates that entry. Wallet and funds are
 * separate: a bank account's id links it to its balance.
 */
import type { Wallet, WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { piece } from '../../kit/world.ts';
import { cardArtUrl } from '../card/art.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID } from '../start/members.ts';

/** What a member can pay with, and what the banks know of it. */
export interface Accounts {
  /**
   * The wallet itself has no balances; they are in funds, under the id of the bank account.
   */
  wallet: Wallet;
  /** Cents in each bank account, by its id. */
  funds: Record<number, number>;
}

/**
 * Derives the accountId from the short id, so that each demo account needs just one number: 3101
 * ends up as the last group 000000003101. That group has twelve digits, eight of them zeros
 * written here, so the id must have four. An accountId given in the fields would win, as they are
 * spread last.
 */
const bank = (account: WalletBankAccount): WalletBankAccount => ({
  accountId: `b0a1c2d3-0000-4000-8000-00000000${account.id}`,
  ...account,
});

/**
 * Fills in what the demo cards have in common and derives the rest from the id: card 2101 gets the
 * token tok_2101 and a uuid that ends in 000000002101. As with the bank accounts, the id must have
 * four digits to keep the uuid's length, and two cards with the same id would share uuid and
 * token.
 */
const card = (fields: Omit<WalletCreditCard, 'uuid' | 'cardNumber' | 'createTime'>): WalletCreditCard => ({
  uuid: `c0a1c2d3-0000-4000-8000-00000000${fields.id}`,
  cardNumber: `tok_${fields.id}`,
  createTime: '2025-03-14T15:09:00.000Z',
  ...fields,
});

/**
 * Each bank account listed here needs an entry in its member's funds under the same id. Those
 * amounts are whole cents, with the last underscore standing where the decimal point would be:
 * 9_842_16 is 984216 cents, or 9,842.16 dollars. Bank accounts and cards have ids from different
 * ranges, 3101 and up against 2101 and up. Cards under preFetchedCreditCards are not yet among the
 * member's creditCards, so purchaseCardsOf doesn't return them.
 */
export const accounts = piece(
  'accounts',
  (): Record<string, Accounts> => ({
    [ADA_ID]: {
      wallet: {
        bankAccounts: [
          bank({
            id: 3101,
            name: 'Checking',
            achAccount: '4321',
            defaultAccount: true,
            verificationStatus: 'VERIFIED',
            bankAccountSource: 'PLAID',
            isPlaidLinkEligible: true,
          }),
          bank({
            id: 3102,
            name: 'Household',
            achAccount: '6650',
            verificationStatus: 'VERIFIED',
            bankAccountSource: 'MANUALLY_LINKED',
          }),
          bank({
            id: 3103,
            name: 'Savings',
            achAccount: '7788',
            verificationStatus: 'PENDING_MICRODEPOSIT_ACH',
            bankAccountSource: 'MANUALLY_LINKED',
          }),
        ],
        creditCards: [
          card({
            id: 2101,
            alias: 'Zelk Card',
            brand: 'MASTERCARD',
            cardNumberLastFour: '0087',
            issuer: 'cardless',
            isZelkCard: true,
            cardProduct: 'ZELK_MC_CARDLESS_SAPREL',
            role: 'OWNER',
          }),
          card({
            id: 2102,
            alias: 'Debit',
            brand: 'VISA',
            cardNumberLastFour: '9910',
            issuer: 'thirdparty',
            thirdPartyCardType: 'DEBIT_CARD',
            cardProduct: 'THIRD_PARTY_CARD',
          }),
        ],
        preFetchedCreditCards: [
          card({
            id: 2151,
            alias: 'Harbor Cash Back',
            brand: 'VISA',
            cardNumberLastFour: '3021',
            issuer: 'thirdparty',
            thirdPartyCardType: 'CREDIT_CARD',
            cardProduct: 'THIRD_PARTY_CARD',
          }),
          card({
            id: 2152,
            alias: 'Everyday',
            brand: 'AMEX',
            cardNumberLastFour: '1007',
            issuer: 'thirdparty',
            thirdPartyCardType: 'CREDIT_CARD',
            cardProduct: 'THIRD_PARTY_CARD',
          }),
          card({
            id: 2153,
            alias: 'Travel',
            brand: 'AMEX',
            cardNumberLastFour: '2004',
            issuer: 'thirdparty',
            thirdPartyCardType: 'CREDIT_CARD',
            cardProduct: 'THIRD_PARTY_CARD',
          }),
        ],
      },
      // The second one is where a payment of rent finds too little.
      funds: { 3101: 9_842_16, 3102: 312_40, 3103: 5_000_00 },
    },
    [BEN_ID]: {
      wallet: {
        bankAccounts: [
          bank({
            id: 3201,
            name: 'Everyday',
            achAccount: '2207',
            defaultAccount: true,
            verificationStatus: 'VERIFIED',
            bankAccountSource: 'PLAID',
            isPlaidLinkEligible: true,
          }),
        ],
        creditCards: [
          card({
            id: 2201,
            alias: 'Travel card',
            brand: 'VISA',
            cardNumberLastFour: '5518',
            issuer: 'thirdparty',
            thirdPartyCardType: 'CREDIT_CARD',
            cardProduct: 'THIRD_PARTY_CARD',
          }),
        ],
        preFetchedCreditCards: [],
      },
      funds: { 3201: 4_120_75 },
    },
    [CORA_ID]: {
      wallet: {
        bankAccounts: [
          bank({
            id: 3301,
            name: 'Checking',
            achAccount: '8834',
            defaultAccount: true,
            verificationStatus: 'VERIFIED',
            bankAccountSource: 'PLAID',
            isPlaidLinkEligible: true,
          }),
        ],
        creditCards: [
          card({
            id: 2301,
            alias: 'Zelk Card',
            brand: 'MASTERCARD',
            cardNumberLastFour: '4412',
            issuer: 'cardless',
            isZelkCard: true,
            cardProduct: 'ZELK_MC_CARDLESS_SAPREL',
            role: 'OWNER',
          }),
        ],
        preFetchedCreditCards: [],
      },
      funds: { 3301: 18_406_52 },
    },
    [DEV_ID]: {
      wallet: {
        bankAccounts: [
          bank({
            id: 3401,
            name: 'Checking',
            achAccount: '1596',
            defaultAccount: true,
            verificationStatus: 'VERIFIED',
            bankAccountSource: 'PLAID',
            isPlaidLinkEligible: true,
          }),
        ],
        creditCards: [
          card({
            id: 2401,
            alias: 'Everyday Visa',
            brand: 'VISA',
            cardNumberLastFour: '7063',
            issuer: 'thirdparty',
            thirdPartyCardType: 'CREDIT_CARD',
            cardProduct: 'THIRD_PARTY_CARD',
          }),
          card({
            id: 2402,
            alias: 'Zelk Card',
            brand: 'MASTERCARD',
            cardNumberLastFour: '2958',
            issuer: 'cardless',
            isZelkCard: true,
            cardProduct: 'ZELK_MC_CARDLESS_ELBRIN',
            imageUrl: cardArtUrl('ELBRIN', 'STANDARD_PACKAGING'),
            role: 'OWNER',
          }),
        ],
        preFetchedCreditCards: [],
      },
      funds: { 3401: 5_273_08 },
    },
  }),
);

/** A member who has just joined has an empty wallet. */
export function accountsOf(world: Parameters<typeof accounts>[0], memberId: string): Accounts {
  const all = accounts(world);
  // The empty entry is stored and not just returned, so that what a caller adds to it is still
  // there on the next call. A member who already has an entry keeps it unchanged.
  all[memberId] ??= {
    wallet: { bankAccounts: [], creditCards: [], preFetchedCreditCards: [] },
    funds: {},
  };
  // This is the stored object itself and no copy: changing a balance or a list in it changes the
  // member's accounts.
  return all[memberId];
}

/**
 * Types of card that purchaseCardsOf leaves out; adding one here removes such cards from every
 * purchase that relies on it. A card without a thirdPartyCardType passes, as card 2101 does. For
 * Ada the result is 2101 and the debit card 2102.
 */
const LIMITED_CARDS = ['DISABLED', 'HSA_OR_FSA_DEBIT_CARD'];

/** The cards that pay for any purchase. Health cards pay for health care alone. */
export const purchaseCardsOf = (world: Parameters<typeof accounts>[0], memberId: string) =>
  accountsOf(world, memberId).wallet.creditCards.filter(
    ({ thirdPartyCardType = '' }) => !LIMITED_CARDS.includes(thirdPartyCardType),
  );
