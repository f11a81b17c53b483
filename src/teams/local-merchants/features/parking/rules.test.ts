import { getActiveCoordinates, normalizePlateNumber } from './rules';

const here = { latitude: 0, longitude: -74 };
const home = { latitude: 40.7, longitude: -73.9 };

test.each([
  [here, home, here],
  [{ latitude: 40 }, home, home],
  [null, { latitude: 40.7, longitude: null }, null],
  [undefined, undefined, null],
])('from %j, or %j, parking is searched around %j', (current, fallback, expected) => {
  expect(getActiveCoordinates(current as never, fallback as never)).toEqual(expected);
});

test('a plate is compared as cameras read it', () => {
  expect(normalizePlateNumber(' abc-12 34 ')).toBe('ABC1234');
});
