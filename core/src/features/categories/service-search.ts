import type { Point } from '@core/features/location/distance';
import type { OfferBlockVariant } from '@core/features/placements/display-types';
import { type CompositeDisplayArgs, useGetCompositeDisplayQuery } from '@core/features/placements/requests';
import type { RecommendationModel } from '@core/features/placements/types';
import { useEffect } from 'react';
import type { CategoryFilters } from './types';

export interface ServiceSearchOptions {
  /** True unless it is given. */
  skip?: boolean;
  categoryFilters?: CategoryFilters | null;
  coordinates?: Point | null;
  recommendationModel?: RecommendationModel;
  zelkMerchantIds?: string[] | null;
  campaignFilters?: string[];
  entityType?: OfferBlockVariant;
}

const POLL_DELAYS_MS = [15_000, 30_000];

function toArgs(options: ServiceSearchOptions) {
  const { coordinates, recommendationModel, zelkMerchantIds, campaignFilters, entityType } = options;
  return {
    ...(coordinates && { coordinates: { latitude: coordinates.latitude, longitude: coordinates.longitude } }),
    recommendationModel,
    ...options.categoryFilters,
    ...(zelkMerchantIds?.length ? { zelkMerchantIds } : {}),
    ...(campaignFilters?.length ? { campaignIds: campaignFilters } : {}),
    ...(entityType && { entityType }),
  } as CompositeDisplayArgs;
}

/** A listing's results. While some are pending it asks again, until two answers in a row bring nothing new. */
export function useServiceSearchPolling({ skip = true, ...options }: ServiceSearchOptions) {
  // Results come with free tables and classes, which are out of date after hours in the background.
  const { refetch, ...query } = useGetCompositeDisplayQuery(toArgs(options), { skip, refetchOnFocus: true });
  const { data, isFetching, isLoading } = query;

  // The cache keeps the same object for an equal answer, so only new data restarts the timers.
  useEffect(() => {
    if (skip || !data?.results.some(({ serviceDataStatus }) => serviceDataStatus === 'PENDING')) return;
    const timers = POLL_DELAYS_MS.map((delay) => setTimeout(refetch, delay));
    return () => timers.forEach(clearTimeout);
  }, [data, skip, refetch]);

  const isRefetching = isFetching && !isLoading;
  return {
    ...query,
    data: isRefetching ? undefined : data,
    isFetchingServiceSearch: isFetching,
    isErrorServiceSearch: query.isError,
    isLoadingServiceSearch: isLoading || isRefetching,
    isSuccessServiceSearch: query.isSuccess && !isRefetching,
  };
}
