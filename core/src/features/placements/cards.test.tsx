/*
 * Pins down the texts, keys, sizes, events and footnotes that placement cards derive from offers.
 * Most tests are tables that feed one offer or layout to a helper and compare its exact output,
 * with the edge cases of missing, blank and zero values side by side. Hooks are rendered alone,
 * and only the footnote tests need a store, a route and a screen provider around them. The
 * tracking tests instead go through state held outside any store and through the recorded
 * analytics, so what earlier calls reported matters there.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { convertIntegerToSuperscript } from '@core/services/text/superscript';
import { recordedAnalytics } from '@platform/analytics';
import { NavigationRouteContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Dimensions } from 'react-native';
import { Provider } from 'react-redux';
import { type PlxLayout, usePlxDimensions } from './dimensions';
import { getAllVisibleBlocksFromState, trackEventPlx, updateVisibleBlocks } from './events';
import { PlxFootnoteScreenProvider, useApplyFootnote, usePlxFootnoteScreenKey } from './footnotes';
import {
  buildMerchantAddress,
  generateMerchantAttributes,
  getPlxDistance,
  useMerchantDistanceString,
} from './merchant';
import {
  getContextFromBenefit,
  getMerchantPdpNavParams,
  getOfferCardBadgeData,
  getOfferCardKey,
  getValidPlxHeadingDeeplink,
  parseStrikethrough,
} from './offer-card';
import { expandItemOffers, isExperienceListingOffer } from './rules';
import { selectPlxFootnotesScreens, setPlxFootnotes } from './state';
import type { MerchantDistance, PlxOffer } from './types';

// Jest hoists this call above the imports, so the helpers under test get the stub. It accepts
// exactly one link, which makes every other link invalid in the tests below.
jest.mock('@core/services/navigation/linking-screens', () => ({
  isValidZelkDeepLink: (link: string) => link === 'zelkrewards://wallet',
}));

test.each<[MerchantDistance, ...(string | undefined)[]]>([
  [{ value: 0.456 }, '0.46 mi', '0.46 mi', '0.456 mi'],
  [{ value: 10, unit: 'MILE' }, '10.00 mi', '10.00 mi', '10 mi'],
  [{ value: 0.5, unit: 'mi' }, '0.50 mi', '0.50 mi', '0.5 mi'],
  [{ value: 3.04, unit: 'kilometer' }, '3 km', '3.04 km', '3.04 km'],
  [{ value: 25.5, unit: 'KILOMETER' }, '25.5 km', '26 km', '25.5 km'],
  [{ value: 120.6, unit: 'feet' }, '121 ft', '121 ft', '120.6 ft'],
  [{ value: 0 }, '0.00 mi', undefined, undefined],
  [{ unit: 'mile' }, undefined, undefined, undefined],
  [{ value: 193, unit: 'meter' }, undefined, undefined, undefined],
])('the distance %j is %j in a slot, %j on a card and %j among attributes', (distance, slot, card, attribute) => {
  expect(getPlxDistance(distance)).toBe(slot);
  expect(renderHook(() => useMerchantDistanceString({ distance })).result.current).toBe(card);
  expect(generateMerchantAttributes({ distance })).toBe(attribute);
});

test('attribute and address lines leave out what is missing, with its separator', () => {
  const merchant = { rating: 4.35, priceRange: '2', cuisineName: 'Thai', distance: { value: 0.8 } };
  // The rating 4.35 is rounded to 4.4, the price range '2' becomes two dollar signs, and the
  // distance without a unit counts as miles.
  expect(generateMerchantAttributes(merchant)).toBe('4.4 • $$ • Thai • 0.8 mi');
  // A rating of zero and a price range that is no number are dropped, and no separator is left in
  // front of the cuisine.
  expect(generateMerchantAttributes({ rating: 0, priceRange: 'n/a', cuisineName: 'Thai' })).toBe('Thai');
  const address = { street: '1 Elm St', city: 'Troy', state: 'NY', postalCode: '12180' };
  // Commas separate street, city and state, but the postal code follows the state after a space.
  expect(buildMerchantAddress({ merchant: { address } })).toBe('1 Elm St, Troy, NY 12180');
  expect(buildMerchantAddress({ merchant: { address: { city: 'Troy', state: 'NY' } } })).toBe('Troy, NY');
});

// The service's search category or the item's source catalog makes an offer an experience, the
// latter even when the offer itself is in DINING. The merchant's category alone does not.
test.each<[PlxOffer, boolean]>([
  [{ _serviceSearch: { category: 'COMEDY' } }, true],
  [{ zelkCategory: 'DINING', item: { sourceCatalogName: 'EXPERIENCES' } }, true],
  [{ merchant: { category: 'EXPERIENCES' } }, false],
])('%j is an experience listing: %s', (offer, expected) => expect(isExperienceListingOffer(offer)).toBe(expected));

test('fitness offers expand in place into one offer per class', () => {
  const [a, b] = [{ className: 'a' }, { className: 'b' }];
  const offers = [{ categoryDetails: { fitness: [a, b] } }, {}, { categoryDetails: { fitness: [] } }];
  // The first offer becomes two, each holding one class object instead of the array. The offer
  // without fitness details is dropped, while the one with an empty list stays as it is.
  expect(expandItemOffers(offers, 'FITNESS').map((offer) => offer.categoryDetails?.fitness)).toEqual([a, b, []]);
  // Compared by identity: for another category the array itself comes back, not a copy.
  expect(expandItemOffers(offers, 'DINING')).toBe(offers);
});

// An icon without a distance and a title without an icon are both not shown, though the title is
// still returned as text. The last row has an empty neighborhood, which is taken as given and does
// not fall back to the city, so only the distance remains.
test.each<[PlxOffer, string | undefined, boolean, string]>([
  [{ displayConfig: { badgeIconName: 'pin' } }, undefined, false, ''],
  [{ displayConfig: { badgeTitle: 'New' } }, '1 mi', false, 'New'],
  [{ displayConfig: { badgeIconName: 'pin' }, merchant: { address: { city: 'Troy' } } }, '1 mi', true, 'Troy 1 mi'],
  [
    { displayConfig: { badgeIconName: 'pin' }, merchant: { neighborhood: '', address: { city: 'Troy' } } },
    '1 mi',
    true,
    '1 mi',
  ],
])('the badge of %j at %j', (offer, distance, shouldShow, displayText) => {
  expect(getOfferCardBadgeData(offer, distance)).toMatchObject({ shouldShow, displayText });
});

// Only the first mark is parsed, and whatever follows it is left out of the result. The prefix is
// trimmed, and a blank one counts as none. A mark without an old value is no strikethrough, and
// the text comes back untouched.
test.each([
  [
    'Earn [STRIKE:2X|3X] or [STRIKE:4X|5X]',
    { hasStrikethrough: true, prefix: 'Earn', oldValue: '2X', newValue: '3X', display: '2X 3X' },
  ],
  [' [STRIKE:2X|3X]', { hasStrikethrough: true, oldValue: '2X', newValue: '3X', display: '2X 3X' }],
  ['[STRIKE:|3X]', { hasStrikethrough: false, display: '[STRIKE:|3X]' }],
])('the strikethrough of %j', (text, parsed) => expect(parseStrikethrough(text)).toEqual(parsed));

test.each([
  ['DINING_AT_HOME', 'home'],
  ['GROCERY.CATEGORY', 'grocery'],
  ['SHOPPING', undefined],
])('%s has the context %s', (text, context) => expect(getContextFromBenefit(text)).toBe(context));

test('a present but empty link or catalog id does not fall back', () => {
  const mobile = 'zelkrewards://wallet';
  expect(getValidPlxHeadingDeeplink('plx', { mobile })).toBe(mobile);
  // The empty external link is chosen over the valid mobile one and then fails the check, so no
  // link is left.
  expect(getValidPlxHeadingDeeplink('plx', { externalUrlMobile: '', mobile })).toBeUndefined();
  expect(getValidPlxHeadingDeeplink('plx', { externalUrlMobile: 'https://elsewhere.test' })).toBeUndefined();
  expect(getValidPlxHeadingDeeplink('content', { mobile })).toBeUndefined();

  // The merchant id is always there, so a null result can only come from the way the catalog id is
  // treated.
  const paramsFor = (catalogId: string | null) =>
    getMerchantPdpNavParams({ merchant: { catalogId, zelkMerchantId: '42' } });
  expect(paramsFor('c')).toMatchObject({ merchantId: 'c', useCatalogId: true });
  expect(paramsFor(null)).toMatchObject({ merchantId: '42', useCatalogId: false });
  // An empty catalog id is not replaced by the merchant id as null is; it yields no parameters at
  // all.
  expect(paramsFor('')).toBeNull();
});

// A key is made of campaign, merchant and item. The item id is trimmed, and a blank one gives way
// to the index, here 3. A fitness offer with a blank start time uses its class name, while one
// whose classes are still an array gets fit-3 even though it has an item id.
test.each<[PlxOffer, string]>([
  [{ item: { zelkItemId: ' i ' } }, 'c-m-i'],
  [{ item: { zelkItemId: ' ' } }, 'c-m-3'],
  [{ zelkCategory: 'FITNESS', categoryDetails: { fitness: { startDateTime: ' ', className: 'Yoga' } } }, 'c-m-Yoga'],
  [
    { zelkCategory: 'FITNESS', item: { zelkItemId: 'i' }, categoryDetails: { fitness: [{ className: 'Yoga' }] } },
    'c-m-fit-3',
  ],
])('%j has the key %s', (offer, key) => {
  // The row is spread last, so its fields would win over the defaults; the campaign and merchant
  // stay c and m because no row sets them.
  expect(getOfferCardKey({ campaignId: 'c', merchant: { zelkMerchantId: 'm' }, ...offer }, 3)).toBe(key);
});

// Each list holds the five sizes in the order of the hook's returned properties, rounded. In the
// emphasis variant of a horizontal scroll, a single offer is given 358 by 425 where one among
// several is given 320 by 360.
test.each<[PlxLayout, number[]]>([
  [{ displayType: 'CAROUSEL', isSingleOffer: true }, [390, 468, 0, 0, 0]],
  [{ displayType: 'DIVIDER_LIST' }, [390, 468, 0, 0, 340]],
  [{ displayType: 'CAROUSEL', blockTypeVariant: 'emphasis' }, [390, 425, 390, 425, 0]],
  [{ displayType: 'HORIZONTAL_SCROLL', blockTypeVariant: 'emphasis' }, [390, 425, 320, 360, 0]],
  [{ displayType: 'HORIZONTAL_SCROLL', blockTypeVariant: 'emphasis', isSingleOffer: true }, [390, 425, 358, 425, 0]],
])('%j measures %j in a window of 390', (layout, sizes) => {
  const window = jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 2, fontScale: 1 });
  const { result } = renderHook(() => usePlxDimensions(layout));
  expect(Object.values(result.current).map(Math.round)).toEqual(sizes);
  // Puts the real Dimensions back, so the tests below don't measure the mocked window.
  window.mockRestore();
});

describe('tracking', () => {
  // The order asked for plays no part. Object keys that look like integers come first, so '7'
  // leads, and 'top' precedes 'near' because it was reported earlier. Its second report replaces
  // its blocks but keeps its place. A placement that was never reported is skipped, and missing
  // ids leave only the underscore.
  test('visible blocks are the latest of each placement, in the order of first report, numeric ids first', () => {
    updateVisibleBlocks('top', [{ campaignId: 'old' }]);
    updateVisibleBlocks('near', [{}]);
    updateVisibleBlocks('other', [{}]);
    updateVisibleBlocks('7', [{ campaignId: 'n' }]);
    updateVisibleBlocks('top', [{ campaignId: 'c', merchant: { zelkMerchantId: 'm' } }]);
    expect(getAllVisibleBlocksFromState(['near', 'unknown', 'top', '7'], 'TILE')).toEqual([
      { blockType: 'TILE', placementId: '7', offerId: 'n_' },
      { blockType: 'TILE', placementId: 'top', offerId: 'c_m' },
      { blockType: 'TILE', placementId: 'near', offerId: '_' },
    ]);
  });

  test("an event counts its blocks, keeps the caller's timestamp and empties its metadata", async () => {
    await trackEventPlx('OBJECT_VIEW', 'CAROUSEL', {
      screenName: 'Home',
      visibleBlocks: [],
      timestamp: 't',
      metadata: { a: 1 },
    });
    await trackEventPlx('OBJECT_VIEW', 'CAROUSEL', { screenName: 'Home' });
    const shared = { objectType: 'CAROUSEL', screenName: 'Home', metadata: {} };
    // The strict comparison matters: an empty list of blocks is counted as 0, but without a list
    // the property must be absent altogether. All records are compared, so an event tracked
    // earlier in this module would break the test.
    expect(recordedAnalytics.records().map((record) => 'properties' in record && record.properties)).toStrictEqual([
      { ...shared, timestamp: 't', visibleBlocks: 0 },
      { ...shared, timestamp: expect.stringMatching(/T[\d:]+\.\d{3}Z$/) },
    ]);
  });
});

describe('footnotes', () => {
  // Only whole numbers given as numbers are raised, including their minus sign. A fraction or a
  // string passes through as plain text, and an empty string gives undefined.
  test.each([
    [0, '⁰'],
    [105, '¹⁰⁵'],
    [-12, '⁻¹²'],
    [1.5, '1.5'],
    ['3', '3'],
    ['', undefined],
  ])('%j in superscript is %j', (value, text) => expect(convertIntegerToSuperscript(value)).toBe(text));

  test("texts are marked with the numbers of their own screen's distinct disclaimers", () => {
    const store = createAppStore({} as ThunkExtra);
    const terms = (baseDisclaimer: string): PlxOffer => ({ displayConfig: { baseDisclaimer } });
    const announce = (screen: string, offers: PlxOffer[]) =>
      act(() => void store.dispatch(setPlxFootnotes({ screen, offers })));
    // The route name and the category token together form the screen key, here Category:DINING.
    const wrapper = ({ children }: { children: ReactNode }) => (
      <Provider store={store}>
        <NavigationRouteContext value={{ key: 'k', name: 'Category' }}>
          <PlxFootnoteScreenProvider categoryToken="DINING">{children}</PlxFootnoteScreenProvider>
        </NavigationRouteContext>
      </Provider>
    );
    // The second call passes true to leave the text unmarked, and the third has an empty text,
    // which must stay empty instead of becoming a lone number.
    const { result } = renderHook(
      () => [useApplyFootnote('B', 'Earn 3X'), useApplyFootnote('B', 'Earn 3X', true), useApplyFootnote('B', '')],
      { wrapper },
    );

    // Footnotes for the bare route name belong to another key, so the text stays unmarked.
    announce('Category', [terms('B')]);
    expect(result.current[0]).toBe('Earn 3X');

    // A is number 1, the empty disclaimer takes no number, the repeated A adds none, and B inside
    // stackedOffers becomes 2.
    const offers = [terms('A'), terms(''), { ...terms('A'), stackedOffers: [terms('B')] }];
    announce('Category:DINING', offers);
    expect(result.current).toEqual(['Earn 3X²', 'Earn 3X', '']);

    const screens = selectPlxFootnotesScreens(store.getState());
    // A new array with the same disclaimers must leave the state object identical, so that its
    // readers see no change.
    announce('Category:DINING', [...offers]);
    expect(selectPlxFootnotesScreens(store.getState())).toBe(screens);

    // A new announcement replaces the screen's list instead of adding to it, so B moves from 2 to
    // 1.
    announce('Category:DINING', [terms('B')]);
    expect(result.current[0]).toBe('Earn 3X¹');
  });

  test('outside a screen there is no key', () => {
    expect(renderHook(usePlxFootnoteScreenKey).result.current).toBeUndefined();
  });
});
