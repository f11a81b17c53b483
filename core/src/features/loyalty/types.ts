import type { Points } from '@core/services/format/money';

/** Tier names as the service sends them. */
export const UserTierNames = {
  BLUE: 'Blue Tier',
  SILVER: 'Silver Tier',
  GOLD: 'Gold Tier',
  RODEDIZA: 'Rodediza Tier',
  VANTOR: 'Vantor Tier',
} as const;

export type TierType = keyof typeof UserTierNames;

/** Tier names as members read them. */
export const UserTierDisplayNames = {
  BLUE: 'Blue',
  SILVER: 'Silver',
  GOLD: 'Gold',
  RODEDIZA: 'Rodediza',
  VANTOR: 'Vantor',
} as const satisfies Record<TierType, string>;

export const ActivitySource = {
  POINTS: 'POINTS',
  CARD_TRANSACTIONS: 'CARD_TRANSACTIONS',
  TIERS: 'TIERS',
  CREDITS: 'CREDITS',
} as const;
export type ActivitySource = keyof typeof ActivitySource;

/** What points are converted for; each use case has its own rate. */
export const ConvertPointsUseCase = {
  AIP: 'AIP',
  RENT: 'RENT',
  MOBILE_DINING_CHECKOUT: 'MOBILE_DINING_CHECKOUT',
  TRAVEL: 'TRAVEL_PORTAL',
  BLADE: 'BLADE',
  RENT_CREDIT: 'RENT_CREDIT',
  PAY_WITH_POINTS: 'PAY_WITH_POINTS',
  GIFT_CARD: 'GIFT_CARD',
  LYFT: 'LYFT',
  STUDENT_LOAN: 'STUDENT_LOAN',
  STATEMENT_CREDIT: 'STATEMENT_CREDIT',
  STOREFRONT: 'STOREFRONT',
  BLACKLANE: 'BLACKLANE',
} as const;
export type ConvertPointsUseCase = (typeof ConvertPointsUseCase)[keyof typeof ConvertPointsUseCase];

export const AdditionalPointsEarnUseCase = {
  BLACKLANE: 'BLACKLANE',
  BLADE: 'BLADE',
  FLIGHTS: 'FLIGHTS',
  HOTELS: 'HOTELS',
} as const;
export type AdditionalPointsEarnUseCase = keyof typeof AdditionalPointsEarnUseCase;

/** Co-brand partners whose loyalty number can be linked from a card. */
export const PartnerId = { UNITED: 'UNITED' } as const;
export type PartnerId = keyof typeof PartnerId;

export const CreditBankTypes = { GIFT_CARD: 'GIFT_CARD', STOREFRONT: 'STOREFRONT' } as const;
export type CreditBankTypes = keyof typeof CreditBankTypes;

export interface LoyaltyReferral {
  code: string;
  link: string;
  overallReferralCount: number;
  referralIntervalProgress: number;
  referralInterval: number;
  totalPointsEarned: number;
  referralProgramStatus: string;
  /** "ACTIVE" or "SUSPENDED". */
  referralCodeStatus: string;
}

/** The member's points and status. */
export interface LoyaltyUser {
  loyaltyId: string;
  availablePoints: number;
  categoryPoints: { category: string; points: number }[];
  /** Points that count toward status. */
  tierPoints: number;
  /** Dollars that count toward status. */
  tierSpend: number;
  /** A `UserTierNames` value. */
  currentTierName: string;
  currentTierId: number;
  currentTierPointThreshold: number;
  /** The four `nextTier` fields are null at the highest tier. */
  nextTierName: string | null;
  nextTierId: number | null;
  nextTierPointThreshold: number | null;
  nextTierSpendThreshold: number | null;
  pointTransferIncrement: number;
  tierGoodThrough: string | null;
  numberOfTransactions: number;
  statementPeriodCardSpendPoints: number;
  /** Earned, but not yet part of `availablePoints`. */
  pendingPoints: number;
  hasActiveReferralCode: boolean | null;
  isEligibleForPendingPoints: boolean;
  lastStatementDate: string | null;
  nextStatementDate: string | null;
  lyftPoints: number;
  linkedPartners: { partner: string }[];
  rentPoints: number;
  referral: LoyaltyReferral;
  instantOffers: Record<string, unknown>;
  audienceMemberships: string[];
}

export interface LoyaltyUserBasic
  extends Pick<LoyaltyUser, 'currentTierName' | 'currentTierId' | 'tierGoodThrough' | 'tierPoints' | 'tierSpend'> {
  availablePoints: Points;
}

/** Send exactly one of the two amounts. */
export interface ConversionRequest {
  /** A `ConvertPointsUseCase` value. */
  useCase: string;
  pointAmount?: number;
  dollarAmount?: number;
  /** The partner whose rate applies. */
  partnerId?: string;
}

/** Dollars for points, or points for dollars. The `default` fields leave out any bonus; a missing field counts as 0. */
export interface PointsConversion {
  pointsValue?: number;
  defaultPointsValue?: number;
  pointsAmount?: number;
  defaultPointsAmount?: number;
}

export interface RewardsActivityEntry {
  uuid: string;
  activity: string;
  /** In dollars. */
  transactionAmount: number;
  rawTitle?: string;
  title: string;
  /** An icon token of the design system. */
  categoryIcon: string;
  categoryIconUrl?: string;
  category: string;
  /** Negative when points were spent. */
  totalPoints: number;
  viewState: string;
  categoryTheme?: { name: string; contentColor: string; contentColorInverse: string };
  pointState: string;
  benefits: { name: string; icon?: string; amount?: number }[];
  displayBenefits: boolean;
  datetime: string;
  merchantId?: string;
  /** Both are present when a card was involved. */
  cardId?: number;
  transactionId?: string;
}
