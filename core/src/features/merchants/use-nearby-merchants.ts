import type { LatLng } from '@core/features/residence/address';
import { skipToken } from '@reduxjs/toolkit/query';
import { useGetNearbyMerchantsQuery } from './requests';
import type { MerchantEntity, NearbyMerchantsArgs } from './types';

const NONE: MerchantEntity[] = [];

interface Options extends Partial<Omit<NearbyMerchantsArgs, 'latitude' | 'longitude'>> {
  center?: LatLng | null;
}

/** The merchants within about a mile, unless told otherwise. No request is sent without a center. */
export function useNearbyMerchants({ center, radiusKm = 1.6, limit = 10, ...filters }: Options) {
  const { currentData, isLoading, isError } = useGetNearbyMerchantsQuery(
    center ? { latitude: center.lat, longitude: center.lng, radiusKm, limit, ...filters } : skipToken,
  );
  return { entities: currentData?.entities ?? NONE, isLoading, isError };
}
