/*
 * Checks slot extraction from an offer to the finished card data, along with the field, condition
 * and chin helpers beneath it. Most cases spread the shared `restaurant` offer and change a few
 * fields, then run it through the real block table with `card` or `extractNewPlxSlotData`, or
 * through a small table of their own with `slotsOf`. Cases that depend on the time replace
 * `Date.now`, and `afterEach` puts it back.
 */
import { asDollars, asPoints } from '@core/services/format/money';
import { timeService } from '@core/services/time/time-service';
import { act, renderHook } from '@testing-library/react';
import { BlockType } from '../display-types';
import { DEFAULT_IMAGE_URL } from '../images';
import { expandItemOffers } from '../rules';
import type { PlxOffer } from '../types';
import { extractChinTrailing } from './chin';
import { extractSlotValue, resolveBenefitBody, resolveCaseBody, resolveConditionalConfig } from './fields';
import {
  extractNewPlxSlotData,
  extractPlxSlotData,
  getPlxBlockConfigResult,
  shouldRenderSlot,
  usePlxSlotData,
} from './slot-data';
import type { PlxBlockConfig, PlxChinTrailing, PlxSlotConfig } from './types';

/**
 * A table with a single block keeps the real configurations out, so a test sees just the slots it
 * sets. It bypasses the catch in `extractNewPlxSlotData`, so an extraction error fails the test
 * with its own message.
 */
const slotsOf = (config: PlxBlockConfig, offer: PlxOffer) =>
  extractPlxSlotData(getPlxBlockConfigResult({ TEST: config }, 'TEST'), offer);

const card = (offer: PlxOffer, totalOffers?: number) =>
  extractNewPlxSlotData({ blockType: 'CARD_BASE', offer, totalOffers });

/**
 * The values show their formatting: 4.56 becomes "4.6", "2" becomes "$$" and 0.456 becomes "0.46
 * mi". The empty cover in `displayConfig` must give way to the merchant's.
 */
const restaurant: PlxOffer = {
  merchant: {
    zelkMerchantName: 'Osteria Lina',
    rating: 4.56,
    priceRange: '2',
    neighborhood: 'Chelsea',
    distance: { value: 0.456 },
    assets: { logoUrl: 'logo', coverImageUrl: 'cover' },
  },
  displayConfig: { title: 'Earn 3X', coverImageUrl: '', inlineLargeDescription: 'on dining' },
};

// Without this, a fixed `Date.now` or a silenced `console.error` would carry over into the tests
// that follow.
afterEach(() => jest.restoreAllMocks());

describe('resolution', () => {
  test.each(Object.values(BlockType))('a %s block resolves, also for an empty offer', (blockType) => {
    expect(extractNewPlxSlotData({ blockType, offer: restaurant, variant: 'MERCHANT' })?.headline).toBe('Osteria Lina');
    // An empty headline proves that a record came back; null would give undefined here and fail.
    expect(extractNewPlxSlotData({ blockType, offer: {} })?.headline).toBe('');
  });

  test('a spotlight is a search result: the merchant with its formatted details, or an experience', () => {
    const slots = extractNewPlxSlotData({ blockType: 'CARD_SPOTLIGHT', offer: restaurant });
    expect(slots?.middle.line1.map(({ text }) => text)).toEqual(['4.6', '$$', 'Chelsea', '0.46 mi']);
    expect(slots?.imageArea.image).toEqual({
      assetUrl: 'cover',
      alt: 'Osteria Lina',
      fallbackUrl: DEFAULT_IMAGE_URL,
      fallbackUrls: ['logo', DEFAULT_IMAGE_URL],
    });

    // Two prices in one array are joined into one text, with cents padded to two digits and points
    // grouped by thousands.
    const item = { name: 'Tasting', pricing: [{ dollars: asDollars(25.5) }, { points: asPoints(2550) }] };
    const experience = extractNewPlxSlotData({ blockType: 'FLAT_COMPACT', offer: { valueType: 'EXPERIENCES', item } });
    expect(experience?.middle).toMatchObject({ heading: 'Tasting', line1: [{ text: '$25.50 or 2,550 points' }] });
  });

  test('the hook keeps its record, and throws where the plain function gives null', () => {
    const { result, rerender } = renderHook(() => usePlxSlotData({ blockType: 'TILE', offer: restaurant }));
    // `restaurant` is the same object on both renders, so the hook's memo keeps its store. An
    // offer written inline in the callback would be new each time and break the identity check.
    const first = result.current;
    rerender();
    expect(result.current).toBe(first);

    // React logs errors thrown while rendering, which would clutter the output of the two expected
    // throws.
    jest.spyOn(console, 'error').mockImplementation(() => {});
    // Plain objects inherit `constructor`, so a lookup without `Object.hasOwn` would find a
    // function instead of reporting an unknown block.
    expect(extractNewPlxSlotData({ blockType: 'constructor', offer: {} })).toBeNull();
    expect(() => renderHook(() => usePlxSlotData({ offer: {} }))).toThrow(
      'usePlxSlotData requires a blockType to resolve slot data.',
    );
    expect(() => renderHook(() => usePlxSlotData({ blockType: 'POSTER', offer: {} }))).toThrow(
      'Unable to resolve PLX slot data for blockType "POSTER".',
    );
  });

  test.each([
    [0, 'zero'],
    [1, 'nested'],
    [2, undefined],
    [5, 'truthy'],
    [undefined, 'falsy'],
  ])('a conditional with the value %s takes the branch %s', (rank, key) => {
    // The offer has only a rank, so `campaignId` is undefined and `whenFalse` applies. Case 2
    // tests the same field but has no branches, which ends in null and so no key.
    const nested = { conditional: 'campaignId', whenFalse: { key: 'nested' } };
    // Rank 0 is falsy, yet its exact case comes before `whenFalse`. A missing rank must skip the
    // table, or its text form would match the `undefined` key.
    const config = {
      conditional: 'rank',
      cases: { 0: { key: 'zero' }, 1: nested, 2: { conditional: 'campaignId' }, undefined: { key: 'never' } },
      whenTrue: { key: 'truthy' },
      whenFalse: { key: 'falsy' },
    };
    expect(resolveConditionalConfig(config, { rank })?.key).toBe(key);
  });

  test('a counted text takes its exact case, else the first open-ended one that it reaches', () => {
    expect([0, 1, 2, 5].map((count) => resolveBenefitBody(count, restaurant))).toEqual([
      'on dining',
      'on dining',
      '+1 more benefit',
      '+4 more benefits',
    ]);
    // A count of 7 reaches both keys, and the first one listed wins, so open-ended cases depend on
    // their order. Both placeholders are filled with 7 - 1 = 6. A count of 2 reaches neither key
    // and gives an empty text.
    const cases = { '3+': { format: '{count-1}/{count-1}' }, '5+': { format: 'many' } };
    expect([2, 7].map((count) => resolveCaseBody(cases, count, {}))).toEqual(['', '6/6']);
  });

  // An explicit offset keeps its own clock time. The UTC time moves back four hours to Eastern
  // summer time, which also changes the day from July 5 to July 4. A time without an offset is
  // taken as Eastern already, and an unreadable one gives no value.
  test.each([
    ['2026-07-04T19:30:00-07:00', 'Sat, Jul 4, 7:30 PM'],
    ['2026-07-05T01:30:00Z', 'Sat, Jul 4, 9:30 PM'],
    ['2026-07-04T19:30:00', 'Sat, Jul 4, 7:30 PM'],
    ['soon', undefined],
  ])('the event time %s reads %j', (startDateTime, text) => {
    expect(extractSlotValue({ startDateTime }, { field: 'startDateTime' })).toBe(text);
  });
});

describe('image area', () => {
  const drop: PlxOffer = {
    ...restaurant,
    isVelloraOffer: true,
    // Without an offset these are Eastern: 14:00 and 22:00 UTC.
    startDateTime: '2026-07-01T10:00:00',
    endDateTime: '2026-07-01T18:00:00',
    displayConfig: { badgeTitle: 'Nearby {{merchant.distance}}', badgeIconName: 'map-pin' },
  };
  // The placeholder is filled with the formatted distance in parentheses. With no distance it
  // leaves nothing, not even the parentheses, as the last row below shows.
  const configured = { title: 'Nearby (0.46 mi)', iconName: 'map-pin' };
  const counting = (title: string) => ({ title, iconName: 'clock-regular' });

  // From June 29, 11:00 to July 1, 14:00 UTC is 2 days and 3 hours. The start belongs to the
  // countdown and the end doesn't: at 14:00 it already reads "Ends in", and at 22:00 the
  // configured badge is back. The last 30 seconds still read as 1m. An offer without the flag, a
  // readable start or an end keeps its configured badge.
  test.each<[string, PlxOffer, object]>([
    ['2026-06-29T11:00:00Z', {}, counting('Drops in 2d 3h')],
    ['2026-07-01T14:00:00Z', {}, counting('Ends in 8h 0m')],
    ['2026-07-01T21:59:30Z', {}, counting('Ends in 1m')],
    ['2026-07-01T22:00:00Z', {}, configured],
    ['2026-07-01T15:00:00Z', { isVelloraOffer: false }, configured],
    ['2026-07-01T15:00:00Z', { startDateTime: 'soon' }, configured],
    ['2026-06-29T11:00:00Z', { endDateTime: undefined, merchant: {} }, { ...configured, title: 'Nearby ' }],
  ])('at %s with %j the badge is %j', (now, changes, badge) => {
    jest.spyOn(Date, 'now').mockReturnValue(Date.parse(now));
    expect(card({ ...drop, ...changes })?.imageArea).toMatchObject({ badge, countdown: { label: null } });
  });

  test('a shown badge counts down and gives way to the configured one at the end', () => {
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-07-01T21:57:50Z'));
    // The real clock service never runs; the spy records the callback that the hook registers, and
    // the empty function stands in as its unsubscribe.
    const listen = jest.spyOn(timeService, 'registerTimeUpdateCallback').mockReturnValue(() => {});
    const { result } = renderHook(() => usePlxSlotData({ blockType: 'CARD_BASE', offer: drop }));
    // Moves the clock, then fires the recorded callback by hand. `act` lets React apply the
    // store's change before the result is read.
    function slotsAt(time: string) {
      clock.mockReturnValue(Date.parse(`2026-07-01T${time}Z`));
      act(() => listen.mock.lastCall?.[0]());
      return result.current;
    }

    const first = result.current;
    // Five seconds later the label is the same, so the store must not extract again or notify
    // React.
    expect(slotsAt('21:57:55')).toBe(first);
    // With 90 seconds left the minutes are rounded down to 1, so the label changes and a new
    // record is made.
    expect(slotsAt('21:58:30').imageArea.badge).toEqual(counting('Ends in 1m'));
    expect(slotsAt('22:00:00').imageArea.badge).toEqual(configured);
  });
});

// In the third row the number in `rank` is not taken as an image, and the empty fallback value is
// left out of the list. In the last row an empty list of variants gives no image at all, even
// though the category has a shared fallback.
test.each<[PlxSlotConfig, object]>([
  [{ field: 'displayConfig.badgeIconName' }, { icon: 'pin', imageUrl: null, fallbackImageUrls: [] }],
  [
    { field: 'merchant.assets.logoUrl', imageType: 'logo' },
    { icon: null, imageUrl: 'logo', isLogo: true, fallbackImageUrls: ['logo', 'shared'] },
  ],
  [
    {
      config: {
        dataSource: {
          variants: ['rank', 'displayConfig.wideImageUrl', 'merchant.assets.logoUrl'].map((field) => ({ field })),
        },
      },
      fallbackValue: 'one',
      fallbackValues: ['a', ''],
    },
    { imageUrl: '', fallbackImageUrl: 'one', fallbackImageUrls: ['logo', 'a'] },
  ],
  [{ config: { dataSource: { variants: [] } } }, { imageUrl: null, fallbackImageUrl: null, fallbackImageUrls: [] }],
])('the leading slot %j', (leading, expected) => {
  const offer = { ...restaurant, rank: 1, displayConfig: { badgeIconName: 'pin', wideImageUrl: '' } };
  expect(slotsOf({ categoryConfig: { leading, fallbackImageUrl: 'shared' } }, offer).leading).toMatchObject(expected);
});

test("the category's headline and body win over the middle slot, and a line with a fallback shows one item", () => {
  // The restaurant has no cuisine name, so the first item yields nothing and "Chelsea" is the
  // first value found.
  const items = ['merchant.cuisineName', 'merchant.neighborhood', 'displayConfig.title'].map((field) => ({ field }));
  const fixed = (fallbackValue: string) => ({ fallbackValue });
  const { middle, chin } = slotsOf(
    {
      categoryConfig: { middle: { headline: { items }, body: fixed('category') } },
      slots: {
        middle: { headline: fixed('slot'), body: fixed('slot') },
        bodySlot: { line1: { items, fallback: true }, line2: { items } },
      },
    },
    restaurant,
  );
  expect(middle).toMatchObject({
    heading: 'Chelsea',
    body: 'category',
    line1: [{ text: 'Chelsea' }],
    line2: [{ text: 'Chelsea' }, { text: 'Earn 3X' }],
  });
  // The chin has no configuration here, so its record exists but holds no text to draw.
  expect([middle, chin].map(shouldRenderSlot)).toEqual([true, false]);
});

describe('chin', () => {
  // A false flag swaps in the disabled text and a fixed reason, while null leaves the button's
  // state unset. A status is passed on as the reason even when it enables the button, and
  // "SOLD_OUT" keeps the text "Book".
  test.each<[string | undefined, unknown, PlxChinTrailing]>([
    ['boolean', false, { buttonText: 'Full', isButtonDisabled: true, disabledReason: 'NOT_BOOKABLE' }],
    ['boolean', true, { isButtonDisabled: false }],
    ['boolean', null, {}],
    [undefined, 'SOLD_OUT', { isButtonDisabled: true, disabledReason: 'SOLD_OUT' }],
    [undefined, 'AVAILABLE', { isButtonDisabled: false, disabledReason: 'AVAILABLE' }],
  ])('a button with %s availability of %j', (type, status, expected) => {
    const button = { text: 'Book', icon: 'plus', availability: { field: 'status', type, disabledText: 'Full' } };
    expect(extractChinTrailing({ trailing: { button } }, { status } as PlxOffer)).toEqual({
      type: 'button',
      buttonText: 'Book',
      iconName: 'plus',
      ...expected,
    });
  });

  // Zero spots is a known number and is shown; an undefined number falls back to the offer's
  // description. So does a class without the member flag, though its total is still passed on.
  test.each([
    [true, 0, '0 of 12 available'],
    [true, undefined, 'on dining'],
    [false, 3, 'on dining'],
  ])('the first class (member day: %s, %s spots) gives the body %j', (isVelloraClass, availableVelloraSpots, body) => {
    const fitness = [{ isVelloraClass, availableVelloraSpots, totalVelloraSpots: 12 }, {}];
    expect(card({ ...restaurant, categoryDetails: { fitness } })?.chin.middle).toMatchObject({
      body,
      totalVelloraSpots: 12,
    });
  });

  // `canBook` belongs to one class, so it must not change the button of the whole studio's offer.
  test('a studio’s offer stays open to a member when its next class is full', () => {
    const fitness = [{ startDateTime: '2026-07-01T06:00:00', canBook: false }];
    const studio = card({ ...restaurant, categoryDetails: { fitness } });
    expect(studio?.chin.trailing).toEqual(card(restaurant)?.chin.trailing);
  });

  test('the benefits that an offer carries are counted ahead of the given total', () => {
    expect(card(restaurant, 4)?.chin.middle.body).toBe('+3 more benefits');
    // One stacked offer plus the offer itself makes two benefits, so the given total of 4 is
    // ignored.
    expect(card({ ...restaurant, stackedOffers: [{}] }, 4)?.chin.middle.body).toBe('+1 more benefit');
  });
});

// Empty URLs are dropped first, so a list of only empty ones counts as no photos. A cover equal to
// the wide image appears once, and an empty `imagesSlot` turns the default fields off.
test("images are the merchant's photos, else the wide image and a different cover", () => {
  const displayConfig = { wideImageUrl: 'wide' };
  const imagesOf = (assets: object, config: PlxBlockConfig = {}) =>
    slotsOf(config, { displayConfig, merchant: { assets } }).images;
  const wide = { url: 'wide', alt: 'Merchant cover' };
  expect(imagesOf({ additionalImages: ['', 'a'] })).toEqual([{ url: 'a', alt: 'Merchant photo' }]);
  expect(imagesOf({ additionalImages: [''], coverImageUrl: 'b' })).toEqual([wide, { url: 'b', alt: 'Merchant photo' }]);
  expect(imagesOf({ coverImageUrl: 'wide' })).toEqual([wide]);
  expect(imagesOf({ coverImageUrl: 'b' }, { categoryConfig: { imagesSlot: {} } })).toEqual([]);
});

test('time slots merge by time and carry their classes; without any, the start time is the one slot', () => {
  const [six, seven] = ['2026-07-01T06:00:00', '2026-07-01T07:00:00'];
  const [a, b] = [
    { zelkClassId: 'a', brand: 'x' },
    { zelkClassId: 'b', brand: 'y' },
  ];
  // The second class uses the alternative id and brand fields, and its listed time of six replaces
  // its start at seven. The third has no brand, so it gives no reference.
  const fitness = [
    { ...a, startDateTime: six },
    { classId: 'b', classType: 'y', startDateTime: seven, availableTimes: [{ time: six }] },
    { zelkClassId: 'no brand', startDateTime: seven },
  ];
  const slotsFor = (categoryDetails: PlxOffer['categoryDetails']) =>
    extractNewPlxSlotData({ blockType: 'CARD_RESULT', offer: { categoryDetails } })?.timeSlots;

  // The two entries at six merge: the slot is open because one of them is, and the first location
  // is kept. An entry without `available` counts as open, and the null one is skipped.
  const availableTimes = [
    { time: seven, available: false },
    { time: six, available: false, location: 'Studio 1' },
    null as never,
    { time: six, location: 'Studio 2' },
  ];
  // Slots keep the order in which their times first appear, not clock order. The one at seven
  // carries no class, since the only class with a usable reference and that start lists six
  // instead.
  expect(slotsFor({ fitness, availableTimes })).toEqual([
    { time: seven, available: false },
    { time: six, available: true, location: 'Studio 1', ...a, classRefsAtTime: [a, b] },
  ]);
  // A lone class is spread on the slot without `classRefsAtTime`.
  expect(slotsFor({ fitness: fitness.slice(0, 1), availableTimes: [] })).toEqual([
    { time: six, available: true, ...a },
  ]);
});

test("the card of one class offers its own time, not its studio's", () => {
  const [six, seven] = ['2026-07-01T06:00:00', '2026-07-01T07:00:00'];
  const fitness = [{ startDateTime: six }, { availableTimes: [{ time: seven }] }];
  const studio = { categoryDetails: { fitness, availableTimes: [{ time: six }, { time: seven }] } };
  const timesOf = (offer: PlxOffer) =>
    extractNewPlxSlotData({ blockType: 'CARD_RESULT', variant: 'ITEM', offer })?.timeSlots.map(({ time }) => time);

  // Expanding gives one offer per class, and each must use its class's start or listed time rather
  // than the studio's shared list. The unexpanded studio still shows both.
  expect(expandItemOffers([studio], 'FITNESS').map(timesOf)).toEqual([[six], [seven]]);
  expect(timesOf(studio)).toEqual([six, seven]);
});
