import * as s from '@core/services/network/schema';
import { ALL_CAMPAIGN_TYPES } from './campaign-texts';
import type { AwardBundle, AwardClaim } from './types';

export const campaignTypeSchema = s.orElse(s.oneOf(...ALL_CAMPAIGN_TYPES), 'UNSUPPORTED_CAMPAIGN');

export const bundleSchema = s.object<AwardBundle>({
  id: s.string,
  items: s.array(s.object({ id: s.string, amount: s.number })),
});

export const claimSchema = s.object<AwardClaim>({
  id: s.string,
  campaignType: campaignTypeSchema,
  bundle: bundleSchema,
  claimedAt: s.dateString,
});
