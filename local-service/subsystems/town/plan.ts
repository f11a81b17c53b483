/**
 * The street plan: one endless grid of streets (west to east) and avenues (north to south), with rivers, parks, lakes
 * and woods. It is straight in plan coordinates, and bent and turned on its way to the map. Tiles, addresses and
 * merchants all derive from it, so they agree with each other.
 */
import type { Point } from '@core/features/location/distance';
import { World } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { AIRPORTS, CITIES, cityNamed } from './cities.ts';
import { toMercator, type XY } from './geo.ts';
import { AVENUE_NAMES, NEIGHBORHOOD_NAMES, PARK_NAMES, RIVER_NAMES, STREET_NAMES } from './names.ts';
import { cycle, modulo, noise, range } from './random.ts';

export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Ada's front door, and the origin of the plan. */
export const TOWN_CENTER: Point = cityNamed('Brooklyn');

const ORIGIN = toMercator(TOWN_CENTER);
const TURN = 0.17;

const bend = ({ x, y }: XY): XY => ({
  x: 230 * Math.sin(y / 1700) + 40 * Math.sin(y / 520 + x / 1100) + 2600 * Math.sin(y / 19_000),
  y: -170 * Math.sin(x / 1400) - 36 * Math.sin(x / 470 - y / 1300) - 2200 * Math.sin(x / 23_000),
});

const turn = ({ x, y }: XY, angle: number): XY => ({
  x: x * Math.cos(angle) - y * Math.sin(angle),
  y: x * Math.sin(angle) + y * Math.cos(angle),
});

export function planToMercator(spot: XY): XY {
  const shift = bend(spot);
  const { x, y } = turn({ x: spot.x + shift.x, y: spot.y + shift.y }, TURN);
  return { x: ORIGIN.x + x, y: ORIGIN.y + y };
}

export function mercatorToPlan({ x, y }: XY): XY {
  const bent = turn({ x: x - ORIGIN.x, y: y - ORIGIN.y }, -TURN);
  // The bend is gentle, so each round of taking it off lands closer.
  let spot = bent;
  for (let round = 0; round < 24; round++) {
    const shift = bend(spot);
    spot = { x: bent.x - shift.x, y: bent.y - shift.y };
  }
  return spot;
}

export const toPlan = (point: Point) => mercatorToPlan(toMercator(point));

export const STREET_GAP = 120;
export const AVENUE_GAP = 240;
/** From the middle of a road to the doors along it. */
export const SETBACK = 18;

export const streetY = (row: number) => row * STREET_GAP + SETBACK + 16 * Math.sin(row * 2.4);
export const avenueX = (column: number) => (column + 0.5) * AVENUE_GAP + 30 * Math.sin(column * 1.9);

export const nearestRow = (y: number) => Math.round((y - SETBACK) / STREET_GAP);
export const nearestColumn = (x: number) => Math.round(x / AVENUE_GAP - 0.5);

/** A block has the number of the avenue on its west side. */
export function blockAt(x: number): number {
  const column = nearestColumn(x);
  return x < avenueX(column) ? column - 1 : column;
}

export const isMainStreet = (row: number) => modulo(row, 6) === 3;
export const isMainAvenue = (column: number) => modulo(column, 3) === 1;

const HOMES = members(new World()).flatMap(({ home }) => (home ? [{ ...toPlan(home), street: home.street }] : []));
const HOME_STREETS = new Map(HOMES.map(({ y, street }) => [nearestRow(y), street.replace(/^\d+ /, '')]));

/** Spots that parks, lakes and woods keep clear of. */
const LANDMARKS: XY[] = [...HOMES, ...[...CITIES, ...AIRPORTS].map(toPlan)];
const isNearLandmark = ({ x, y }: XY, distance: number) =>
  LANDMARKS.some((landmark) => Math.hypot(landmark.x - x, landmark.y - y) < distance);

/** The street that passes a demo member's home has the name of their address. */
export const streetName = (row: number) => HOME_STREETS.get(row) ?? cycle(STREET_NAMES, row);
export const avenueName = (column: number) => cycle(AVENUE_NAMES, column);

/** Some side streets skip a block, as real ones do. */
export const hasStreet = (row: number, block: number) =>
  isMainStreet(row) || HOME_STREETS.has(row) || noise('street', row, block) > 0.13;

const overlaps = (a: Box, b: Box) => a.left <= b.right && b.left <= a.right && a.top <= b.bottom && b.top <= a.bottom;

export const boxAround = ({ x, y }: XY, margin: number): Box => ({
  left: x - margin,
  top: y - margin,
  right: x + margin,
  bottom: y + margin,
});

/** The cells of a square grid that touch the box, and one more on every side. */
function cellsIn(box: Box, size: number): [column: number, row: number][] {
  const along = (from: number, to: number) => range(Math.floor(from / size) - 1, Math.floor(to / size) + 1);
  return along(box.left, box.right).flatMap((column) =>
    along(box.top, box.bottom).map((row): [number, number] => [column, row]),
  );
}

const NEIGHBORHOOD_SIZE = 6 * AVENUE_GAP;
const neighborhoodName = (column: number, row: number) =>
  cycle(NEIGHBORHOOD_NAMES, modulo(row, 6) * 6 + modulo(column, 6));

export const neighborhoodAt = ({ x, y }: XY) =>
  neighborhoodName(Math.round(x / NEIGHBORHOOD_SIZE), Math.round(y / NEIGHBORHOOD_SIZE));

export const neighborhoodsIn = (box: Box) =>
  cellsIn(box, NEIGHBORHOOD_SIZE).map(([column, row]) => ({
    column,
    row,
    name: neighborhoodName(column, row),
    center: { x: column * NEIGHBORHOOD_SIZE, y: row * NEIGHBORHOOD_SIZE - STREET_GAP },
  }));

export interface Park extends Box {
  name: string;
}

/** At most one park lies between two main streets and two main avenues, and it fills whole blocks. */
export function parksIn(box: Box): Park[] {
  return cellsIn(box, 3 * AVENUE_GAP)
    .flatMap(([column, row]) => {
      const roll = (what: string, sides: number) => Math.floor(noise('park', what, column, row) * sides);
      const isNextToAda = column === 0 && row === 0;
      if (!isNextToAda && roll('exists', 100) > 42) return [];
      const [width, height] = isNextToAda ? [1, 2] : [roll('width', 4) === 0 ? 2 : 1, 1 + roll('height', 4)];
      const west = column * 3 - 2 + (isNextToAda ? 2 : roll('west', 4 - width));
      const north = row * 6 - 3 + (isNextToAda ? 0 : roll('north', 7 - height));
      const park = {
        name: cycle(PARK_NAMES, column + row * 5),
        left: avenueX(west),
        right: avenueX(west + width),
        top: streetY(north),
        bottom: streetY(north + height),
      };
      return LANDMARKS.some((landmark) => overlaps(park, boxAround(landmark, 40))) ? [] : [park];
    })
    .filter((park) => overlaps(park, box));
}

const RIVER_GAP = 31_000;
/** The green strip on each side of a river. */
export const RIVER_BANK = 45;

export interface River {
  index: number;
  name: string;
  centerAt: (x: number) => number;
  halfWidthAt: (x: number) => number;
}

export const riversIn = ({ top, bottom }: Box): River[] =>
  range(Math.round(top / RIVER_GAP), Math.round(bottom / RIVER_GAP)).map((index) => ({
    index,
    name: cycle(RIVER_NAMES, index),
    centerAt: (x) =>
      index * RIVER_GAP +
      900 -
      210 * Math.sin(x / 760 + index) +
      1300 * Math.sin(x / 4300 + 2 * index) -
      7000 * Math.sin(x / 21_000 + 3 * index),
    halfWidthAt: (x) => 135 + 35 * Math.sin(x / 1100 + index),
  }));

const PATCH_GRIDS = {
  lake: { cell: 5200, share: 0.3, radius: 620 },
  wood: { cell: 9000, share: 0.5, radius: 1500 },
  reservoir: { cell: 70_000, share: 0.35, radius: 6500 },
  forest: { cell: 52_000, share: 0.5, radius: 11_000 },
};

export type PatchKind = keyof typeof PATCH_GRIDS;

/** A rounded area without streets. */
export interface Patch {
  center: XY;
  radiusAt: (angle: number) => number;
}

export function patchesIn(box: Box, kind: PatchKind): Patch[] {
  const { cell, share, radius } = PATCH_GRIDS[kind];
  return cellsIn(box, cell).flatMap(([column, row]) => {
    const roll = (what: string) => noise(kind, what, column, row);
    if (roll('exists') > share) return [];
    const center = { x: (column + roll('x')) * cell, y: (row + roll('y')) * cell };
    const size = radius * (0.45 + 0.55 * roll('size'));
    const reach = size * 1.6;
    if (!overlaps(boxAround(center, reach), box) || isNearLandmark(center, reach + radius)) return [];
    const phase = roll('shape') * 20;
    const radiusAt = (angle: number) =>
      size *
      (1 +
        0.3 * Math.sin(2 * angle + phase) +
        0.16 * Math.sin(3 * angle + 2 * phase) +
        0.06 * Math.sin(7 * angle + phase));
    return [{ center, radiusAt }];
  });
}

/** Whether a building can stand here: not in or right beside water, a park or a wood. */
export function isBuildable(spot: XY): boolean {
  const { x, y } = spot;
  const box = boxAround(spot, 4);
  const isInRiver = (river: River) => Math.abs(y - river.centerAt(x)) < river.halfWidthAt(x) + RIVER_BANK + SETBACK;
  const isInPatch = ({ center, radiusAt }: Patch) =>
    Math.hypot(x - center.x, y - center.y) < radiusAt(Math.atan2(y - center.y, x - center.x)) + SETBACK;
  return (
    !riversIn(box).some(isInRiver) &&
    parksIn(box).length === 0 &&
    !(Object.keys(PATCH_GRIDS) as PatchKind[]).some((kind) => patchesIn(box, kind).some(isInPatch))
  );
}
