import type { Cents } from '@core/services/format/money';

export enum CreditCategory {
  Fitness = 1,
  Blade = 2,
  Collection = 4,
  GiftCards = 5,
  Hotel = 9,
}

export const ContentId = {
  MILESTONE_REWARDS: 'Milestone Rewards',
  PARTIAL_FITNESS_CREDIT: 'Partial Fitness Credit',
} as const;

/** Type 1 is the brand and type 2 the location; a checkout may add types of its own. */
export interface CreditAttribute {
  type: number;
  value: string;
}

export interface LoyaltyCreditType {
  id: string;
  category?: CreditCategory;
  /** The title. It may hold a "$" amount. */
  description?: string;
  /** Dollars, as text. */
  redemptionDetail?: string;
  /** 1: the credit pays for the whole item. */
  redemptionType?: number;
  conditions?: { attributes?: { value: string }[] }[];
}

export interface LoyaltyCreditInstance {
  id: string;
  expirationDate?: string;
  redeemedDate?: string;
  /** This instance's own value in dollars, as text. */
  redemptionDetail?: string;
  typeDetails?: LoyaltyCreditType;
  /** Added by the app: whether the current checkout may apply it. */
  isEligible?: boolean;
}

export interface FilteredCredits {
  validInstances: LoyaltyCreditInstance[];
  potentiallyValidInstances: LoyaltyCreditInstance[];
  invalidInstances: LoyaltyCreditInstance[];
}

/** The member's unused credits of one bank type, and their total. */
export interface CreditBank {
  typeId: string;
  balanceCents: Cents;
  instances: LoyaltyCreditInstance[];
}

export interface FormattedCredit {
  id: string;
  title?: string;
  expirationDate?: string;
  isEligible?: boolean;
  /** Dollars; present when above 0. */
  creditAmount?: number;
  /** Dollars; present when the credit covers only part of the price. */
  partialCreditAmount?: number;
}

/** How a kind of credit is drawn in a list. */
export interface CreditConfig {
  category: CreditCategory;
  /** An icon token of the design system. */
  icon: string;
  middle: { label: string };
  /** The key of the screen where it is spent. */
  screen: string;
}

export interface AvailableCreditItem {
  id: string;
  configKey: string;
  config: CreditConfig;
  isRedeemed: boolean;
  isExpired: boolean;
  /** "Redeemed Mar 4, 2027" */
  redemptionDate?: string;
  /** "Expires Mar 31, 2027" or "Expired Mar 31, 2027" */
  expirationDate?: string;
  description?: string;
}
