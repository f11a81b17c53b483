/*
 * Runs the merchants slice as a pure reducer: each case folds a list of actions from the initial
 * state and looks at what is left. It covers how results pile up across buckets, how they are
 * removed by category or distance, and how overlapping searches affect the loading and failed
 * flags. The first table tests convertToMapItem directly, without the slice.
 */
import { MerchantCategory, type MerchantEntity } from '@core/features/merchants/types';
import type { UnknownAction } from '@reduxjs/toolkit';
import { convertToMapItem } from './map-items';
import { type MapMerchantSearchRequest, searchMerchants } from './requests';
import {
  addMerchantsToLargeRadius,
  addMerchantsToSmallRadius,
  cleanupOutOfRangeMerchants,
  clearMerchantsByType,
  MapMerchantsSlice,
  updateViewedRegion,
} from './state';

const merchant = (id: string, category = 'DINING', latitude = 40): MerchantEntity => ({
  id,
  entityData: { name: id, category, latitude, longitude: -74 },
});
const [near, gym, far] = [merchant('near'), merchant('gym', 'FITNESS'), merchant('far', 'DINING', 41)];
const after = (...actions: UnknownAction[]) =>
  actions.reduce(MapMerchantsSlice.reducer, MapMerchantsSlice.getInitialState());

// Merchant 2 of 5 sits at position 2 / 4 = 0.5. In the small bucket its square, 0.25, is too
// little to lift 15 after rounding down, while the linear visibility threshold already moves from
// 13 to 14. With a count of 1 the divisor falls back to 1, so the rank is 1 and not NaN.
test.each([
  ['small', 0, 1, [1, 15, 13]],
  ['small', 2, 5, [0.5, 15, 14]],
  ['small', 4, 5, [0, 17, 15]],
  ['medium', 2, 5, [0.5, 14, 12]],
  ['large', 0, 1, [1, 0, 0]],
  ['large', 2, 5, [0.5, 8, 0]],
] as const)('in the %s bucket, merchant %i of %i has rank and thresholds %j', (bucket, index, count, expected) => {
  const item = convertToMapItem(near, index, count, bucket);
  expect([item.rank, item.fullMarkerZoomThreshold, item.visibilityZoomThreshold]).toEqual(expected);
});

// 'near' is alone in its small result, which gives rank 1, and last of two in the large one, which
// gives 0. The empty result at the end removes nothing.
test('results add up: one record for a merchant, and an item with its own rank in each bucket', () => {
  const state = after(
    addMerchantsToSmallRadius({ merchants: [near] }),
    addMerchantsToLargeRadius({ merchants: [gym, near] }),
    addMerchantsToLargeRadius({ merchants: [far] }),
    addMerchantsToLargeRadius({ merchants: [] }),
  );
  expect(state.allMerchants.ids).toEqual(['near', 'gym', 'far']);
  expect(state.largeRadiusMapItems.ids).toEqual(['gym', 'near', 'far']);
  expect([state.smallRadiusMapItems, state.largeRadiusMapItems].map(({ entities }) => entities.near?.rank)).toEqual([
    1, 0,
  ]);
});

/**
 * The center is where 'near' and 'gym' lie, so 'far' is one degree of latitude away. The
 * thresholds 111.3 and 111.4 sit on either side of that distance.
 */
const viewed = updateViewedRegion({ latitude: 40, longitude: -74, radius: 10 });
// A degree is 111.32 km on the equatorial sphere and 111.19 km on the mean one.
test.each([
  ['a category', [clearMerchantsByType(MerchantCategory.Dining)], ['gym']],
  ['what is out of range', [viewed, cleanupOutOfRangeMerchants({ distanceThreshold: 111.3 })], ['near', 'gym']],
  ['nothing in range', [viewed, cleanupOutOfRangeMerchants({ distanceThreshold: 111.4 })], ['near', 'gym', 'far']],
  [
    'nothing before a region was viewed',
    [cleanupOutOfRangeMerchants({ distanceThreshold: 0 })],
    ['near', 'gym', 'far'],
  ],
])('removes %s', (_, actions, left) => {
  // Both lists must match, since a removal has to take the shared record and the bucket's item
  // together.
  const state = after(addMerchantsToLargeRadius({ merchants: [near, gym, far] }), ...actions);
  expect([state.allMerchants.ids, state.largeRadiusMapItems.ids]).toEqual([left, left]);
});

test('only the latest search of a bucket ends its wait or fails it, and a failure keeps the results', () => {
  const request = { radiusType: 'small' } as MapMerchantSearchRequest;
  // 'old' answers after 'new' has started: its merchants are stored, but the bucket goes on
  // waiting for 'new'.
  const overtaken = [
    searchMerchants.pending('old', request),
    searchMerchants.pending('new', request),
    searchMerchants.fulfilled({ merchants: [near] }, 'old', request),
  ];
  expect(after(...overtaken).loading.smallRadius).toBe(true);
  // 'new' fails, which ends the wait and sets the flag, and the merchants that 'old' brought
  // remain.
  expect(after(...overtaken, searchMerchants.rejected(new Error(), 'new', request))).toMatchObject({
    loading: { smallRadius: false },
    failed: { smallRadius: true },
    smallRadiusMapItems: { ids: ['near'] },
  });
});

test('a wider search ends the failure of a narrower one', () => {
  const small = { radiusType: 'small' } as MapMerchantSearchRequest;
  const state = after(
    searchMerchants.pending('close', small),
    searchMerchants.rejected(new Error(), 'close', small),
    searchMerchants.pending('zoomed out', { ...small, radiusType: 'medium' }),
  );
  // The medium search has just started here, so its pending action alone clears the small bucket's
  // failure.
  expect(state.failed.smallRadius).toBe(false);
});
