/*
 * Tests the store and the label service against hand-made items. The first group feeds
 * MapEntityStore tables and regions in different orders and reads back the ranking, the identity
 * of the state and the calls to a subscriber. The second group skips the store and passes items
 * straight to the label service, where each item ends up as a pin, a dot, a label below or
 * nothing.
 */
import { MerchantCategory } from '@core/features/merchants/types';
import { zoomLevelToRegion } from './geometry';
import { createRoomTest, getMarkerBox, labelVisibilityService, overlap } from './label-visibility';
import type { MapItem } from './map-items';
import { boxOf, MapEntityStore } from './map-store';

const { Dining, Fitness } = MerchantCategory;
const item = (id: string, fields: Partial<MapItem> = {}): MapItem => ({
  id,
  name: id,
  label: id,
  type: Dining,
  latitude: 40,
  longitude: -74,
  rank: 1,
  fullMarkerZoomThreshold: 0,
  visibilityZoomThreshold: 0,
  ...fields,
});
const tableOf = (...items: MapItem[]) => Object.fromEntries(items.map((entry) => [entry.id, entry]));
const HERE = zoomLevelToRegion(40, -74, 15);

describe('the map store', () => {
  // Three ids stay out of the ranking around HERE for different reasons: 'away' lies one degree
  // north, 'nowhere' has a NaN latitude, and 'unranked' is missing from sortedIds. 'b' is Dining
  // in the large bucket but Fitness in the small one.
  const entities = {
    largeRadiusEntities: tableOf(item('a'), item('b'), item('away', { latitude: 41 }), item('unranked')),
    mediumRadiusEntities: tableOf(item('nowhere', { latitude: Number.NaN })),
    smallRadiusEntities: tableOf(item('b', { type: Fitness })),
    sortedIds: ['away', 'b', 'nowhere', 'a'],
    selectedMerchantType: null,
  };

  test('ranks what lies in the region, and takes the category from the smallest bucket', () => {
    const store = new MapEntityStore();
    const top = () => [...store.getTopRankedItemIds()];
    store.updateMapEntities(entities);
    expect(top()).toEqual([]);
    store.setRegionAndZoom(HERE, 15);
    expect(top()).toEqual(['b', 'a']);
    store.updateMapEntities({ ...entities, selectedMerchantType: Dining });
    // The small bucket's Fitness beats the large bucket's Dining, so the filter drops 'b'.
    expect(top()).toEqual(['a']);
    store.setRegionAndZoom(zoomLevelToRegion(41, -74, 15), 15);
    expect(top()).toEqual(['away']);
  });

  test('a pan or a label decision that changes nothing replaces nothing', () => {
    const store = new MapEntityStore();
    store.setRegionAndZoom(HERE, 15);
    store.updateMapEntities(entities);
    store.updateLabelVisibility({ a: 'below' });
    const before = store.getState();
    store.setRegionAndZoom({ ...HERE, latitude: 40.001 }, 15);
    // Subscribes after the pan, because setRegionAndZoom calls its subscribers even when the state
    // object stays the same.
    const subscriber = jest.fn();
    store.subscribe(subscriber);
    store.updateLabelVisibility({ a: 'below' });
    expect(store.getState()).toBe(before);
    expect(subscriber).not.toHaveBeenCalled();
    store.updateLabelVisibility({ a: 'pin' });
    expect(subscriber).toHaveBeenCalledTimes(1);
  });
});

describe('labels', () => {
  const decide = (items: MapItem[], zoom: number, options = {}, region = HERE) =>
    labelVisibilityService.calculateLabelVisibility(
      items,
      boxOf(region),
      zoom,
      new Set(items.map(({ id }) => id)),
      options,
    ).labelVisibilityMap;

  test.each([13, 15.3, 17])('at zoom %d no marker touches another, the home, a control or the edge', (zoom) => {
    // The sines scatter 300 places over this region in a way that repeats on each run. A sine
    // stays within -1 and 1, so half the delta times it cannot leave the region. Labels run from 4
    // to 23 characters.
    const region = zoomLevelToRegion(40, -74, zoom);
    const crowd = Array.from({ length: 300 }, (_, index) =>
      item(`place-${index}`, {
        label: 'Bellamy Chemists & Wine'.slice(0, 4 + (index % 20)),
        latitude: 40 + (Math.sin(index * 12.9) * region.latitudeDelta) / 2,
        longitude: -74 + (Math.sin(index * 78.2) * region.longitudeDelta) / 2,
      }),
    );
    const controls = [{ minX: 100, maxX: 280, minY: 0, maxY: 120 }];
    const decisions = decide(crowd, zoom, { reservedPoints: [HERE], controls }, region);
    const boxes = crowd.flatMap((place) => {
      const decision = decisions[place.id];
      return decision ? getMarkerBox(place, decision, zoom) : [];
    });
    // Without this floor, a service that hid everything would pass the checks below.
    expect(Object.values(decisions).filter((look) => look === 'below').length).toBeGreaterThan(10);
    expect(boxes.every(createRoomTest(boxOf(region), zoom, controls))).toBe(true);
    // The home joins after the room test, so it is compared with the other boxes but not with the
    // edge or the controls.
    boxes.push(getMarkerBox(item('home'), 'pin', zoom));
    expect(boxes.filter((box) => boxes.some((other) => other !== box && overlap(box, other)))).toEqual([]);
  });

  // The items share one point, so two ids compete for the same room. A threshold of 16 is just out
  // of reach at zoom 15.
  test.each([
    ['the better of two neighbors wins', [item('a'), item('b')], {}, { a: 'below' }],
    ['the selected one wins', [item('a'), item('b')], { selectedId: 'b', reservedPoints: [HERE] }, { b: 'below' }],
    ['before its full marker it is a dot', [item('a', { fullMarkerZoomThreshold: 16 })], {}, { a: 'dot' }],
    ['any bucket can give it a pin', [item('a', { fullMarkerZoomThreshold: 16 }), item('a')], {}, { a: 'below' }],
    ['too far out it is hidden', [item('a', { visibilityZoomThreshold: 16 })], {}, {}],
    ['past the limit it has no label', [item('a')], { labelIds: new Set() }, { a: 'pin' }],
  ])('%s', (_, items, options, expected) => {
    expect(decide(items, 15, options)).toEqual(expected);
  });
});
