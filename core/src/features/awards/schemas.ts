import * as s from '@core/services/network/schema';
import { ALL_CAMPAIGN_TYPES } from './campaign-texts';
import type { AwardBundle, AwardClaim, EscrowAccount, LeaseResidents } from './types';

export const campaignTypeSchema = s.orElse(s.oneOf(...ALL_CAMPAIGN_TYPES), 'UNSUPPORTED_CAMPAIGN');

export const bundleSchema = s.object<AwardBundle>({
  id: s.string,
  items: s.array(s.object({ id: s.string, amount: s.number })),
});

export const escrowAccountSchema = s.object<EscrowAccount>({
  id: s.string,
  residenceName: s.withDefault(s.string, 'your home'),
  availablePoints: s.withDefault(s.number, 0),
  usersResidentIds: s.withDefault(s.array(s.string), []),
  transactions: s.withDefault(
    s.list(s.object({ description: s.string, points: s.number, createdAt: s.dateString })),
    [],
  ),
});

export const leaseResidentsSchema = s.object<LeaseResidents>({
  // Whoever was left out would lose their share of the points to the others.
  residents: s.array(s.object({ id: s.string, name: s.withDefault(s.string, 'Roommate') })),
  maskedResidentConnections: s.array(s.object({ residentId: s.string })),
});

export const claimSchema = s.object<AwardClaim>({
  id: s.string,
  campaignType: campaignTypeSchema,
  bundle: bundleSchema,
  claimedAt: s.dispensable(s.dateString),
});
