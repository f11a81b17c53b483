import { cameraFor, regionOf } from './camera';
import { curvedPath } from './curved-path';
import type { MapTarget } from './types';

const point = (latitude: number, longitude: number) => ({ latitude, longitude });
const current = { center: point(40.7, -74), zoom: 13 };

test.each([
  ['an upright map', { width: 390, height: 844 }],
  ['a strip lower than its margins', { width: 350, height: 80 }],
])('fitting points on %s shows them all, and not much else', (_, size) => {
  const points = [point(40.69, -73.99), point(Number.NaN, 0), point(40.64, -73.78)];
  const region = regionOf(cameraFor({ points }, size), size);
  const share = Math.max(0.05 / region.latitudeDelta, 0.21 / region.longitudeDelta);
  expect(region.latitude).toBeCloseTo(40.665, 3);
  expect(region.longitude).toBeCloseTo(-73.885, 3);
  expect(share).toBeGreaterThan(0.49);
  expect(share).toBeLessThan(0.8);
});

test.each<[string, MapTarget, object]>([
  ['a single point stops at the closest zoom', { points: [point(1, 2)], maxZoom: 15 }, { zoom: 15 }],
  ['a center keeps the zoom', { center: point(1, 2) }, { center: point(1, 2), zoom: 13 }],
  ['no points change nothing', { points: [] }, current],
  ['a center without coordinates changes nothing', { center: point(Number.NaN, 2), zoom: 5 }, current],
])('%s', (_, target, camera) => {
  expect(cameraFor(target, { width: 390, height: 400 }, current)).toMatchObject(camera);
});

test('a route due east bows north', () => {
  const path = curvedPath(point(40, -74), point(40, -73), { steps: 4 });
  expect(path.map(({ latitude }) => latitude.toFixed(4))).toEqual([
    '40.0000',
    '40.1125',
    '40.1500',
    '40.1125',
    '40.0000',
  ]);
  expect(path.map(({ longitude }) => longitude)).toEqual([-74, -73.75, -73.5, -73.25, -73]);
});
