import type { MapPoint } from './types';

/** An arc from one place to another that bows to the left, by half the `curvature` times their distance. */
export function curvedPath(start: MapPoint, end: MapPoint, { steps = 100, curvature = 0.3 } = {}): MapPoint[] {
  const control = {
    latitude: (start.latitude + end.latitude) / 2 + (end.longitude - start.longitude) * curvature,
    longitude: (start.longitude + end.longitude) / 2 + (start.latitude - end.latitude) * curvature,
  };
  return Array.from({ length: steps + 1 }, (_, step) => {
    const t = step / steps;
    const along = (axis: keyof MapPoint) =>
      (1 - t) ** 2 * start[axis] + 2 * (1 - t) * t * control[axis] + t ** 2 * end[axis];
    return { latitude: along('latitude'), longitude: along('longitude') };
  });
}
