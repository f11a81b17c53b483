/*
 * Turns three tables of map items, a region and a zoom into the sets of ids that the map renders
 * from. New tables fill an R-tree, the region queries it, the hits update a visibility map, and a
 * walk along sortedIds cuts that down to the top 60 and its shorter beginnings. Tables and region
 * may arrive in either order, because both updates recalculate from what the state already holds.
 * Label decisions and the selected id come from callers and are just stored. React reads the one
 * shared instance through useMapStore.
 */
import type { Point } from '@core/features/location/distance';
import type { MerchantCategory } from '@core/features/merchants/types';
import { isValidPoint } from '@platform/map/camera';
import type { MapRegion } from '@platform/map/types';
import RBush, { type BBox } from 'rbush';
import { useSyncExternalStore } from 'react';
import type { LabelVisibilityMap } from './label-visibility';
import type { MapItem, MapItemTable, RadiusType } from './map-items';

/** How many merchants the map draws and its list shows, and how many of them may get a pin rather than a dot. */
const TOP_RANKED_LIMIT = 60;
const MARKER_LIMIT = 30;
/** Scales both limits. */
const MARKER_MULTIPLIER = 1;
const THROTTLE_TIMING_MS = 200;

/**
 * The store compares tables and sortedIds by identity. Pass a new object for changed content: a
 * table altered in place would leave the spatial index as it was.
 */
export interface MapEntities {
  largeRadiusEntities: MapItemTable;
  mediumRadiusEntities: MapItemTable;
  smallRadiusEntities: MapItemTable;
  /** Best first. */
  sortedIds: readonly string[];
  /**
   * With null, merchants of every category can rank.
   */
  selectedMerchantType: MerchantCategory | null;
}

export interface MapStoreState extends MapEntities {
  currentRegion?: MapRegion;
  currentZoomLevel: number;
  selectedMerchantId: string | null;
  /**
   * An id that has left the tables stays here with its last value, so read this map through
   * sortedIds, as the ranking does.
   */
  merchantVisibilityMap: Record<string, boolean>;
  labelVisibilityMap: LabelVisibilityMap;
  /** The visible merchants, best first. The next two sets are its beginning: those with a pin, and with a label. */
  topRankedItemIds: ReadonlySet<string>;
  topRankedMarkerItemIds: ReadonlySet<string>;
  topRankedItemsForZoom: ReadonlySet<string>;
}

type Tables = Record<RadiusType, MapItemTable>;

/**
 * Walks the ids best first, and a Set keeps insertion order, so the result is ranked too. The
 * limit counts merchants that pass both tests: hidden ones or those of another category use up no
 * places.
 */
export function calculateTopRankedItems(
  sortedIds: readonly string[],
  visibilityMap: Record<string, boolean>,
  selectedType: MerchantCategory | null | undefined,
  { small, medium, large }: Tables,
  limit: number,
): Set<string> {
  const top = new Set<string>();
  for (const id of sortedIds) {
    if (top.size >= limit) break;
    if (visibilityMap[id] !== true) continue;
    // The smallest bucket that holds the id decides its category. An id in none of the tables
    // fails once a category is selected.
    if (!selectedType || (small[id] ?? medium[id] ?? large[id])?.type === selectedType) top.add(id);
  }
  return top;
}

/** West, south, east, north. */
export type MapBox = readonly [number, number, number, number];

/**
 * The deltas are full spans around the center: latitude 40 with a delta of 0.02 reaches from 39.99
 * to 40.01.
 */
export const boxOf = ({ latitude, longitude, latitudeDelta, longitudeDelta }: MapRegion): MapBox => [
  longitude - longitudeDelta / 2,
  latitude - latitudeDelta / 2,
  longitude + longitudeDelta / 2,
  latitude + latitudeDelta / 2,
];

/**
 * Points on the edge count as inside. NaN coordinates fail the comparisons and give false.
 */
export function isInRegion({ latitude, longitude }: Point, region: MapRegion): boolean {
  const [west, south, east, north] = boxOf(region);
  return longitude >= west && longitude <= east && latitude >= south && latitude <= north;
}

const firstOf = (ids: ReadonlySet<string>, count: number) => new Set([...ids].slice(0, count));
/**
 * With equal sizes, checking one direction is enough. The order of the ids does not count.
 */
const hasSameIds = (a: ReadonlySet<string>, b: ReadonlySet<string>) =>
  a.size === b.size && [...a].every((id) => b.has(id));

/**
 * Builds fresh objects on each call. The store writes some fields in place, so a shared constant
 * would carry old values through a reset.
 */
const createState = (): MapStoreState => ({
  largeRadiusEntities: {},
  mediumRadiusEntities: {},
  smallRadiusEntities: {},
  sortedIds: [],
  selectedMerchantType: null,
  currentZoomLevel: 0,
  selectedMerchantId: null,
  merchantVisibilityMap: {},
  labelVisibilityMap: {},
  topRankedItemIds: new Set(),
  topRankedMarkerItemIds: new Set(),
  topRankedItemsForZoom: new Set(),
});

/**
 * Decides which merchants the map draws. It lives outside the app's store so that a pan dispatches nothing, and it
 * replaces a value only when that value really changed: identity is what keeps the markers from redrawing.
 */
export class MapEntityStore {
  private state = createState();
  private readonly spatialIndex = new RBush<BBox & { item: MapItem }>();
  /**
   * Answers whether an id is ranked at all, without scanning sortedIds on each pan.
   */
  private sortedIdsMap = new Map<string, number>();
  private readonly subscribers = new Set<() => void>();
  /** How long the items must stay unchanged before the map hands them over. */
  throttleTiming = 0;

  getState = () => this.state;
  getTopRankedItemIds = () => this.state.topRankedItemIds;

  /**
   * An arrow field gives React one function bound to this store. A new function on each render
   * would make useSyncExternalStore subscribe again each time.
   */
  subscribe = (subscriber: () => void) => {
    this.subscribers.add(subscriber);
    return () => void this.subscribers.delete(subscriber);
  };

  /**
   * Subscribers run synchronously and read the state at once, so callers finish their changes
   * before they call this.
   */
  emitChange() {
    for (const subscriber of this.subscribers) subscriber();
  }

  private get tables(): Tables {
    const { largeRadiusEntities: large, mediumRadiusEntities: medium, smallRadiusEntities: small } = this.state;
    return { large, medium, small };
  }

  /**
   * A merchant in two buckets appears twice here, and the visibility code folds the copies by id.
   */
  private get items() {
    return Object.values(this.tables).flatMap((table) => Object.values(table));
  }

  /**
   * Longitude is x and latitude is y, which must match the search in
   * recalculateVisibilityForCurrentRegion. The tree is cleared first because load adds to what it
   * holds.
   */
  buildSpatialIndex() {
    const entries = this.items.filter(isValidPoint).map((item) => {
      const { latitude, longitude } = item;
      return { minX: longitude, maxX: longitude, minY: latitude, maxY: latitude, item };
    });
    this.spatialIndex.clear().load(entries);
  }

  buildSortedIdsMap() {
    this.sortedIdsMap = new Map(this.state.sortedIds.map((id, position) => [id, position]));
  }

  /**
   * The order matters: the getters read this.state, so the payload goes in first, and both the
   * index and the id map must be current before visibility is worked out.
   */
  updateMapEntities(payload: MapEntities) {
    const previous = this.state;
    this.state = { ...previous, ...payload };
    const tableNames = ['largeRadiusEntities', 'mediumRadiusEntities', 'smallRadiusEntities'] as const;
    if (tableNames.some((name) => payload[name] !== previous[name])) {
      // New ids start hidden. Known ids keep their value, because the previous map is spread last.
      const hidden = Object.fromEntries(this.items.map(({ id }) => [id, false]));
      this.state.merchantVisibilityMap = { ...hidden, ...previous.merchantVisibilityMap };
      this.buildSpatialIndex();
    }
    if (payload.sortedIds !== previous.sortedIds) this.buildSortedIdsMap();
    // Before the first region no id has become visible, so the other branch stores an empty
    // ranking.
    if (this.state.currentRegion) this.recalculateVisibilityForCurrentRegion();
    else this.storeRanking(this.state.merchantVisibilityMap, this.rank(this.state.merchantVisibilityMap));
    this.emitChange();
  }

  /** Does nothing for the region and zoom that it has already, unless `isForced`. */
  setRegionAndZoom(region: MapRegion, zoom: number, isForced = false) {
    // Regions are compared by identity, so an equal region in a new object passes and is
    // recalculated.
    if (!isForced && region === this.state.currentRegion && zoom === this.state.currentZoomLevel) return;
    // Region and zoom are written into the existing record, so a pan that changes nothing else
    // leaves getState() returning the same object.
    this.state.currentRegion = region;
    this.state.currentZoomLevel = zoom;
    this.recalculateVisibilityForCurrentRegion();
    // The recalculation skips the label set when the top ids are unchanged, but the zoom alone can
    // move its cap: from 15 to 16 it grows from 20 to 30.
    this.updateTopRankedItemsForZoom();
    this.emitChange();
  }

  recalculateVisibilityForCurrentRegion() {
    const { currentRegion, merchantVisibilityMap, topRankedItemIds } = this.state;
    if (!currentRegion) return;
    const [minX, minY, maxX, maxY] = boxOf(currentRegion);
    const found = this.spatialIndex.search({ minX, minY, maxX, maxY }).map(({ item }) => item.id);
    const visibleIds = new Set(found.filter((id) => this.sortedIdsMap.has(id)));
    // An id with no stored value differs from false too, so it is recorded as a change.
    const changes = this.items
      .filter(({ id }) => merchantVisibilityMap[id] !== visibleIds.has(id))
      .map(({ id }) => [id, visibleIds.has(id)] as const);

    const visibility = changes.length
      ? { ...merchantVisibilityMap, ...Object.fromEntries(changes) }
      : merchantVisibilityMap;
    const top = this.rank(visibility);
    // A different top list replaces the record and its sets. If just the visibility changed, the
    // sets keep their identity, and if neither did, the record survives as well.
    if (!hasSameIds(top, topRankedItemIds)) this.storeRanking(visibility, top);
    else if (changes.length) this.state = { ...this.state, merchantVisibilityMap: visibility };
  }

  private rank(visibility: Record<string, boolean>) {
    const { sortedIds, selectedMerchantType } = this.state;
    const limit = Math.floor(TOP_RANKED_LIMIT * MARKER_MULTIPLIER);
    return calculateTopRankedItems(sortedIds, visibility, selectedMerchantType, this.tables, limit);
  }

  private storeRanking(merchantVisibilityMap: Record<string, boolean>, topRankedItemIds: Set<string>) {
    // Cut from the ranked set, so those with a pin are its best 30.
    const topRankedMarkerItemIds = firstOf(topRankedItemIds, Math.floor(MARKER_LIMIT * MARKER_MULTIPLIER));
    this.state = { ...this.state, merchantVisibilityMap, topRankedItemIds, topRankedMarkerItemIds };
    this.updateTopRankedItemsForZoom();
  }

  /**
   * The largest cap equals MARKER_LIMIT, which keeps the labeled merchants among those with a pin.
   * Raising it alone would break that.
   */
  getMaxItemsForZoom(zoom: number) {
    if (zoom >= 16) return 30;
    return zoom >= 14 ? 20 : 8;
  }

  /**
   * Writes in place and does not notify, so the method that leads here has to call emitChange
   * afterwards.
   */
  updateTopRankedItemsForZoom() {
    const candidate = firstOf(this.state.topRankedItemIds, this.getMaxItemsForZoom(this.state.currentZoomLevel));
    if (!hasSameIds(candidate, this.state.topRankedItemsForZoom)) this.state.topRankedItemsForZoom = candidate;
  }

  updateLabelVisibility(labelVisibilityMap: LabelVisibilityMap) {
    const stored = this.state.labelVisibilityMap;
    const ids = Object.keys(labelVisibilityMap);
    // Equal counts plus equal values for each new id prove that the maps match, even when the
    // caller built a new object.
    if (ids.length === Object.keys(stored).length && ids.every((id) => stored[id] === labelVisibilityMap[id])) return;
    this.state = { ...this.state, labelVisibilityMap };
    this.emitChange();
  }

  setSelectedMerchantId(selectedMerchantId: string | null) {
    if (selectedMerchantId === this.state.selectedMerchantId) return;
    this.state = { ...this.state, selectedMerchantId };
    this.emitChange();
  }

  /** The store outlives the map, and the next member must not find this one's area in it. */
  reset() {
    // Subscribers and throttleTiming survive a reset, so a mounted map stays connected.
    this.state = createState();
    this.spatialIndex.clear();
    this.sortedIdsMap.clear();
    this.emitChange();
  }
}

export const mapStoreInstance = new MapEntityStore();

export const mapStoreActions = {
  updateMapEntities: (payload: MapEntities) => mapStoreInstance.updateMapEntities(payload),
  setRegionAndZoom: (region: MapRegion, zoom: number, isForced?: boolean) =>
    mapStoreInstance.setRegionAndZoom(region, zoom, isForced),
  updateLabelVisibility: (labels: LabelVisibilityMap) => mapStoreInstance.updateLabelVisibility(labels),
  setSelectedMerchantId: (id: string | null) => mapStoreInstance.setSelectedMerchantId(id),
  setThrottleTiming(milliseconds: number) {
    mapStoreInstance.throttleTiming = milliseconds;
  },
};

/** Called when the map's code loads, so that the app's start pays nothing for it. */
export function initializeMapStore() {
  mapStoreActions.setThrottleTiming(THROTTLE_TIMING_MS);
  if (__DEV__) console.debug(`MapStore initialized with throttle timing: ${THROTTLE_TIMING_MS}ms (android)`);
}

/** Select a field, not the whole state: some fields change inside the same record. */
export const useMapStore = <Value>(select: (state: MapStoreState) => Value) =>
  useSyncExternalStore(mapStoreInstance.subscribe, () => select(mapStoreInstance.getState()));

/**
 * Looks in the smallest bucket first, as the ranking does, so the rank and thresholds returned are
 * that bucket's. It reads once and does not subscribe.
 */
export function findMapItem(id: string): MapItem | undefined {
  const { smallRadiusEntities, mediumRadiusEntities, largeRadiusEntities } = mapStoreInstance.getState();
  return smallRadiusEntities[id] ?? mediumRadiusEntities[id] ?? largeRadiusEntities[id];
}
