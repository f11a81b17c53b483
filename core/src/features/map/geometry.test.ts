import { calculateDistance } from '@core/features/location/distance';
import { cameraFor, regionOf } from '@platform/map/camera';
import { getMapCategoryFromRecommendation } from './category';
import {
  calculateDiscreteZoomLevel,
  calculateOptimalZoom,
  getCenterAndZoomToFit,
  getCenterAndZoomToFitBounds,
  getCenterAndZoomToFitByLongitudeSpan,
  getRegionRadius,
  zoomLevelToRegion,
} from './geometry';

const at = (latitude?: number, longitude?: number) => ({ entityData: { latitude, longitude } });
const kmNorth = (km: number) => at((km / 6371) * (180 / Math.PI), 0);

test('distances follow the great circle', () => {
  expect(calculateDistance(40, -74, 41, -74)).toBeCloseTo(111.19, 2);
  expect(calculateDistance(60, 0, 60, 1)).toBeCloseTo(55.6, 1);
  expect(calculateDistance(-87.5, 0, 87.5, 180)).toBeCloseTo(6371 * Math.PI, 2);
});

test.each([
  [[], 15],
  [[0.1, 0.4999], 16],
  [[0.51, 0.1], 15],
  [[1.01], 14],
  [[2.01], 13],
  [[7.9999], 12],
  [[8.01], 11],
])('merchants %j km away call for zoom %d', (distances, zoom) => {
  expect(calculateOptimalZoom(0, 0, distances.map(kmNorth))).toBe(zoom);
});

test('a merchant without coordinates changes no result', () => {
  const located = [at(40.71, -73.99)];
  const all = [at(), ...located, at(Number.NaN, 1)];
  expect(calculateOptimalZoom(40.7, -74, all)).toBe(14);
  expect(getCenterAndZoomToFit(40.7, -74, all)).toEqual(getCenterAndZoomToFit(40.7, -74, located));
});

test.each([
  ['keeps its center and adds a level', 60, [at(10, 0.1)], 1, 15],
  ['widens by the spread', 60, [at(10, 0.1)], 2, 14],
  ['stops at the closest zoom', 60, [], 1, 18],
  ['gives up near a pole', 89.5, [at(10, 0.1)], 1, 15],
])('fitting by longitude %s', (_, lat, entities, spread, zoom) => {
  expect(getCenterAndZoomToFitByLongitudeSpan(lat, 0, entities, 400, spread)).toEqual({
    center: { lat, lng: 0 },
    zoom,
  });
});

const point = (lat: number, lng: number) => ({ lat, lng });

test.each([
  ['no points', [], point(0, 0), 15],
  ['one point', [point(40, -74)], point(40, -74), 15],
  ['a wide box', [point(60, 0), point(60, 0.25), point(60, 1)], point(60, 0.5), 10],
  ['a tall box, stretched by its latitude', [point(59.5, 0), point(60.5, 0)], point(60, 0), 9],
  ['a box near a pole', [point(89.5, 0), point(89.5, 10)], point(89.5, 5), 15],
])('fitting bounds of %s', (_, points, center, zoom) => {
  expect(getCenterAndZoomToFitBounds(points, 400, 400, 1)).toEqual({ center, zoom });
});

test.each([
  ['equal points get the least span before the spread', [at(60, 0)], 4, point(60, 0), 15],
  ['the narrower direction decides', [at(60, 1)], 1, point(60, 0.5), 7],
  ['the zoom has a floor', [at(-60, 170)], 4, point(0, 85), 1],
])('fitting without a map size: %s', (_, entities, spread, center, zoom) => {
  expect(getCenterAndZoomToFit(60, 0, entities, spread)).toEqual({ center, zoom });
});

test.each([25.8, 40.7, 47.6])('a zoom survives the trip through a phone’s map at latitude %d', (latitude) => {
  const phone = { width: 390, height: 844 };
  for (const zoom of [11, 14, 18]) {
    const region = zoomLevelToRegion(latitude, -74, zoom);
    const camera = cameraFor({ region }, phone);
    expect(calculateDiscreteZoomLevel(region.latitudeDelta)).toBe(zoom);
    expect(Math.round(camera.zoom)).toBe(zoom);
    expect(calculateDiscreteZoomLevel(regionOf(camera, phone).latitudeDelta)).toBe(zoom);
  }
});

test('a region’s radius reaches its corners', () => {
  const radius = getRegionRadius({ latitude: 40.7, longitude: -74, latitudeDelta: 0.04, longitudeDelta: 0.06 });
  expect(radius).toBeCloseTo(calculateDistance(40.7, -74, 40.72, -73.97), 1);
});

test.each([
  ['TOP_FITNESS', 'FITNESS'],
  ['ALL_FITNESS', 'FITNESS'],
  ['RELEVANT_PHARMACY', 'PHARMACY'],
  ['TOP_TRAVEL', 'DINING'],
  [undefined, 'DINING'],
])('the model %s maps to %s', (model, category) => {
  expect(getMapCategoryFromRecommendation(model)).toBe(category);
});
