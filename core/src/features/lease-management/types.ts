export interface LeaseRenewalOption {
  leaseRenewalEventId: string;
  leaseLengthMonths: number;
}

export interface LeaseRenewalOffer {
  leaseId: string;
  campaignOfferEventId: string;
  /** The term that the member has chosen already. */
  selectedLeaseRenewalEventId?: string;
  /** The first is the default choice. */
  leaseRenewalOptions: LeaseRenewalOption[];
}

export interface NewLeaseOffer {
  leaseId: string;
  newLeaseSelectionState?: string;
  expirationTime?: string;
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
