import { useGetDefaultHomeLocationQuery } from '@core/features/location/home-location';
import { DEFAULT_COORDINATES } from '@core/features/map/constants';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useToday } from '@core/services/time/use-time';
import { createContext, useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { DEFAULT_MAX_PAYMENT, LowestDownPayment } from './constants';
import { BUY_HOME_PAGE_QUERY, useGetBuyingPowerProfileQuery, useSearchPropertiesMutation } from './requests';
import { getAreaSearchParams, NO_FILTERS } from './search';
import { selectHomeSearch } from './state';
import type { PropertySearchParams, SearchArea, SearchPreferences } from './types';

const HOMES_PER_ROW = 8;

export function useDefaultCities() {
  const { data, loading } = useContentQuery(BUY_HOME_PAGE_QUERY, { useCache: true });
  const cities = (data?.buyAHomePage?.defaultCities ?? []).map(
    ({ description, placeId }): SearchArea => ({ label: description, googlePlaceId: placeId }),
  );
  return { cities, isLoading: loading };
}

/** Around the member's home, else the first default city. Undefined while that is being found out. */
function useDefaultArea(): SearchArea | undefined {
  const { data: home, isLoading: isLocating, error } = useGetDefaultHomeLocationQuery();
  const { cities, isLoading } = useDefaultCities();
  if (typeof home?.latitude === 'number' && typeof home.longitude === 'number') {
    return { label: home.neighborhood || 'Near home', latitude: home.latitude, longitude: home.longitude };
  }
  // Each screen that opens retries a failed look-up, which must not empty the screens below it.
  if ((isLocating && !error) || isLoading) return undefined;
  return cities[0] ?? { label: 'New York, NY', ...DEFAULT_COORDINATES };
}

/** Replaces all three location fields, so that an earlier position can't win over a new place. */
export const withArea = (preferences: SearchPreferences, { googlePlaceId, latitude, longitude }: SearchArea) => ({
  ...preferences,
  googlePlaceId,
  latitude,
  longitude,
});

/** The member's current search. `search` is undefined until the profile and the area are known. */
export function useSearchPreferences() {
  const profileQuery = useGetBuyingPowerProfileQuery();
  const { area: chosenArea, edits } = useSelector(selectHomeSearch);
  const defaultArea = useDefaultArea();
  const area = chosenArea ?? defaultArea;
  const profile = profileQuery.data;
  // The same in every field before and after the service has saved an edit, which would else start the search again.
  const { maxPaymentAmount, mortgageOptimization, ...filters }: SearchPreferences = {
    ...NO_FILTERS,
    ...profile?.buyingPowerPreferences,
    ...edits,
  };
  const preferences = {
    ...filters,
    maxPaymentAmount: maxPaymentAmount || DEFAULT_MAX_PAYMENT,
    mortgageOptimization: mortgageOptimization ?? LowestDownPayment,
  };
  const search = profile &&
    area && { profile, area, preferences: withArea(preferences, area), isEdited: edits !== undefined };
  // A profile without the area is no failure.
  return { ...profileQuery, isSuccess: search !== undefined, currentData: search };
}

export type HomeSearch = NonNullable<ReturnType<typeof useSearchPreferences>['currentData']>;

/** Hands the tab's search to its collections. */
export const HomeSearchContext = createContext<HomeSearch | undefined>(undefined);

/**
 * Searches whenever the parameters change, and each day: the tab stays open while homes are sold and listed. Only the
 * latest search's result shows.
 */
export function useHomes(params: PropertySearchParams | null) {
  const [searchProperties, { data, error }] = useSearchPropertiesMutation();
  const [attempt, setAttempt] = useState(0);
  const searchLatest = useEffectEvent(() => {
    if (params) void searchProperties(params);
  });
  const key = JSON.stringify(params);
  const today = useToday();
  useEffect(() => searchLatest(), [key, attempt, today]);
  const retry = () => setAttempt(attempt + 1);
  useRetryFailed(error !== undefined, retry);
  return { homes: data?.homes, error, retry };
}

export function useRowOfHomes({ profile, area }: HomeSearch, preferences: SearchPreferences, updateProfile = false) {
  const params = getAreaSearchParams({ preferences, profile, sessionToken: area.sessionToken });
  return useHomes(params && { ...params, updateProfile, pageCount: HOMES_PER_ROW });
}
