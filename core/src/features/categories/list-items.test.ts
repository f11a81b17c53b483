import { getMainBodyDisplayKeys } from '@core/features/placements/category-display/lookups';
import type { PlxOffer } from '@core/features/placements/types';
import {
  applyResultFilters,
  buildCategorySheetItems,
  type CategoryListFacts,
  type ListingFacts,
  orderMapSheetItems,
} from './list-items';
import { enrichOfferWithSummary } from './merchant-summaries';

const offer = (id: string, categoryDetails?: object): PlxOffer => ({
  merchant: { zelkMerchantId: id, zelkMerchantName: id },
  categoryDetails,
});

const build = (categoryToken: string, facts: Partial<CategoryListFacts> = {}, listing: Partial<ListingFacts> = {}) =>
  buildCategorySheetItems({
    categoryToken,
    mainBodyConfig: getMainBodyDisplayKeys(categoryToken),
    plxScreenId: 'screen',
    environment: 'production',
    placements: [],
    mayHaveMorePlacements: false,
    renderInterstitial: () => null,
    listing: {
      isLoading: false,
      isLoadingMore: false,
      offers: [],
      unfilteredOffers: [],
      placementMeta: { placement: { id: 'all' }, variant: 'MERCHANT', totalBlocks: 0 },
      ...listing,
    },
    ...facts,
  });

const keysOf = (items: { key: string }[]) => items.map(({ key }) => key).join(' ');

test('the headline stands right above the filter bar, and the listing’s rows follow its state', () => {
  const rows = (listing: Partial<ListingFacts>) => keysOf(build('DINING.CATEGORY', {}, listing).slice(0, -2));
  expect(rows({ isLoading: true })).toBe('diningTools-0 aiHeadline-1 filterBar-3 merchantSkeleton');
  expect(rows({})).toBe('diningTools-0 aiHeadline-1 filterBar-3 emptyState');
  expect(rows({ offers: [offer('a')], isLoadingMore: true })).toBe(
    'diningTools-0 aiHeadline-1 filterBar-3 -a-0 loadingMore',
  );
  expect(keysOf(build('FITNESS.CATEGORY', { renderInterstitial: () => 'gym' }).slice(0, 5))).toBe(
    'filterNavigation-1 fitnessClassFeed-2 aiHeadline-0 filterBar-3 interstitial-3',
  );
  expect(keysOf(build('X', { mainBodyConfig: [{ key: 'aiHeadline' }, { key: 'divider' }] }))).toBe(
    'divider-1 aiHeadline-0',
  );
});

test('a result keeps its row when another comes first', () => {
  const keyOfLast = (...ids: string[]) =>
    build('DINING.CATEGORY', {}, { offers: ids.map((id) => offer(id)) }).at(-3)?.key;
  expect(keyOfLast('b', 'a')).toBe(keyOfLast('a'));
});

test('classes that start together get distinct rows', () => {
  const fitness = { ...offer('a', { fitness: { startDateTime: '9:00' } }), zelkCategory: 'FITNESS' as const };
  const keys = build('FITNESS.CATEGORY', {}, { offers: [fitness, fitness] }).map(({ key }) => key);
  expect(new Set(keys).size).toBe(keys.length);
});

test.each<[string, Partial<CategoryListFacts>, boolean]>([
  ['while the placements load', { mayHaveMorePlacements: true }, true],
  ['when the screen has it', { placements: [{ id: '1', name: 'lyft_benefits' }] }, true],
  ['when the screen lacks it', { placements: [{ id: '1', name: 'other' }] }, false],
  ['without a screen', { plxScreenId: undefined, mayHaveMorePlacements: true }, false],
])('a named placement’s row %s, with the heading that announces it', (_, facts, isListed) => {
  const keys = keysOf(build('RIDESHARE.CATEGORY', facts));
  expect([keys.includes('plxPlacement-4'), keys.includes('subheadingDescription-3')]).toEqual([isListed, isListed]);
});

test.each<[string, Partial<CategoryListFacts>, boolean]>([
  ['while they load', { mayHaveMorePlacements: true }, true],
  ['when there are some', { placements: [{ id: '1' }] }, true],
  ['when there are none', {}, false],
])('the heading of a page’s offers stands %s', (_, facts, isListed) => {
  expect(keysOf(build('PARKING.CATEGORY', facts)).includes('subheadingDescription-2')).toBe(isListed);
});

test('only the older neighborhood layout lists the week’s offers, and the map sheet puts bookings ahead of them', () => {
  const facts = { mayHaveMorePlacements: true };
  expect(keysOf(build('NEIGHBORHOOD.CATEGORY', facts))).not.toMatch(/conditional|plxPlacementRow/);
  const withoutMemberDay = (keys: string[]) => keys.filter((key) => !key.includes('vellora'));
  expect(keysOf(orderMapSheetItems(build('NEIGHBORHOOD.CATEGORY.LEGACY', facts), withoutMemberDay).slice(0, 3))).toBe(
    'filterNavigation-0 upcomingDiningBookings plxPlacement:conditional_thisweek-3',
  );
});

test('result filters keep the bookable offers of the chosen brands', () => {
  const free = { availableTimes: [{ time: '19:00' }] };
  const taken = { availableTimes: [{ time: '19:00', available: false }] };
  const offers = [offer('a', free), offer('b', taken), offer('c', free)];
  const brand = { key: 'brand', type: 'brand', merchantIds: ['a', 'b'] };
  expect(applyResultFilters(offers, new Set(['brand', 'availability']), [brand], 'DINING')).toEqual([offers[0]]);

  const classes = [[], { availableSpots: 0 }, { canBook: false }, [{}]].map((fitness) => offer('a', { fitness }));
  expect(applyResultFilters(classes, new Set(['availability']), [], 'FITNESS')).toEqual([classes[3]]);
});

test('a fitness listing whose one studio was filtered out names it', () => {
  const listing = { category: 'FITNESS' as const, unfilteredOffers: [offer('Form')], unavailableStudioName: 'Other' };
  expect(build('FITNESS.CATEGORY', {}, listing)).toContainEqual(
    expect.objectContaining({ unavailableStudioName: 'Form' }),
  );
});

test('a summary with nothing to say leaves the offer as it is', () => {
  const plain = offer('a');
  expect(enrichOfferWithSummary(plain, { header: '  ', bullets: [] })).toBe(plain);
  expect(enrichOfferWithSummary(plain, { header: ' Cozy ' })).toEqual({ ...plain, aiSummaryHeader: 'Cozy' });
});
