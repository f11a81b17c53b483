import type { LeaseEntry, LeaseVariant, ListingApplication, ManagedLease } from './types';

const OPEN_NEW_LEASE_STATES = ['APPLIED', 'APPROVED', 'SIGNED', 'MOVED_IN'];
const VARIANT_RANK: Record<LeaseVariant, number> = { 'new-lease': 1, 'lease-renewal': 2, 'my-lease': 3 };

function toEntry(lease: ManagedLease): LeaseEntry {
  const { leaseRenewalOffer, newLeaseOffer } = lease;
  if (leaseRenewalOffer) return { type: 'lease-renewal', lease, offer: leaseRenewalOffer };
  if (newLeaseOffer && OPEN_NEW_LEASE_STATES.includes(newLeaseOffer.newLeaseSelectionState ?? '')) {
    return { type: 'new-lease', lease, offer: newLeaseOffer };
  }
  return { type: 'my-lease', lease };
}

const rankOf = (entry: LeaseEntry) =>
  entry.type === 'new-lease' && entry.offer.newLeaseSelectionState === 'APPLIED' ? 0 : VARIANT_RANK[entry.type];

/** Applications first, then other new leases, renewals and plain leases; ties keep the service's order. */
export const buildLeaseEntries = (leases: ManagedLease[]): LeaseEntry[] =>
  leases.map(toEntry).sort((one, other) => rankOf(one) - rankOf(other));

export interface LeaseChoice {
  type: LeaseVariant;
  lease: Pick<ManagedLease, 'leaseId' | 'isCurrentLease'>;
}

/** The current home's lease, so that no other home's offer shows on My Home; without one, the first. */
export const getDefaultLease = (entries: LeaseChoice[]): LeaseChoice | undefined =>
  entries.find(({ lease }) => lease.isCurrentLease) ?? entries[0];

/** Whether it is that of the current home or of the next one. Another home's has no place on My Home. */
export const belongsOnMyHome = ({ type, lease }: LeaseChoice) => lease.isCurrentLease !== false || type === 'new-lease';

/** Whether My Home shows a lease. Where there is none at all, a partner's home still leads to the page that says so. */
export function hasLeaseToShow(allLeases: LeaseChoice[], home?: { inNetwork?: boolean }): boolean {
  if (allLeases.length === 0) return home?.inNetwork === true;
  return !home || allLeases.some(belongsOnMyHome);
}

export const ACTIVE_APPLICATION_STATUSES = [
  'in_progress',
  'submitted',
  'submitted_pending_deck',
  'submitted_pending_additional_applicant',
  'approved',
  'resubmitted',
];

export const isActiveApplication = ({ status }: ListingApplication) =>
  ACTIVE_APPLICATION_STATUSES.includes(status.toLowerCase());
