/** A resting height of a sheet: points, or a share of the available height such as "50%". */
export type Detent = number | string;

/** How far ahead of the finger a flick is read, in seconds. */
const FLICK_REACH = 0.18;

/** Closed counts as this much nearer than it is: pulling a sheet two fifths of the way down already means "away". */
const CLOSED_PULL = 2 / 3;

export function detentHeight(detent: Detent, available: number): number {
  if (typeof detent === 'number') return detent;
  // Between two pixels, a sheet's layers come apart by a line.
  return Math.round((Number.parseFloat(detent) / 100) * available);
}

/** The sheet's resting heights, none taller than the room there is. */
export function detentHeights(snapPoints: readonly Detent[], available: number): number[] {
  return snapPoints.map((detent) => Math.max(0, Math.min(detentHeight(detent, available), available)));
}

/**
 * The detent nearest to a position. Only detents given in points take part, so a share of the height is never chosen
 * and never left; of two equally near ones the lower wins.
 */
export function nearestDetentIndex(snapPoints: readonly Detent[], position: Detent, available: number): number {
  const wanted = detentHeight(position, available);
  let best = 0;
  for (let index = 1; index < snapPoints.length; index++) {
    const candidate = snapPoints[index];
    const current = snapPoints[best];
    if (typeof candidate !== 'number' || typeof current !== 'number') continue;
    if (Math.abs(candidate - wanted) < Math.abs(current - wanted)) best = index;
  }
  return best;
}

/**
 * Where a released sheet comes to rest: the detent nearest to where the flick was heading, or -1 when that is nearer to
 * closed. `velocity` is in points a second and grows downwards, as the finger's does.
 */
export function releasedDetentIndex(
  heights: readonly number[],
  height: number,
  velocity: number,
  canClose: boolean,
): number {
  'worklet';
  const heading = height - velocity * FLICK_REACH;
  let best = canClose ? -1 : 0;
  let distance = canClose ? Math.abs(heading) * CLOSED_PULL : Math.abs(heading - (heights[0] ?? 0));
  for (let index = 0; index < heights.length; index++) {
    const next = Math.abs(heading - (heights[index] ?? 0));
    if (next < distance) {
      best = index;
      distance = next;
    }
  }
  return best;
}

function resisted(distance: number): number {
  'worklet';
  return (distance * 48) / (distance + 96);
}

/** The sheet's height under a finger: free between its ends, and with growing resistance past them. */
export function heldHeight(wanted: number, lowest: number, highest: number): number {
  'worklet';
  if (wanted > highest) return highest + resisted(wanted - highest);
  if (wanted < lowest) return lowest - resisted(lowest - wanted);
  return wanted;
}
