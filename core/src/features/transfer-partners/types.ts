import type { EditorialTextRecord, InfoModalRecord, TextBlockRecord } from '@core/services/content/records';

/** Served through the points platform, or linked directly through the partner's own sign-in. */
export type PartnerType = 'POINTS_DOT_COM' | 'ZELK';

type Picture = { url: string } | null;

export interface TierBonusModelRecord {
  tier: { id: string; statusName: string; displayName: string };
  bonusType: string;
  bonusAmount: number | null;
}

export interface LoyaltyPartnerRecord {
  _modelApiKey: string;
  enabled: boolean;
  employeeOverride: boolean;
  logo: Picture;
  logoDark: Picture;
  loyaltyPartnerIcon: Picture;
  loyaltyPartnerIconDark: Picture;
  heroImage: Picture;
  /** Screens pass it as `recordId`. */
  id: string;
  /** The loyalty program's id: the key of memberships, transfers and maintenance alerts. */
  lpid: string;
  name: string;
  shortName: string;
  longName: string;
  loyaltyType: string;
  comingSoon: boolean;
  /** Markdown. */
  description: string;
  currencyNameLong: string;
  currencyNameShort: string;
  partnerType: PartnerType;
  transferBonus: number | null;
  enrollmentUrl: string | null;
  enableOneClickEnrollment: boolean;
  hideCtas: boolean;
  slug: string;
  /** Partner points for one Zelk Point. */
  pointConversionRatio: number;
  tieredTransferBonuses?: TierBonusModelRecord[];
  shortDescription: string;
}

export interface StatusMatchSection {
  statusName: string;
  terms?: EditorialTextRecord[];
  statusLength: string;
  minimumTransferAmount: number | null;
  splashModal: InfoModalRecord | null;
}

export interface DetailLabel {
  key: string;
  label: string;
}

/** A partner with everything that its page shows. */
export interface PartnerContent extends LoyaltyPartnerRecord {
  content?: TextBlockRecord[];
  /** Markdown. */
  transferTerms: string;
  unlinkingInstructions: string | null;
  /** The partner's own site must be told of an unlinking too. */
  unlinkingUrl: string | null;
  bonusStartTime: string | null;
  bonusEndTime: string | null;
  memberDetailKeyLabels?: DetailLabel[];
  statusMatch: StatusMatchSection | null;
}

export interface Membership {
  isRegistered: boolean;
  firstName?: string;
  lastName?: string;
  /** The account number at the partner. */
  memberId?: string;
  memberDetails?: Record<string, string | number | false | undefined> | null;
}

/** By `lpid`. */
export type Memberships = Record<string, Membership>;

export interface LinkingData {
  /** Where the partner's sign-in starts. */
  url: string;
  /** For a partner whose `url` needs a signed-in session. */
  loginUrl?: string;
}

export interface DirectLinkRequest {
  /** The partner's `lpid`. */
  partnerName: string;
  redirectUri: string;
  code: string;
  state?: string;
}

export interface TransferData {
  /** What arrives at the partner, with any active bonus. */
  transferredAmount: number;
  transferRatio?: number;
  pointTransferIncrement?: number;
  transferBonusDetails?: {
    multiplier?: number;
    cumulativeAmountLimit?: number;
    userCurrentBonusUsage?: number;
    fixedAddition?: number;
    zelkTier?: string;
  };
  /** A bonus that starts later. */
  previewTransferBonus?: { bonusStartTime?: string; multiplier?: number; transferAmount?: number };
}

export interface TransferDetails {
  amountToTransfer: number;
  transferRatio: number;
  pointTransferIncrement: number;
  bonusDetails?: {
    multiplier: number;
    multiplierPercentage: number;
    limit: number;
    usage: number;
    fixedAddition: number;
    zelkTier: string;
  };
  previewTransferBonus?: {
    bonusStartTime?: string;
    multiplier?: number;
    multiplierPercentage: number;
    baseAmount: number;
    transferAmount: number;
  };
}

export interface TransferRequest {
  token: null;
  extraDeviceInfo: { activateStatusMatch: boolean; deviceTokens: string[]; seonFingerprint?: string };
  configID: number;
  activateStatusMatch: boolean;
}

export interface Transfer {
  transactionId: string;
  status?: string;
  lpId?: string;
  /** Zelk Points. */
  amount?: number;
  receivedAmount?: number;
  accountNumber?: string;
}

export interface UpgradeData {
  /** Dollars. */
  zelkCashCost: number;
  /** Dollars. */
  currentZelkCash: number;
  percentageBonus: number;
}

export interface UpgradeOffer {
  upgradeData: UpgradeData;
  isEligibleForUpgrade: boolean;
  isUpgraded: boolean;
  startDate?: string;
  offerEndTime?: string;
}

export interface DirectEarnDetails {
  /** The partners that points go to automatically. */
  enabledLpIds: string[];
}
