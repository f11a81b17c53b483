export interface EscrowTransaction {
  id: string;
  description: string;
  points: number;
  createdAt: string;
}

/** Points that a property owner awarded to a lease and that nobody has deposited yet. */
export interface EscrowPointAccount {
  /** "escrow_" and the lease id. */
  id: string;
  residenceName: string;
  availablePoints: number;
  /** The residents on this lease who are the signed-in member. */
  usersResidentIds: string[];
  transactions: EscrowTransaction[];
}

export interface Escrow {
  accounts: EscrowPointAccount[];
  userChoices: unknown[];
  campaignOffers: unknown[];
  awardHistory: unknown[];
}

export interface MaskedResidentConnection {
  residentId: string;
  maskedEmailByUserIdMap: Record<string, string>;
}

export interface LeaseResidents {
  residents: { id: string; name: string }[];
  maskedResidentConnections: MaskedResidentConnection[];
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
  id: string;
  shares: { residentId: string; name: string; pointAmount: number }[];
}
