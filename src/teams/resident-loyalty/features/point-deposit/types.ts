import type { EscrowAccount, EscrowTransaction, MaskedResidentConnection } from '@core/features/awards/types';

export type EscrowPointAccount = EscrowAccount;

export interface Escrow {
  accounts: EscrowPointAccount[];
  userChoices: unknown[];
  campaignOffers: unknown[];
  awardHistory: unknown[];
}

export interface PointSplitRecipient {
  id: string;
  name: string;
  pointAmount: number;
  availableZelkMemberData?: MaskedResidentConnection;
  zelkMemberId?: string;
}

export type SplitType = 'equal-split' | 'manual-split';

export interface PointSplitForm {
  /** The bucket and the residents that the form was built for. */
  sourceKey: string;
  transactions: EscrowTransaction[];
  totalClaimablePoints: number;
  /** Negative when more is given than the bucket holds. */
  remainingClaimablePoints: number;
  recipients: PointSplitRecipient[];
}

export interface Deposit {
  accountId: string;
  recipients: { residentId: string; zelkMemberId?: string; pointAmount: number }[];
}

export interface DepositReceipt {
  id?: string;
  shares: {
    residentId: string;
    name: string;
    pointAmount: number;
    /** The resident has no account to put the points into yet. */
    isHeld?: boolean;
  }[];
}
