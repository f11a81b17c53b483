import { distanceBetween, type Point } from '@core/features/location/distance';
import type { MerchantCategory, MerchantEntity } from '@core/features/merchants/types';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSelector, createSlice, type EntityState, freeze, original, type PayloadAction } from '@reduxjs/toolkit';
import { convertToMapItem, type MapItem, type RadiusType } from './map-items';
import { searchMerchants } from './requests';

type Collection<Entry> = EntityState<Entry, string>;
type Bucket = `${RadiusType}Radius`;

export interface MapMerchantsState
  extends Record<`${Bucket}MapItems`, Collection<MapItem>>,
    Record<Bucket, { lastFetchTime?: number }> {
  allMerchants: Collection<MerchantEntity>;
  loading: Record<Bucket | 'merchants', boolean>;
  /** Whether the bucket's latest search failed. It keeps its earlier results. */
  failed: Record<Bucket, boolean>;
  latestRequestIds: Partial<Record<Bucket, string>>;
  lastViewedRegion?: Point;
  selectedMerchantType: MerchantCategory | null;
  selectedMerchantId: string | null;
  activeCategoryToken?: string;
}

const ITEM_COLLECTIONS = ['largeRadiusMapItems', 'mediumRadiusMapItems', 'smallRadiusMapItems'] as const;
const EMPTY = { ids: [], entities: {} };

const initialState: MapMerchantsState = {
  allMerchants: EMPTY,
  largeRadiusMapItems: EMPTY,
  mediumRadiusMapItems: EMPTY,
  smallRadiusMapItems: EMPTY,
  largeRadius: {},
  mediumRadius: {},
  smallRadius: {},
  loading: { largeRadius: false, mediumRadius: false, smallRadius: false, merchants: false },
  failed: { largeRadius: false, mediumRadius: false, smallRadius: false },
  latestRequestIds: {},
  selectedMerchantType: null,
  selectedMerchantId: null,
};

/** Collections are rebuilt outside the draft and frozen, because a proxy for each of thousands of records is slow. */
const collect = <Entry>(entities: Record<string, Entry>): Collection<Entry> =>
  freeze({ ids: Object.keys(entities), entities });

const before = (draft: MapMerchantsState) => original(draft) as MapMerchantsState;

function upserted<Entry extends { id: string }>({ entities }: Collection<Entry>, entries: readonly Entry[]) {
  return collect({ ...entities, ...Object.fromEntries(entries.map((entry) => [entry.id, entry])) });
}

function addMerchants(state: MapMerchantsState, radiusType: RadiusType, merchants: MerchantEntity[] = []) {
  const bucket = `${radiusType}Radius` as const;
  state.loading[bucket] = false;
  state.loading.merchants = false;
  if (merchants.length === 0) return;
  const items = merchants.map((merchant, index) => convertToMapItem(merchant, index, merchants.length, radiusType));
  state.allMerchants = upserted(before(state).allMerchants, merchants);
  state[`${bucket}MapItems`] = upserted(before(state)[`${bucket}MapItems`], items);
  state[bucket].lastFetchTime = Date.now();
}

function removeMerchants(state: MapMerchantsState, merchants: readonly { id: string }[]) {
  if (merchants.length === 0) return;
  const ids = new Set(merchants.map(({ id }) => id));
  const without = <Entry>({ entities }: Collection<Entry>) =>
    collect(Object.fromEntries(Object.entries(entities).filter(([id]) => !ids.has(id))));
  state.allMerchants = without(before(state).allMerchants);
  for (const name of ITEM_COLLECTIONS) state[name] = without(before(state)[name]);
}

/** Range cleanup measures on the equatorial sphere, `distanceBetween` on the mean one. */
const EQUATORIAL_TO_MEAN_DIAMETER = 12_756_274 / 12_742_000;

const NARROWEST_FIRST: readonly Bucket[] = ['smallRadius', 'mediumRadius', 'largeRadius'];

const addTo =
  (radiusType: RadiusType) =>
  (state: MapMerchantsState, { payload }: PayloadAction<{ merchants?: MerchantEntity[] }>) =>
    addMerchants(state, radiusType, payload.merchants);

export const MapMerchantsSlice = createSlice({
  name: 'mapMerchants',
  initialState,
  reducers: {
    addMerchantsToLargeRadius: addTo('large'),
    addMerchantsToMediumRadius: addTo('medium'),
    addMerchantsToSmallRadius: addTo('small'),
    clearMerchantsByType(state, { payload }: PayloadAction<MerchantCategory>) {
      const merchants = Object.values(before(state).allMerchants.entities);
      removeMerchants(
        state,
        merchants.filter(({ entityData }) => entityData.category === payload),
      );
    },
    /** `distanceThreshold` is in kilometers from the region last viewed. */
    cleanupOutOfRangeMerchants(state, { payload }: PayloadAction<{ distanceThreshold: number }>) {
      const center = before(state).lastViewedRegion;
      if (!center) return;
      const items = ITEM_COLLECTIONS.flatMap((name) => Object.values(before(state)[name].entities));
      removeMerchants(
        state,
        items.filter((item) => distanceBetween(center, item) * EQUATORIAL_TO_MEAN_DIAMETER > payload.distanceThreshold),
      );
    },
    setSelectedMerchantType(state, { payload }: PayloadAction<MerchantCategory | null>) {
      state.selectedMerchantType = payload;
    },
    setSelectedMerchantId(state, { payload }: PayloadAction<string | null>) {
      state.selectedMerchantId = payload;
    },
    setActiveCategoryToken(state, { payload }: PayloadAction<string | undefined>) {
      state.activeCategoryToken = payload;
    },
    updateViewedRegion(state, { payload }: PayloadAction<Point & { radius: number }>) {
      state.lastViewedRegion = { latitude: payload.latitude, longitude: payload.longitude };
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(searchMerchants.pending, (state, { meta }) => {
        const bucket = `${meta.arg.radiusType}Radius` as const;
        state.loading[bucket] = true;
        state.loading.merchants = true;
        // After zooming out, nothing searches the narrower buckets again, so their failures end here too.
        for (const name of NARROWEST_FIRST.slice(0, NARROWEST_FIRST.indexOf(bucket) + 1)) state.failed[name] = false;
        state.latestRequestIds[bucket] = meta.requestId;
      })
      .addCase(searchMerchants.fulfilled, (state, { payload, meta }) => {
        const bucket = `${meta.arg.radiusType}Radius` as const;
        // An overtaken search still found real merchants, but doesn't end the wait for the newer one.
        const isStillLoading = state.loading[bucket] && state.latestRequestIds[bucket] !== meta.requestId;
        addMerchants(state, meta.arg.radiusType, payload?.merchants);
        state.loading[bucket] = isStillLoading;
      })
      .addCase(searchMerchants.rejected, (state, { meta }) => {
        const bucket = `${meta.arg.radiusType}Radius` as const;
        if (state.latestRequestIds[bucket] !== meta.requestId) return;
        state.loading[bucket] = false;
        state.loading.merchants = false;
        state.failed[bucket] = true;
      }),
});

export const {
  addMerchantsToLargeRadius,
  addMerchantsToMediumRadius,
  addMerchantsToSmallRadius,
  clearMerchantsByType,
  cleanupOutOfRangeMerchants,
  setSelectedMerchantType,
  setSelectedMerchantId,
  setActiveCategoryToken,
  updateViewedRegion,
} = MapMerchantsSlice.actions;

const selectMap = registerSlice(MapMerchantsSlice, 'member');

export const activeCategoryTokenSelector = (state: RootState) => selectMap(state).activeCategoryToken;
export const selectSelectedMerchantType = (state: RootState) => selectMap(state).selectedMerchantType;
export const selectMapMerchant = (state: RootState, id: string): MerchantEntity | undefined =>
  selectMap(state).allMerchants.entities[id];

export const selectLargeRadiusEntities = (state: RootState) => selectMap(state).largeRadiusMapItems.entities;
export const selectMediumRadiusEntities = (state: RootState) => selectMap(state).mediumRadiusMapItems.entities;
export const selectSmallRadiusEntities = (state: RootState) => selectMap(state).smallRadiusMapItems.entities;

export const selectMapItem = (state: RootState, id: string): MapItem | undefined =>
  selectSmallRadiusEntities(state)[id] ?? selectMediumRadiusEntities(state)[id] ?? selectLargeRadiusEntities(state)[id];

const inAnyBucket = (flags: Record<Bucket, boolean>) => flags.largeRadius || flags.mediumRadius || flags.smallRadius;
export const selectIsSearchingMap = (state: RootState) => inAnyBucket(selectMap(state).loading);
export const selectHasMapSearchFailed = (state: RootState) => inAnyBucket(selectMap(state).failed);

const ofSelectedType = (selectEntities: typeof selectLargeRadiusEntities) =>
  createSelector([selectEntities, selectSelectedMerchantType], (entities, type) =>
    Object.values(entities).filter((item) => !type || item.type === type),
  );

export const selectFilteredLargeRadiusMapItems = ofSelectedType(selectLargeRadiusEntities);
export const selectFilteredMediumRadiusMapItems = ofSelectedType(selectMediumRadiusEntities);
export const selectFilteredSmallRadiusMapItems = ofSelectedType(selectSmallRadiusEntities);
