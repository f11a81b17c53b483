import type { SeatMapSpot } from '@core/features/fitness/booking-types';
import { CELL_SIZE, getGridContentWidth } from './grid-size';
import { buildSeatGrid, getSpotState, hasFreeSpot, isSpotDisabled } from './seat-grid';

const bike = (row?: number, column?: number): SeatMapSpot => ({
  id: `${row}-${column}`,
  type: 'BIKE',
  coordinates: { xPosition: row, yPosition: column },
});
const EMPTY = { dimensions: { width: 0, height: 0, minX: 0, minY: 0 }, positionedSpots: [] };

test.each([
  ['one spot', 'SoulCycle', [bike(3, 5)], { width: 42, height: 58, minX: 3, minY: 5 }, [[0, 0]]],
  [
    'rows 0–2, columns 0–4',
    'barrys',
    [bike(0, 0), bike(2, 4)],
    { width: 210, height: 142, minX: 0, minY: 0 },
    [
      [0, 0],
      [84, 168],
    ],
  ],
  [
    'a spot without coordinates',
    'barrys',
    [{ id: 1, type: 'MAT' }, bike(undefined, 1)],
    { width: 84, height: 58, minX: 0, minY: 0 },
    [
      [0, 0],
      [0, 42],
    ],
  ],
])('lays out %s', (_, brand, spots, dimensions, corners) => {
  const grid = buildSeatGrid(spots, { brand, cellSize: CELL_SIZE });
  expect(grid.dimensions).toEqual(dimensions);
  expect(grid.positionedSpots.map(({ position: { top, right } }) => [top, right])).toEqual(corners);
});

test.each<[string, SeatMapSpot[] | undefined, string]>([
  ['no list', undefined, 'soulcycle'],
  ["another brand's types", [{ ...bike(0, 0), type: 'TREADMILL' }], 'soulcycle'],
  ['a negative coordinate', [bike(-1, 0)], 'soulcycle'],
  ['a brand without maps', [bike(0, 0)], 'y7'],
])('shows nothing for %s', (_, spots, brand) => {
  expect(buildSeatGrid(spots, { brand, cellSize: CELL_SIZE })).toEqual(EMPTY);
});

test("a phone turns the cycling partner's map a quarter clockwise, and no other", () => {
  const placesOf = (brand: string) =>
    buildSeatGrid([bike(0, 0), bike(0, 3)], { brand, cellSize: 1, isMobile: true }).positionedSpots.map(
      ({ position: { top, right } }) => [top, right],
    );
  expect(placesOf('soulcycle')).toEqual([
    [3, 0],
    [0, 0],
  ]);
  expect(placesOf('barrys')).toEqual([
    [0, 0],
    [0, 3],
  ]);
});

test('the spots of a room without coordinates don’t cover each other', () => {
  const room = Array.from({ length: 12 }, () => bike());
  const { positionedSpots } = buildSeatGrid(room, { brand: 'soulcycle', cellSize: 1, isMobile: true });
  expect(new Set(positionedSpots.map(({ position: { top, right } }) => `${top} ${right}`)).size).toBe(12);
});

test('a wide map scrolls and a narrow one fills the viewport', () => {
  const widthFor = (width: number) => getGridContentWidth({ width, height: 0, minX: 0, minY: 0 }, 390);
  expect([widthFor(210), widthFor(420)]).toEqual([390, 460]);
});

test.each<[string, Partial<SeatMapSpot>, isPaid: boolean, isFree: boolean]>([
  ['a regular seat', {}, true, false],
  ['a taken seat', { status: 'BOOKED' }, false, false],
  ['a member-day seat', { velloraSpot: true }, false, true],
  ['a taken member-day seat', { velloraSpot: true, velloraSpotStatus: 'BOOKED' }, false, false],
  ['a seat without an id', { id: '' }, false, false],
])('%s can be picked only in its own kind of booking', (_, fields, isPaid, isFree) => {
  const spot = { ...bike(0, 0), ...fields };
  expect([isSpotDisabled(spot, false), isSpotDisabled(spot, true)]).toEqual([!isPaid, !isFree]);
  expect(getSpotState(isSpotDisabled(spot, false), true)).toBe(isPaid ? 'selected' : 'disabled');
  const room = [{ ...bike(0, 1), type: 'FAN' }, spot];
  expect([hasFreeSpot(room, 'SoulCycle', false), hasFreeSpot(room, 'SoulCycle', true)]).toEqual([isPaid, isFree]);
});
