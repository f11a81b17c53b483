import { distanceBetween } from '@core/features/location/distance';
import type { Hotel } from '@travel/hotels/types';

type Located = Pick<Hotel, 'id' | 'geolocation'>;

/** Hotels without a position are left out. Of equally near ones the first comes first. */
export function findNearestHotelsIdsTo(
  hotelId: string,
  hotels: readonly Located[] | undefined,
  excludedIds: readonly string[] = [],
  count = 1,
): string[] {
  const origin = hotels?.find(({ id }) => id === hotelId)?.geolocation;
  if (!hotels || !origin) return [];
  return hotels
    .flatMap(({ id, geolocation }) =>
      geolocation && id !== hotelId && !excludedIds.includes(id)
        ? [{ id, distance: distanceBetween(origin, geolocation) }]
        : [],
    )
    .sort((a, b) => a.distance - b.distance)
    .slice(0, count)
    .map(({ id }) => id);
}

/** The cards under the map once a hotel is selected: they are only ever added to. */
export function extendCarousel(shownIds: string[], selectedId: string, hotels: readonly Located[]): string[] {
  if (shownIds.length === 0) {
    const [nearest, second] = findNearestHotelsIdsTo(selectedId, hotels, [], 2);
    return [second, selectedId, nearest].filter((id) => id !== undefined);
  }
  const ids = shownIds.includes(selectedId) ? shownIds : [...shownIds, selectedId];
  if (ids.at(-1) !== selectedId) return ids;
  return [...ids, ...findNearestHotelsIdsTo(selectedId, hotels, ids)];
}
