import { bundleSchema } from '@core/features/awards/schemas';
import type { AwardBundle } from '@core/features/awards/types';
import type {
  LeaseOption,
  LeaseRenewalOffer,
  LeaseRenewalOption,
  NewLeaseOffer,
  PropertyFee,
} from '@core/features/lease-management/types';
import * as s from '@core/services/network/schema';
import { LeaseRenewalStatus, NewLeaseStatus } from './statuses';

const option = {
  leaseLengthMonths: s.number,
  monthlyRentCents: s.optional(s.number),
  totalRentWithFeesCents: s.optional(s.number),
  bundles: s.withDefault(s.list(bundleSchema), [] as AwardBundle[]),
};

const feesSchema = s.array(
  s.object<PropertyFee>({ feeId: s.string, name: s.withDefault(s.string, 'Property fee'), amount: s.string }),
);

const offer = {
  leaseId: s.string,
  // A status that this version doesn't know must not hide the lease.
  status: s.optional(s.string) as s.Schema<never>,
  // Without all of them there is no estimate, but an offer to take.
  fees: (value: unknown, path?: string) => s.dispensable(feesSchema)(value, path) ?? [],
  selectedBundleId: s.optional(s.string),
};

const renewalOfferFields = s.object<LeaseRenewalOffer>({
  ...offer,
  campaignOfferEventId: s.string,
  selectedLeaseRenewalEventId: s.optional(s.string),
  leaseRenewalOptions: s.withDefault(
    s.list(s.object<LeaseRenewalOption>({ ...option, leaseRenewalEventId: s.string })),
    [] as LeaseRenewalOption[],
  ),
});

/** Where the service states no status, the term that the member has chosen tells it. */
export const renewalOfferSchema: s.Schema<LeaseRenewalOffer> = (value, path) => {
  const { status, ...rest } = renewalOfferFields(value, path);
  const { ESIGN_OFF_PENDING, ESIGN_OFF_NONE } = LeaseRenewalStatus;
  return { ...rest, status: status ?? (rest.selectedLeaseRenewalEventId ? ESIGN_OFF_PENDING : ESIGN_OFF_NONE) };
};

const newLeaseOfferFields = s.object<NewLeaseOffer>({ ...offer, option: s.dispensable(s.object<LeaseOption>(option)) });

const STATUS_BY_STATE = new Map<string | undefined, NewLeaseStatus>([
  ['APPLIED', NewLeaseStatus.ESIGN_OFF_APPLIED],
  ['SIGNED', NewLeaseStatus.ESIGN_OFF_SIGNED],
  ['MOVED_IN', NewLeaseStatus.ESIGN_OFF_MOVED_IN],
]);

/** The same for a new lease, by its state. */
export const newLeaseOfferSchema: s.Schema<NewLeaseOffer> = (value, path) => {
  const { status, ...rest } = newLeaseOfferFields(value, path);
  const byState = STATUS_BY_STATE.get(rest.newLeaseSelectionState) ?? NewLeaseStatus.ESIGN_OFF_APPROVED;
  return { ...rest, status: status ?? byState };
};
