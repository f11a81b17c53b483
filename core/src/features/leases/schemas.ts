import { bundleSchema } from '@core/features/awards/schemas';
import type {
  LeaseOption,
  LeaseRenewalOffer,
  LeaseRenewalOption,
  NewLeaseOffer,
  PropertyFee,
} from '@core/features/lease-management/types';
import * as s from '@core/services/network/schema';

const option = {
  leaseLengthMonths: s.number,
  monthlyRentCents: s.number,
  totalRentWithFeesCents: s.number,
  bundles: s.list(bundleSchema),
};

const offer = {
  leaseId: s.string,
  // A status that this version doesn't know must not hide the lease.
  status: s.string as s.Schema<never>,
  fees: s.withDefault(
    s.array(s.object<PropertyFee>({ feeId: s.string, name: s.string, amount: s.string })),
    [] as PropertyFee[],
  ),
};

export const renewalOfferSchema = s.object<LeaseRenewalOffer>({
  ...offer,
  campaignOfferEventId: s.string,
  leaseRenewalOptions: s.list(s.object<LeaseRenewalOption>({ ...option, leaseRenewalEventId: s.string })),
});

export const newLeaseOfferSchema = s.object<NewLeaseOffer>({ ...offer, option: s.object<LeaseOption>(option) });
