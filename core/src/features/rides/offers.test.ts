/*
 * Checks how offers are read, what they take off a fare, and when they can be used. The clock is
 * frozen at `NOW`, so times in the cases are either absolute or counted in minutes from it.
 * `offerWith` builds an offer of the service from a few fields, while `terms` and `percent` build
 * the member's view of one directly, which lets the price arithmetic be tested apart from the
 * reading of offers.
 */
import { asCents } from '@core/services/format/money';
import { RideShareOfferData } from './offer-data';
import { discountRide, isSameOffer, OfferType, type RideOffer, RideShareOfferFormActions } from './offers';
import type { RideShareOffer } from './types';

const NOW = Date.parse('2026-03-02T12:00:00Z');
beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

/**
 * An active Lyft offer without a discount or restrictions. The case's fields are spread last, so
 * they can replace the provider or the status; the cast allows incomplete and unknown data.
 */
const offerWith = (fields: object) =>
  new RideShareOfferData({
    provider: 'lyft',
    status: 'active',
    rideshareOfferCode: 'code',
    ...fields,
  } as RideShareOffer);

const undecided = { offerType: 'NO_DISCOUNT', offerId: 'unknown', description: 'Enjoy your ride!' };

// An expected object needs to name only the fields that matter, as it is matched in part; null
// means that no offer may show.
test.each<[string, object, object | null]>([
  ['expired', { expiresAt: '2026-03-02T11:59:00Z', discount: { discountType: 'fixed', discountCents: 500 } }, null],
  ['redeemed', { status: 'redeemed', discount: { discountType: 'fixed', discountCents: 500 } }, null],
  ['without a discount', {}, null],
  [
    'for a destination to come',
    { requiresDiscountSelection: true },
    { ...undecided, title: 'Enter a destination to see your offer' },
  ],
  ['a fixed discount without an amount', { discount: { discountType: 'fixed' } }, null],
  ['a percentage without a number', { discount: { discountType: 'percentage' } }, null],
  [
    'a percentage capped at 0',
    { discount: { discountType: 'percentage', discountPercentage: 50, maxDiscountCents: 0 } },
    null,
  ],
  ['all of it', { discount: { discountType: 'percentage', discountPercentage: 100 } }, { offerType: 'FREE' }],
  [
    'all of it up to a cap',
    { discount: { discountType: 'percentage', discountPercentage: 100, maxDiscountCents: 2000 } },
    { offerType: 'PERCENT_OFF', maxDiscountAmountCents: 2000 },
  ],
  [
    'a name that is special in a replacement',
    { discount: { discountType: 'fixed', discountCents: 550, merchantName: 'Cash $& Carry' } },
    { title: '$5.50 off your ride', description: 'A treat from Cash $& Carry' },
  ],
  ['a type of tomorrow', { discount: { discountType: 'lottery' } }, null],
])('an offer that is %s', (_, fields, expected) => {
  const { offer } = offerWith(fields);
  if (expected) expect(offer).toMatchObject(expected);
  else expect(offer).toBeNull();
});

const terms = (offerType: string, fields = {}) => ({ offerType, ...fields }) as unknown as RideOffer;
/**
 * A cap of null means no cap, as in the offers that `RideShareOfferData` builds.
 */
const percent = (discountPercentage: number, maxDiscountAmountCents: number | null = null) =>
  terms('PERCENT_OFF', { discountPercentage, maxDiscountAmountCents });

// Columns are fare, offer, price and discount, in cents. 15 percent of 999 is 149.85, rounded down
// to 149, which leaves 850; a cap of 100 leaves 899. A discount of 500 on a fare of 300 counts as
// 300, so the price stops at 0.
test.each([
  [999, percent(15), 850, 149],
  [999, percent(15, 100), 899, 100],
  // 33.3 percent is 999 cents, which floating-point arithmetic misses.
  [3000, percent(33.3), 2001, 999],
  [300, terms('FIXED_AMOUNT', { discountAmountCents: 500 }), 0, 300],
  [0, terms('FREE'), 0, 0],
  [999, terms('FIXED_AMOUNT', { discountAmountCents: 0 }), 999, undefined],
  [999, terms('NO_DISCOUNT'), 999, undefined],
  [999, null, 999, undefined],
])('a fare of %i cents with %j costs %i', (fare, offer, priceCents, discountAmountCents) => {
  const cost = discountRide(asCents(fare), offer);
  // Where nothing is taken off, the result must hold the price alone, since a crossed-out price
  // would suggest a discount. A free ride with a fare of 0 still carries a discount of 0.
  expect(cost).toEqual(
    discountAmountCents === undefined ? { priceCents } : { priceCents, discountAmountCents, compareAtPriceCents: fare },
  );
});

// The title is ignored, but a cap makes a difference, and no offer differs from a free ride.
test('offers are the same when they take the same off', () => {
  expect(isSameOffer(percent(20), { ...percent(20), title: 'other' } as RideOffer)).toBe(true);
  expect(isSameOffer(percent(20), percent(20, 500))).toBe(false);
  expect(isSameOffer(terms(OfferType.FREE), null)).toBe(false);
});

test('free rides are marked among others, and prices hidden where all are free', () => {
  // Taking the method off its instance works because it is an arrow function, which keeps its
  // `this`; passing it to `map` relies on that too.
  const { getFareEstimateConfig } = new RideShareOfferFormActions();
  const [free, half] = [terms('FREE'), percent(50)].map((offer) => ({ cost: discountRide(asCents(900), offer) }));
  // Narrows the types only: the list above has two entries.
  if (!free || !half) throw new Error('unreachable');
  expect([[], [half], [free, half], [free]].map(getFareEstimateConfig)).toEqual([
    undefined,
    { variant: 'stacked-line-through' },
    { variant: 'hidden-discount', hideFullyComped: false, fullyCompedVariant: 'gift-box' },
    { variant: 'hidden-discount', hideFullyComped: true },
  ]);
});

const inMinutes = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();

// The window that closes in 20 minutes appears twice: too short for a planned ride, which needs at
// least 26, but still open for a car right away.
test.each<[string, object, { isExpired: boolean; coversRidesNow: boolean }]>([
  ['for any ride', { zelkCarCategory: 'all' }, { isExpired: false, coversRidesNow: true }],
  ['for planned rides', { zelkCarCategory: 'scheduled' }, { isExpired: false, coversRidesNow: false }],
  [
    'for planned rides whose window closes before one can be planned',
    { zelkCarCategory: 'scheduled', pickupWindowEnd: inMinutes(20) },
    { isExpired: true, coversRidesNow: false },
  ],
  ['for rides until soon', { pickupWindowEnd: inMinutes(20) }, { isExpired: false, coversRidesNow: true }],
  ['for rides from later on', { pickupWindowStart: inMinutes(60) }, { isExpired: false, coversRidesNow: false }],
])('an offer %s', (_, restrictions, expected) => {
  const { isExpired, coversRidesNow } = offerWith({ restrictions });
  expect({ isExpired, coversRidesNow }).toEqual(expected);
});

// Only an offer for immediate rides alone has to wait for its window; once that has begun, or if
// rides can be planned as well, there is no start to report.
test.each([
  ['on_demand', 60, NOW + 60 * 60_000],
  ['on_demand', -60, undefined],
  ['all', 60, undefined],
])('an offer for %s rides that starts in %i minutes can’t be used before %s', (zelkCarCategory, minutes, expected) => {
  const restrictions = { zelkCarCategory, pickupWindowStart: inMinutes(minutes) };
  expect(offerWith({ restrictions }).beginsAtMs).toBe(expected);
});

test('an offer’s pickup time starts within its window, and only where the ride is planned', () => {
  const restrictions = { pickupWindowStart: '2026-03-03T18:00:00Z', pickupWindowEnd: '2026-03-03T20:00:00Z' };
  const default6am = { defaultPickupTime: '2026-03-03T06:00:00Z' };
  // The default of 06:00 lies before the window, so the window's start wins.
  expect(offerWith({ restrictions, bookingDefaults: default6am }).getDefaultPickupTime()).toBe(
    Date.parse(restrictions.pickupWindowStart),
  );
  // With no window and no default time, a Lyft ride is for now, whereas Blacklane falls back to
  // its earliest time, 30 minutes ahead.
  expect(offerWith({}).getDefaultPickupTime()).toBeNull();
  expect(offerWith({ provider: 'blacklane' }).getDefaultPickupTime()).toBe(NOW + 30 * 60_000);
  expect(offerWith({ provider: 'other' }).getMinPickupTime()).toBeUndefined();
  // `expiresAt` stands in for the missing window end and is nearer than the thirty-day limit.
  expect(offerWith({ expiresAt: '2026-03-04T00:00:00Z' }).getMaxPickupTime()).toBe('2026-03-04T00:00:00.000Z');
});

const lina = { address: { merchantName: 'Lina', formatted: '1 Main St', latitude: 40.7, longitude: -74 } };

// A headline needs exactly one end with coordinates. The empty drop-off has none, so it doesn't
// count as a second end and the pickup's merchant is named.
test.each([
  ['to a merchant', { dropoffLocation: lina }, 'Your ride to Lina'],
  [
    'from a merchant, to a place without an address',
    { pickupLocation: lina, dropoffLocation: {} },
    'Your ride from Lina',
  ],
  ['between two merchants', { pickupLocation: lina, dropoffLocation: lina }, undefined],
  ['to anywhere', {}, undefined],
])('the headline of a ride %s', (_, restrictions, title) => {
  expect(offerWith({ restrictions }).getConfig().defaultHeroSectionConfig?.title).toBe(title);
});
