import type { WalletCardProduct } from './vocabulary';

export type ThirdPartyCardType =
  | 'CREDIT_CARD'
  | 'DEBIT_CARD'
  | 'CHARGE_CARD'
  | 'HSA_OR_FSA_DEBIT_CARD'
  /** The service has disabled the card for every use. */
  | 'DISABLED';

/** Any card: the program's own, another issuer's, a partner's, a health account's. */
export interface WalletCreditCard {
  id: number;
  uuid: string;
  alias?: string;
  brand: string;
  cardNumberLastFour: string;
  /** The value that stands for the card number; passed on unchanged, never shown. */
  cardNumber: string;
  /** "cardless" for the program's current card, "thirdparty" for another issuer's. */
  issuer: string;
  isZelkCard?: boolean;
  thirdPartyCardType?: ThirdPartyCardType;
  cardProduct?: WalletCardProduct;
  role?: string;
  isDefaultCard?: boolean;
  createTime?: string;
  isMembershipLinked?: boolean;
  /** Another member collects the card's points. */
  earnsElsewhere?: boolean;
  /** In dining rewards; `active` when they earn for this member's account. */
  enrollments?: { status: string; active: boolean }[];
  priority?: number;
  /** A picture of the card. */
  imageUrl?: string;
  /** The issuer's link that adds the card to the phone's own wallet. */
  addToWalletLink?: string;
}

export interface WalletBankAccount {
  id: number;
  /** Names the account in payments outside the network, as a card's `uuid` does. */
  accountId?: string | number;
  uuid?: string;
  name: string;
  /** The last four digits of the account number. */
  achAccount: string;
  defaultAccount?: boolean;
  /** "VERIFIED" when the account may pay. */
  verificationStatus: string;
  bankAccountSource?: 'PLAID' | 'MANUALLY_LINKED';
  plaidErrorCode?: string;
  isPlaidLinkEligible?: boolean;
}

export type VenmoInstrument = 'BALANCE' | 'BANK' | 'DEBIT' | 'CREDIT';

export interface VenmoLinkedAccount {
  username?: string;
  venmoUserId?: string | number;
  primaryFIType?: VenmoInstrument;
  primaryFILast4?: string;
  /** Money as the service writes it: "$12.50". */
  currentBalance?: string;
  secondaryFIType?: VenmoInstrument;
  secondaryFILast4?: string;
}

/** The app's own wallet method, made of the linked Venmo account. */
export interface VenmoPaymentMethod extends Omit<VenmoLinkedAccount, 'username'> {
  __source: 'venmo';
  id: number;
  uuid: string;
  alias: 'Venmo';
  /** Shown while the member has linked no account. */
  isPlaceholder?: boolean;
}

/** The records carry no common tag: a kind is told by the fields it has. */
export type WalletAccount = WalletCreditCard | WalletBankAccount | VenmoPaymentMethod;

export interface Wallet {
  creditCards: WalletCreditCard[];
  bankAccounts: WalletBankAccount[];
  preFetchedCreditCards: WalletCreditCard[];
  /** Something in it couldn't be read: an item that isn't listed may be there all the same. */
  isIncomplete?: boolean;
}
