import type { LeaseRenewalOffer, LeaseRenewalOption } from '@core/features/lease-management/types';
import { findOfferChange, isSelectionOnRecord } from './renewal-decision';

const bundlesOf = (amount: number): LeaseRenewalOption['bundles'] => [
  { id: 'points', items: [{ id: 'p', unit: 'FIXED_POINT_AMOUNT', amount, amountStrategy: 'POINTS' }] },
];
const option: LeaseRenewalOption = {
  leaseRenewalEventId: 'term-12',
  leaseLengthMonths: 12,
  startDate: '2027-03-01',
  endDate: '2028-02-29',
  monthlyRentCents: 2110_00,
  totalRentWithFeesCents: 2155_00,
  bundles: bundlesOf(12_000),
};
const offer: LeaseRenewalOffer = {
  leaseId: 'lease-1',
  campaignOfferEventId: 'offer-1',
  status: 'esign_on_none',
  fees: [],
  leaseRenewalOptions: [option],
};
const renewal = {
  campaignOfferEventId: 'offer-1',
  selectedLeaseRenewalEventId: 'term-12',
  vacatedSelected: false,
  selectedBundleId: 'points',
};
const decline = { campaignOfferEventId: 'offer-1', selectedLeaseRenewalEventId: null, vacatedSelected: true };

const feeOf = (amount: string, isRequired: boolean) => ({
  feeId: amount,
  name: 'Renewal',
  amount,
  isRequired,
  frequencyCode: 'once',
});

test.each<[string, Partial<LeaseRenewalOffer>, RegExp]>([
  ['nothing changed', {}, /^$/],
  ['the reward shrank', { leaseRenewalOptions: [{ ...option, bundles: bundlesOf(5000) }] }, /updated/],
  ['a fee was added that is due once', { fees: [feeOf('250.00', true)] }, /updated/],
  ['an extra was added that nobody has to take', { fees: [feeOf('35.00', false)] }, /^$/],
  ['the term was withdrawn', { leaseRenewalOptions: [] }, /updated/],
  ['a roommate declined', { status: 'esign_on_vacate_pending' }, /already been answered/],
  ['the deadline passed', { status: 'esign_on_lease_deadline_missed' }, /no longer open/],
])('a renewal is checked again when %s', (_, change, message) => {
  expect(findOfferChange({ selection: renewal, option, fees: [] }, { ...offer, ...change }) ?? '').toMatch(message);
});

test.each<[Partial<LeaseRenewalOffer>, boolean, boolean]>([
  [{}, false, false],
  [{ status: 'esign_on_pending', selectedLeaseRenewalEventId: 'term-12' }, true, false],
  [{ status: 'esign_on_pending', selectedLeaseRenewalEventId: 'term-15' }, false, false],
  [{ status: 'esign_off_vacate_confirmed' }, false, true],
  [{ status: 'esign_off_vacate_confirmed', campaignOfferEventId: 'offer-2' }, false, false],
])('an offer with %j holds the renewal: %s, the decline: %s', (change, ...expected) => {
  const current = { ...offer, ...change };
  expect([isSelectionOnRecord(renewal, current), isSelectionOnRecord(decline, current)]).toEqual(expected);
});
