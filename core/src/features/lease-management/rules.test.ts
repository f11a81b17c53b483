import { buildLeaseEntries, hasLeaseToShow } from './rules';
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

const current = { ...lease('current'), isCurrentLease: true };
const partner = { inNetwork: true };
const own = { inNetwork: false };

test.each([
  ['its own', partner, [lease('other'), current], true],
  ['none of another home', partner, [lease('other')], false],
  ['the next home’s', own, [lease('next', 'SIGNED')], true],
  ['one that doesn’t say whose home it is for', partner, [{ ...current, isCurrentLease: undefined as never }], true],
  ['the page that says there is none', partner, [], true],
  ['nothing outside the network', own, [], false],
  ['any before a home is connected', undefined, [lease('other')], true],
])('My Home shows %s', (_, home, leases, isShown) => {
  expect(hasLeaseToShow(buildLeaseEntries(leases), home)).toBe(isShown);
});
