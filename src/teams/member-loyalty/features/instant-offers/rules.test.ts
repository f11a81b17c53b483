/*
 * Checks the two pure rules behind the offer row: which call to action a tier gets, and which
 * state wins when several conditions hold.
 */
import { getCtaForTier, getOfferState, type InstantOffer, type OfferState, type TieredCta } from './rules';

const offer: InstantOffer = {
  offerId: 'double-points',
  activeTime: '2027-01-01T14:00:00Z',
  tieredCtaGroup: { baseCta: { title: 'Base' }, ctaOverrides: [{ title: 'Top', tiers: [{ displayName: 'Gold' }] }] },
};
/**
 * The clock stands exactly at the offer's activeTime, so the unchanged viewer also proves that an
 * offer opens at that very millisecond.
 */
const viewer = {
  isAuthenticated: true,
  hasActivated: false,
  appVersion: '4.9.0',
  now: Date.parse('2027-01-01T14:00:00Z'),
};

test('a tier’s own call to action wins over the base one', () => {
  expect(['Gold', 'Blue'].map((tier) => getCtaForTier(offer, tier)?.title)).toEqual(['Top', 'Base']);
});

// Each row changes the call to action or the viewer. Version 4.10.0 must count as newer than
// 4.9.0, which a plain string comparison would get wrong. The last two rows fix the precedence
// over ineligible.
test.each<[TieredCta, Partial<typeof viewer>, OfferState]>([
  [{}, {}, 'open'],
  [{}, { now: viewer.now - 1 }, 'upcoming'],
  [{ minimumAppVersion: '4.10.0' }, {}, 'needs-update'],
  [{ isEligible: false }, {}, 'ineligible'],
  [{ isEligible: false }, { hasActivated: true }, 'activated'],
  [{ isEligible: false }, { isAuthenticated: false }, 'signed-out'],
])('%j for %j is %s', (cta, change, state) => {
  expect(getOfferState(offer, cta, { ...viewer, ...change })).toBe(state);
});
