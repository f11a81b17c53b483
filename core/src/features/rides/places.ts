import type { RidePlace } from './types';

/** Whether a car can be sent there. */
export const isValidLocation = (place?: Partial<RidePlace> | null): place is RidePlace =>
  Number.isFinite(place?.lat) && Number.isFinite(place?.lng) && !(place?.lat === 0 && place?.lng === 0);

export const isAirport = (place?: Pick<RidePlace, 'types'> | null): boolean =>
  place?.types?.includes('airport') ?? false;

export const toRideLocation = ({ lat, lng, address }: Pick<RidePlace, 'lat' | 'lng' | 'address'>) => ({
  latitude: lat,
  longitude: lng,
  address,
});

export const toMapPoint = ({ lat, lng }: Pick<RidePlace, 'lat' | 'lng'>) => ({ latitude: lat, longitude: lng });
