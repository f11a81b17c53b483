import { buildProximityString, getCoordsFromLocation, normalizeCoordinates, normalizeLongitude } from './coordinates';
import { findBladeLocationByStationCode, stripAddressNamePrefix, stripDuplicateAddressSegment } from './locations';
import { clampPassengers, getChildrenAgesAsArray } from './party-size';

test.each([
  [-180, -180],
  [180.5, -179.5],
  [-190, 170],
  [360, 0],
  [540, 180],
  [-540, 180],
])('longitude %d becomes %d', (longitude, wrapped) => {
  expect(normalizeLongitude(longitude)).toBe(wrapped);
});

test('0 is a coordinate, and a missing one is not', () => {
  expect(normalizeCoordinates(-95, 0)).toEqual({ latitude: -90, longitude: 0 });
  expect(normalizeCoordinates(0, undefined)).toBeUndefined();
  expect(buildProximityString(getCoordsFromLocation({ latitude: 0, longitude: -74 }))).toBe('-74,0');
  expect(buildProximityString(getCoordsFromLocation({ latitude: '40.7', longitude: -74 }))).toBe('*');
});

test('a heliport is found by exact code before name', () => {
  const locations = [{ stationCode: 'JRA' }, { name: 'Newark' }, { name: 'Airports', stationCode: 'JFK, EWR' }];
  expect(findBladeLocationByStationCode(locations, 'EWR', 'Newark')).toBe(locations[2]);
  expect(findBladeLocationByStationCode(locations, ' EWR', 'Newark')).toBe(locations[1]);
  expect(findBladeLocationByStationCode(locations, 'ewr')).toBeUndefined();
});

test('an address loses what it repeats', () => {
  expect(['A, A, NJ', 'A, A', 'A, AB, NJ', ', , NJ'].map(stripDuplicateAddressSegment)).toEqual([
    'A, NJ',
    'A',
    'A, AB, NJ',
    ', , NJ',
  ]);
  expect(stripAddressNamePrefix('The Plaza, 768 5th Ave', 'The Plaza')).toBe('768 5th Ave');
});

test.each([
  [{ value: '12' }, 9],
  [{ value: '-3' }, 0],
  [{ value: '4.7' }, 4],
  [{ value: 'abc', defaultValue: 1 }, 1],
  [{ value: '0', defaultValue: 1 }, 0],
  [{ defaultValue: 12 }, 9],
  [{ value: '1', min: 5, max: 3 }, 3],
])('%j counts %d passengers', (input, count) => {
  expect(clampPassengers(input)).toBe(count);
});

test("children's ages are read from a link", () => {
  expect(getChildrenAgesAsArray('3, 10,,x')).toEqual([3, 10, 0, Number.NaN]);
  expect(getChildrenAgesAsArray('')).toEqual([]);
});
