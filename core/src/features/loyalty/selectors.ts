import type { RootState } from '@core/features/store/slices';
import { loyaltyUserApi } from './requests';
import type { LoyaltyReferral, LoyaltyUser } from './types';

const selectLoyaltyUserQuery = loyaltyUserApi.endpoints.loyaltyUser.select();

// Each selector gives undefined until the record has loaded.
const field =
  <Key extends keyof LoyaltyUser>(key: Key) =>
  (state: RootState) =>
    selectLoyaltyUserQuery(state).data?.[key];

const referralField =
  <Key extends keyof LoyaltyReferral>(key: Key) =>
  (state: RootState) =>
    selectLoyaltyUserQuery(state).data?.referral?.[key];

export const availablePointsSelector = field('availablePoints');
export const currentTierNameSelector = field('currentTierName');
export const linkedPartnersSelector = field('linkedPartners');
export const referralCodeSelector = referralField('code');
export const referralLinkSelector = referralField('link');
export const referralIntervalSelector = referralField('referralInterval');
export const referralIntervalProgressSelector = referralField('referralIntervalProgress');
export const overallReferralCountSelector = referralField('overallReferralCount');
export const referralTotalPointsEarnedSelector = referralField('totalPointsEarned');
export const referralProgramStatusSelector = referralField('referralProgramStatus');
export const referralCodeStatusSelector = referralField('referralCodeStatus');
