/** Part of a credit, a card or a bank account, in whole cents. */
export interface AccountAmount<Id> {
  id: Id;
  cents: number;
}

/** What an entry takes from a member or gives to them. Amounts are whole and never negative. */
export interface Amounts {
  points?: number;
  zelkCashCents?: number;
  rentCreditCents?: number;
  /** Part of the member's balance at Venmo. */
  venmoCents?: number;
  credit?: AccountAmount<string>;
  /** A card of the wallet. */
  card?: AccountAmount<number>;
  /** A bank account of the wallet. */
  bank?: AccountAmount<number>;
}

export type Category =
  | 'RENT'
  | 'MORTGAGE'
  | 'DINING'
  | 'GROCERY'
  | 'FITNESS'
  | 'PHARMACY'
  | 'SHOPPING'
  | 'RIDESHARE'
  | 'TRAVEL'
  | 'EXPERIENCES'
  /** A payment toward a card's balance. */
  | 'PAYMENT'
  /** Points sent to a partner. */
  | 'TRANSFER'
  /** Bonuses, credits and other redemptions. */
  | 'REWARDS';

/** One line of a member's activity. Every balance is a sum over these. */
export interface Entry {
  id: string;
  at: string;
  /** The title that the member reads. */
  description: string;
  category: Category;
  /** A merchant of the town or a hotel. */
  merchantId?: string;
  /** The price before any tender; negative for a refund, 0 when nothing was bought. */
  totalCents: number;
  spent: Amounts;
  received: Amounts;
  /** Until then the entry is pending: what it spent is gone, and what it earned isn't available yet. */
  postsAt?: string;
  /** The Zelk Cash use case whose monthly limit the entry counts toward. */
  useCase?: string;
  /** The id of the entry that this one refunds. */
  refundOf?: string;
  /** The id of the card's charge that this payment, or these points, pay off. */
  paysOff?: string;
  /** The merchant's offers that the member had claimed and used with this purchase. */
  offerIds?: string[];
}

export type CreditKind =
  'DINING' | 'FITNESS' | 'BLADE' | 'COLLECTION' | 'GIFT_CARD' | 'HOTEL' | 'FLIGHT' | 'HOME_DELIVERY';

/** A credit is used once: what a purchase leaves of it becomes a credit of its own. */
export interface Credit {
  id: string;
  /** The credit that this one was once part of. */
  partOf?: string;
  kind: CreditKind;
  description: string;
  valueCents: number;
  expiresAt: string;
  /** Pays for one whole item, such as a class, whatever it costs. */
  coversWholeItem?: boolean;
  /** Each condition lists the accepted values of one filter attribute; 1 is the brand, 2 the location. */
  conditions?: { type: number; values: string[] }[];
}

export interface Books {
  /** Oldest first. */
  entries: Entry[];
  credits: Credit[];
  openedAt: string;
  /** The start of the latest year whose predecessor's Zelk Cash has expired. */
  zelkCashExpiredAt?: string;
}
