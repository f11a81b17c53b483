import type { MapPoint, RidePlace } from '@core/features/rides/types';
import { useGetReverseGeocodeQuery } from '@core/services/utilities/reverse-geocode';

export interface Bounds {
  north: number;
  south: number;
  east: number;
  west: number;
}

const METERS_PER_DEGREE = 111_320;

/** The box around a pickup in which its pin may be moved. */
export function getPickupBounds({ lat, lng }: MapPoint, radiusMeters: number): Bounds {
  const latitudes = radiusMeters / METERS_PER_DEGREE;
  const longitudes = latitudes / Math.cos((lat * Math.PI) / 180);
  return { north: lat + latitudes, south: lat - latitudes, east: lng + longitudes, west: lng - longitudes };
}

const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);

export const keepWithin = ({ lat, lng }: MapPoint, { north, south, east, west }: Bounds): MapPoint => ({
  lat: clamp(lat, south, north),
  lng: clamp(lng, west, east),
});

/**
 * The address under the pin. There is no place while it is being looked up or after that failed: an earlier address with
 * the new coordinates would send the car somewhere else than the member reads.
 */
export function useReverseGeocodedPlace({ lat, lng }: MapPoint, { skip = false } = {}) {
  const { currentData, isFetching, isError, refetch } = useGetReverseGeocodeQuery(
    { coordinates: { latitude: lat, longitude: lng }, type: 'place' },
    { skip },
  );
  const { fullAddress, streetAddress } = currentData?.address ?? {};
  const hasPlace = !isFetching && !isError && fullAddress;
  const resolvedPlace: RidePlace | undefined = hasPlace
    ? { mainText: streetAddress?.name ?? fullAddress, secondaryText: fullAddress, address: fullAddress, lat, lng }
    : undefined;
  return { resolvedPlace, isFetching, refetch };
}
