import { ownValue } from '@core/services/utilities/own-value';
import type { PositionedSpot } from './seat-grid';

type Place = Pick<PositionedSpot, 'position'>;

const DIRECTIONS: Readonly<Record<string, readonly [across: number, down: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Leaving the row or column costs more than a longer way along it. */
const SIDEWAYS_COST = 3;

/** The seat that an arrow key leads to: the nearest in that direction. Undefined at the edge of the room. */
export function findNeighbor<Seat extends Place>(seats: readonly Seat[], from: Seat, key: string): Seat | undefined {
  const direction = ownValue(DIRECTIONS, key);
  if (!direction) return undefined;
  const [across, down] = direction;
  let nearest: Seat | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const seat of seats) {
    const right = from.position.right - seat.position.right;
    const below = seat.position.top - from.position.top;
    const ahead = right * across + below * down;
    const cost = ahead + SIDEWAYS_COST * Math.abs(right * down + below * across);
    if (ahead <= 0 || cost >= least) continue;
    nearest = seat;
    least = cost;
  }
  return nearest;
}

/** Top to bottom and left to right, which is how a screen reader goes through the room. */
export const inReadingOrder = <Seat extends Place>(seats: readonly Seat[]): Seat[] =>
  [...seats].sort((a, b) => a.position.top - b.position.top || b.position.right - a.position.right);
