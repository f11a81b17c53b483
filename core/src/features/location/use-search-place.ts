import { useState } from 'react';
import { isWithinRadius, type Point } from './distance';

const SAME_PLACE_KM = 0.2;

/**
 * The place to search around: the position, until the member has gone somewhere else. It is read anew every few minutes,
 * each time some meters off. A list would start over whenever the member comes back to it, and be gone without a connection.
 */
export function useSearchPlace<Position extends Point | null | undefined>(position: Position): Position {
  const [place, setPlace] = useState(position);
  const isSame = place === position || Boolean(place && position && isWithinRadius(place, position, SAME_PLACE_KM));
  if (!isSame) setPlace(position);
  return isSame ? place : position;
}
