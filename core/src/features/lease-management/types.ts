import type { AwardBundle } from '@core/features/awards/types';
import type { LeaseRenewalStatus, NewLeaseStatus } from '@core/features/leases/statuses';

export interface PropertyFee {
  feeId: string;
  name: string;
  /** Dollars for one unit, as text: "1,200.00". */
  amount: string;
  isRequired: boolean;
  frequencyCode: 'once' | 'monthly' | (string & {});
  maxCount?: number;
}

/** One way to take a lease: its length, price and signing rewards. */
export interface LeaseOption {
  leaseLengthMonths: number;
  /** YYYY-MM-DD */
  startDate?: string;
  endDate?: string;
  /** Not every property states its prices here; the lease does. */
  monthlyRentCents?: number;
  /** The rent and the required monthly fees. */
  totalRentWithFeesCents?: number;
  bundles: AwardBundle[];
}

export interface LeaseRenewalOption extends LeaseOption {
  leaseRenewalEventId: string;
}

interface LeaseOfferBase {
  leaseId: string;
  /** The deadline for deciding and signing. */
  expirationTime?: string;
  fees: PropertyFee[];
  selectedBundleId?: string;
  /** How a rent concession is spread over the lease. */
  amortizationStrategy?: string;
  isPrimaryLeaseholder?: boolean;
  leaseHolderName?: string;
  isZelkPreferred?: boolean;
  unlockedZelkTier?: string;
}

export interface LeaseRenewalOffer extends LeaseOfferBase {
  status: LeaseRenewalStatus;
  campaignOfferEventId: string;
  /** The term that the member has chosen already. */
  selectedLeaseRenewalEventId?: string;
  /** The first is the default choice. */
  leaseRenewalOptions: LeaseRenewalOption[];
}

export interface NewLeaseOffer extends LeaseOfferBase {
  status: NewLeaseStatus;
  newLeaseSelectionState?: string;
  /** The terms, once there are any. */
  option?: LeaseOption;
}

export interface ManagedLease {
  leaseId: string;
  propertyMarketingName: string;
  unitName?: string;
  /** The lease of the home that the member lives in now. */
  isCurrentLease: boolean;
  propertyId?: string | number;
  address?: string;
  propertyImages?: { url: string }[];
  numberOfBedrooms?: number;
  numberOfBathrooms?: number;
  squareFeet?: number;
  /** YYYY-MM-DD */
  startDate?: string;
  endDate?: string;
  monthlyRentCents?: number;
  leasingContactEmail?: string;
  leaseRenewalOffer?: LeaseRenewalOffer;
  newLeaseOffer?: NewLeaseOffer;
}

export type LeaseEntry =
  | { type: 'lease-renewal'; lease: ManagedLease; offer: LeaseRenewalOffer }
  | { type: 'new-lease'; lease: ManagedLease; offer: NewLeaseOffer }
  | { type: 'my-lease'; lease: ManagedLease; offer?: undefined };

export type LeaseVariant = LeaseEntry['type'];

export interface Roommate {
  residentId: string;
  firstName?: string;
  lastName?: string;
}

export interface HouseholdInformation {
  numberOfBedrooms?: number;
  numberOfBathrooms?: number;
  squareFeet?: number;
  /** Everyone on the lease. */
  roommates: Roommate[];
}

/** An application to rent a listed unit. */
export interface ListingApplication {
  applicationId: string;
  status: string;
  propertyName?: string;
  unitName?: string;
  pmc_slug?: string;
  property_slug?: string;
  unit_slug?: string;
}
