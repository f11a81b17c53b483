import { buildLeaseEntries } from './rules';
import type { LeaseRenewalOffer, ManagedLease, NewLeaseOffer } from './types';

const lease = (leaseId: string, newLeaseSelectionState?: string, isRenewal = false): ManagedLease => ({
  leaseId,
  propertyMarketingName: 'Alder Court',
  isCurrentLease: false,
  newLeaseOffer: { leaseId, newLeaseSelectionState } as NewLeaseOffer,
  leaseRenewalOffer: isRenewal ? ({ leaseId } as LeaseRenewalOffer) : undefined,
});

test('applications come first, a renewal wins over a new-lease offer, and a denied offer is dropped', () => {
  const leases = [
    lease('d', 'DENIED'),
    lease('r', 'APPLIED', true),
    lease('m'),
    lease('n', 'SIGNED'),
    lease('a', 'APPLIED'),
  ];
  expect(buildLeaseEntries(leases).map((entry) => `${entry.lease.leaseId} ${entry.type}`)).toEqual([
    'a new-lease',
    'n new-lease',
    'r lease-renewal',
    'd my-lease',
    'm my-lease',
  ]);
});
