import type { Points } from '@core/services/format/money';
import { enumOf } from '@core/services/utilities/enum-of';

export const AffiliateNameEnum = { RAKUTEN: 'rakuten' } as const;

/** How far the member's partner account is linked. It earns points once its payment method is set, too. */
export const AccountLinkStatusEnum = enumOf(
  'NO_USER',
  'USER_NOT_LINKED',
  'USER_INELIGIBLE',
  'USER_LINKED_PAYMENT_NOT_SET',
  'USER_LINKED_PAYMENT_SET',
  'USER_LINK_IN_PROGRESS',
  'USER_LINK_FAILED',
);
export type AccountLinkStatus = keyof typeof AccountLinkStatusEnum;

export interface WelcomeOffer {
  points: Points;
  isEarned: boolean;
}

export interface AffiliateAccount {
  /** The service may add values. */
  accountLinkStatus: AccountLinkStatus | (string & {});
  /** Of the linked partner account. */
  email?: string;
  /** For a first account at the partner. */
  welcomeOffer?: WelcomeOffer;
}

export interface Reward {
  rewardId: string;
  category: string;
  /** "6X points" */
  zelkRewardText: string;
}

export interface PortalMerchant {
  merchantId: string;
  merchantName: string;
  merchantLogoUrl?: string;
  /** Leads through the partner to the store, so that the purchase counts. The partner's own page does without it. */
  shoppingUrl?: string;
  rewards?: Reward[];
}

export type MerchantRewardItem = Reward & { merchantDetails: PortalMerchant };

/** Keeps the last card of a grid at half the row. */
export interface GridFiller {
  rewardId: string;
  isDummy: true;
}

export interface MerchantRewardsArgs {
  affiliateName: string;
  category?: string;
  search?: string;
  limit: number;
  offset: number;
  orderBy: 'POPULARITY' | 'REWARD';
}

/** The fields of a request that prove that the member reads an email address. */
export interface EmailOtpFields {
  otpCode: string;
  verificationId: string;
}
