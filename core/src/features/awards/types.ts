export const AwardUnit = {
  fixedPointAmount: 'FIXED_POINT_AMOUNT',
  fixedAmountCents: 'FIXED_AMOUNT_CENTS',
  lyft: 'LYFT_CREDIT',
  collection: 'COLLECTION',
  fitness: 'ZELK_CREDIT',
  rent: 'RENT_CONCESSION',
  giftCard: 'GIFT_CARD',
  userChoice: 'USER_CHOICE',
  bundle: 'BUNDLE',
  zelkCash: 'ZELK_CASH',
} as const;
export type AwardUnit = (typeof AwardUnit)[keyof typeof AwardUnit];

/** The kinds that a member chooses between. */
export const ChooseAwardUnit = {
  fixedPointAmount: AwardUnit.fixedPointAmount,
  giftCard: AwardUnit.giftCard,
  rentConcession: AwardUnit.rent,
} as const;

export type AwardAmountStrategy = 'WEEKS_OF_RENT' | 'TRUE_WEEKS_OF_RENT' | 'USD_CENTS' | 'POINTS';

export interface AwardBundleItem {
  id: string;
  amount: number;
  unit: AwardUnit;
  amountStrategy: AwardAmountStrategy;
}

export interface AwardBundle {
  id: string;
  items: AwardBundleItem[];
}

/** A bundle with its items merged by unit, points first. */
export interface DisplayBundle extends AwardBundle {
  isFeatured: boolean;
}

export type CampaignType =
  | 'EARLY_LEASE_RENEWAL'
  | 'NEW_LEASE'
  | 'RESIDENT_BIRTHDAY'
  | 'RECURRENT_AWARDING'
  | 'RESIDENT_MOVE_IN_GIFT'
  | 'UNSUPPORTED_CAMPAIGN'
  | 'REFERRAL'
  | 'AUTOPAYMENT_PERFORMED';

/** An award that the member takes as one bundle of several. */
export interface AwardOption {
  id: string;
  campaignType: CampaignType;
  propertyName: string;
  bundles: AwardBundle[];
}

export interface UserChoice {
  /** That of the award option. */
  id?: string;
  userChoiceOptions?: { awardAmountStrategy: AwardAmountStrategy; awardAmount?: number; awardUnit?: AwardUnit }[];
}

export interface CampaignOffer {
  id: string;
  campaignType: CampaignType;
  offerExpiration: string;
}

export interface EscrowTransaction {
  id: string;
  description: string;
  points: number;
  createdAt: string;
}

/** Points that a property awarded to a lease and that nobody has deposited yet. */
export interface EscrowAccount {
  /** "escrow_" and the lease id. */
  id: string;
  residenceName: string;
  availablePoints: number;
  /** The residents on this lease who are the signed-in member. */
  usersResidentIds: string[];
  transactions: EscrowTransaction[];
}

export interface MaskedResidentConnection {
  residentId: string;
  /** Null for a member without an email address. */
  maskedEmailByUserIdMap: Record<string, string | null>;
}

/** Who can receive a share of a lease's points. */
export interface LeaseResidents {
  residents: { id: string; name: string }[];
  maskedResidentConnections: MaskedResidentConnection[];
}

export interface AwardClaim {
  id: string;
  awardOptionRewardId: string;
  campaignType: CampaignType;
  bundle: AwardBundle;
  claimedAt?: string;
}

/** `accounts` and `awardHistory` are absent where there are some and none can be read. */
export interface EscrowAccountsResponse {
  accounts?: EscrowAccount[];
  userChoices: UserChoice[];
  campaignOffers: CampaignOffer[];
  awardHistory?: AwardClaim[];
}
