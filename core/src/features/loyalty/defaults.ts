import { ZERO_POINTS } from '@core/services/format/money';
import { type LoyaltyReferral, type LoyaltyUser, type LoyaltyUserBasic, UserTierNames } from './types';

export const initialReferral: LoyaltyReferral = {
  code: '',
  link: '',
  overallReferralCount: 0,
  referralIntervalProgress: 0,
  referralInterval: 0,
  totalPointsEarned: 0,
  referralProgramStatus: 'ACTIVE',
  referralCodeStatus: 'ACTIVE',
};

export const initialLoyaltyUserBasic: LoyaltyUserBasic = {
  currentTierName: UserTierNames.BLUE,
  currentTierId: 1,
  tierGoodThrough: null,
  availablePoints: ZERO_POINTS,
  tierPoints: 0,
  tierSpend: 0,
};

/** A placeholder until the record loads. Its thresholds aren't the real ones, so never show them. */
export const initialLoyaltyUser: LoyaltyUser = {
  ...initialLoyaltyUserBasic,
  loyaltyId: '',
  categoryPoints: [],
  currentTierPointThreshold: 0,
  nextTierName: UserTierNames.SILVER,
  nextTierId: 2,
  nextTierPointThreshold: 250,
  nextTierSpendThreshold: 1000,
  pointTransferIncrement: 1000,
  numberOfTransactions: 0,
  statementPeriodCardSpendPoints: 0,
  pendingPoints: 0,
  hasActiveReferralCode: null,
  isEligibleForPendingPoints: false,
  lastStatementDate: null,
  nextStatementDate: null,
  lyftPoints: 0,
  linkedPartners: [],
  rentPoints: 0,
  referral: initialReferral,
  instantOffers: {},
  audienceMemberships: [],
};
