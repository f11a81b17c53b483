import type { Point } from '@core/features/location/distance';
import { fromMercator, type XY } from './geo.ts';
import { AVENUE_NAMES, STREET_NAMES } from './names.ts';
import {
  AVENUE_GAP,
  avenueName,
  avenueX,
  blockAt,
  hasStreet,
  isBuildable,
  nearestColumn,
  nearestRow,
  neighborhoodAt,
  planToMercator,
  SETBACK,
  streetName,
  streetY,
  toPlan,
} from './plan.ts';
import { modulo, noise, range } from './random.ts';

export interface StreetAddress extends Point {
  /** "48 Alder Court" */
  street: string;
  neighborhood: string;
}

export interface Road {
  kind: 'street' | 'avenue';
  index: number;
  name: string;
}

const street = (index: number): Road => ({ kind: 'street', index, name: streetName(index) });
const avenue = (index: number): Road => ({ kind: 'avenue', index, name: avenueName(index) });

/** The roads around Ada's home, nearest first. Farther out the names repeat. */
export const TOWN_ROADS: Road[] = [
  ...range(-STREET_NAMES.length / 2, STREET_NAMES.length / 2 - 1).map(street),
  ...range(-AVENUE_NAMES.length / 2, AVENUE_NAMES.length / 2 - 1).map(avenue),
].sort((a, b) => Math.abs(a.index) - Math.abs(b.index));

const METERS_PER_NUMBER = 8;
const HIGHEST_NUMBER = (AVENUE_NAMES.length * AVENUE_GAP) / METERS_PER_NUMBER;
const NUMBER_AT_ORIGIN = 48;

/** `step` counts house numbers from the plan's origin. Even numbers are on the north or west side. */
function spotOf({ kind, index }: Road, step: number): XY {
  const along = step * METERS_PER_NUMBER;
  const across = modulo(step, 2) === 0 ? -SETBACK : SETBACK;
  return kind === 'street' ? { x: along, y: streetY(index) + across } : { x: avenueX(index) + across, y: along };
}

function addressOf(road: Road, step: number): StreetAddress {
  const spot = spotOf(road, step);
  const number = modulo(NUMBER_AT_ORIGIN + step - 1, HIGHEST_NUMBER) + 1;
  return {
    street: `${number} ${road.name}`,
    neighborhood: neighborhoodAt(spot),
    ...fromMercator(planToMercator(spot)),
  };
}

/** A door closer to a crossing would be as near to the other road. */
const CORNER = SETBACK + 2;

function hasBuilding(road: Road, step: number): boolean {
  const spot = spotOf(road, step);
  if (road.kind === 'avenue') return Math.abs(spot.y - streetY(nearestRow(spot.y))) > CORNER && isBuildable(spot);
  const isInCrossing = Math.abs(spot.x - avenueX(nearestColumn(spot.x))) <= CORNER;
  return !isInCrossing && hasStreet(road.index, blockAt(spot.x)) && isBuildable(spot);
}

/** A house on one of the town's roads; none where that number would be in a park, the river or a crossing. */
export function findAddress(road: Road, number: number): StreetAddress | undefined {
  if (number < 1 || number > HIGHEST_NUMBER) return undefined;
  const step = modulo(number - NUMBER_AT_ORIGIN + HIGHEST_NUMBER / 2, HIGHEST_NUMBER) - HIGHEST_NUMBER / 2;
  return hasBuilding(road, step) ? addressOf(road, step) : undefined;
}

function nearestDoor({ x, y }: XY): [Road, step: number] {
  const [row, column] = [nearestRow(y), nearestColumn(x)];
  const [fromStreet, fromAvenue] = [y - streetY(row), x - avenueX(column)];
  const stepAt = (along: number, across: number) => {
    const side = across < 0 ? 0 : 1;
    return 2 * Math.round((along / METERS_PER_NUMBER - side) / 2) + side;
  };
  if (hasStreet(row, blockAt(x)) && Math.abs(fromStreet) <= Math.abs(fromAvenue) + 0.5) {
    return [street(row), stepAt(x, fromStreet)];
  }
  return [avenue(column), stepAt(y, fromAvenue)];
}

/** The address closest to any point on earth. */
export const addressAt = (point: Point) => addressOf(...nearestDoor(toPlan(point)));

/**
 * A building's address at roughly this distance from a point, the same for the same seed. Use it to place anything on
 * the map (a hotel, a home for sale, a driver), so that it stands on a street and not in the water.
 */
export function addressNear(center: Point, distanceKm: number, seed: string): StreetAddress {
  const origin = toPlan(center);
  const distance = (distanceKm * 1000) / Math.cos((center.latitude * Math.PI) / 180);
  for (let attempt = 0; ; attempt++) {
    const angle = noise(seed, attempt) * 2 * Math.PI;
    // The circle widens with each miss, so the search also finds its way out of a lake.
    const reach = distance + attempt * 10;
    const door = nearestDoor({ x: origin.x + reach * Math.cos(angle), y: origin.y + reach * Math.sin(angle) });
    if (hasBuilding(...door)) return addressOf(...door);
  }
}
