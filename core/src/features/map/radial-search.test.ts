/*
 * Drives the radial search with made-up regions and records what it asks for. Each row of the
 * table settles the map at one region, forgets those requests, moves to a second region and
 * compares the buckets searched and the offer shown.
 */
import { zoomLevelToRegion } from './geometry';
import { type BucketSearch, createRadialSearch } from './radial-search';

/**
 * A degree of latitude is about 111.2 km, so the first argument reads as kilometers north of the
 * start.
 */
const at = (kmNorth: number, zoom: number) => zoomLevelToRegion(40 + kmNorth / 111.2, -74, zoom);

function setUp() {
  const seen = { requests: [] as BucketSearch[], isOffered: false };
  const search = createRadialSearch({
    search: (request) => seen.requests.push(request),
    setShowSearchArea: (isShown) => {
      seen.isOffered = isShown;
    },
  });
  return { search, seen };
}

test.each([
  ['a nudge', at(0, 15), at(0.2, 15), [], false],
  ['a pan inside the searched circle', at(0, 15), at(1.5, 15), [], true],
  ['a pan out of the circle', at(0, 15), at(4, 15), ['medium'], false],
  ['a pan to another town', at(0, 16), at(30, 16), ['small', 'medium', 'large'], false],
  ['zooming into the small bucket', at(0, 15), at(0, 16), ['small'], false],
  ['zooming out of it', at(0, 16), at(0, 15), ['medium'], false],
  ['one level within a bucket', at(0, 16), at(0, 17), [], false],
  ['a jump of two levels within a bucket', at(0, 16), at(0, 18), ['small'], false],
])('%s', (_, from, to, buckets, isOffered) => {
  const { search, seen } = setUp();
  search.handleRegionChange(from);
  // Empties the same array that the search callback pushes into.
  seen.requests.length = 0;
  search.handleRegionChange(to);
  expect([seen.requests.map(({ radiusType }) => radiusType), seen.isOffered]).toEqual([buckets, isOffered]);
});

// Five calls leave four requests, as latitude 0 counts as missing. At zoom 10 small stops at 1 × 3
// km and medium at 3 × 2 km, while large has no cap.
test('the radius widens to cover the screen, up to the bucket’s cap, and no search starts without coordinates', () => {
  const { search, seen } = setUp();
  search.fetchMerchantsForRadius(0, -74, 'small');
  search.fetchMerchantsForRadius(40, -74, 'small', at(0, 18));
  for (const bucket of ['small', 'medium', 'large'] as const)
    search.fetchMerchantsForRadius(40, -74, bucket, at(0, 10));
  expect(seen.requests.map(({ radiusKm }) => Math.round(radiusKm))).toEqual([1, 3, 6, 54]);
});
