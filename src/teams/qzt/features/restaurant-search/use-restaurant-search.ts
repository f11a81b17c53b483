import type { DiningVisit } from '@app/shared/tabs/params';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useSearchPlace } from '@core/features/location/use-search-place';
import {
  type FoundRestaurants,
  foundRestaurantsSelector,
  getBestOfRestaurants,
  getDiningCities,
  getDiningRestaurants,
  getNearbyRestaurants,
  isSearchOver,
  type RestaurantList,
  renewSearchTime,
  restaurantSearchFiltersSelector,
  updateCurrentRestaurantSearchFilters,
} from '@core/features/restaurants/state';
import { type RestaurantSearchFilters, SORT_BY_RATING } from '@core/features/restaurants/types';
import { useDiningCities } from '@core/features/restaurants/use-dining-cities';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { getSearchParamDate } from '@core/services/time/dates';
import { useClock } from '@core/services/time/use-time';
import { useLatestData } from '@core/services-query/use-latest-data';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { withVisit } from './filters';

const PAGE_SIZE = 10;
const SEARCHES = { search: getDiningRestaurants, nearby: getNearbyRestaurants, bestOf: getBestOfRestaurants };

/** The current search with its results. It searches again as the filters change, and starts with a visit that led to it. */
export function useRestaurantSearch(visit?: DiningVisit) {
  const dispatch = useAppDispatch();
  const filters = useSelector(restaurantSearchFiltersSelector);
  const { cityList, currentCity, closestCity } = useDiningCities();
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  const own = useSearchPlace(effectiveLocationCoordinates);
  const [list, setList] = useState<RestaurantList>('search');
  const [numOfItems, setNumOfItems] = useState(PAGE_SIZE);
  const [attempt, setAttempt] = useState(0);
  const lastFound = useSelector(foundRestaurantsSelector)[list];

  const city = currentCity && currentCity.id > 0 ? currentCity : undefined;
  const latitude = city?.latitude ?? own?.latitude;
  const longitude = city?.longitude ?? own?.longitude;
  const setFilters = (changed: RestaurantSearchFilters) => {
    setNumOfItems(PAGE_SIZE);
    dispatch(updateCurrentRestaurantSearchFilters(changed));
  };

  const follow = useEffectEvent((asked: DiningVisit) => setFilters(withVisit(filters, asked)));
  useLayoutEffect(() => {
    if (visit) follow(visit);
  }, [visit]);

  const isOver = useClock(() => isSearchOver(filters));
  useEffect(() => {
    if (isOver) dispatch(renewSearchTime());
  }, [isOver, dispatch]);

  const hasCities = Boolean(cityList);
  const loadCities = () => void dispatch(getDiningCities({ around: own }));
  const load = useEffectEvent(loadCities);
  // Once they are there, too: whoever has traveled since is closest to another one.
  useEffect(() => {
    if (!isLocating) load();
  }, [own, isLocating]);
  // Until they are there, the search offers no other city.
  useRetryFailed(!hasCities && !isLocating, loadCities);

  const query = { ...filters, latitude, longitude };
  // Restaurants stay while the member types, but not under the name of another city, day or cuisine.
  const search = JSON.stringify([list, city?.id, { ...filters, query: undefined }]);
  const { answer, isAsking } = useLatestAnswer(
    !isLocating && { list, args: { query, numOfItems }, attempt, search },
    async (question) => {
      await dispatch(SEARCHES[question.list](question.args));
      return question.search;
    },
  );
  const isCurrent = useLatestData({ data: answer, isFetching: isAsking }) === search;
  // That nothing has one name says nothing about the next one.
  const isOutdated = isAsking && lastFound.restaurants?.length === 0;
  const found: FoundRestaurants = isCurrent && !isOutdated ? lastFound : { isLoading: true, hasFailed: false };

  const retry = () => setAttempt(attempt + 1);
  useRetryFailed(found.hasFailed, retry);

  /** Back to a search that finds something. */
  function reset() {
    const fresh: RestaurantSearchFilters = {
      query: '',
      sort_by: SORT_BY_RATING,
      cuisine: [],
      partySize: 2,
      datetime: getSearchParamDate(),
      latitude,
      longitude,
    };
    setFilters(fresh);
    setList('search');
    // The filters may have been the same.
    retry();
    const details = { city: currentCity?.title, searchParameters: { ...fresh } };
    void trackEvent('query', {
      code: 'reset-search',
      screen: 'restaurant-search',
      section: 'restaurant-list-empty',
      category: 'dining',
      ...details,
      metadata: details,
    });
  }

  return {
    filters,
    setFilters,
    list,
    setList,
    cityList,
    city,
    closestCity,
    found,
    /** Of the search as it stands. Undefined until the answer is there. */
    count: isAsking || found.hasFailed ? undefined : found.restaurants?.length,
    hasMore: found.sentCount === numOfItems,
    reset,
    retry,
    loadMore: () => {
      if (!found.isLoading && found.sentCount === numOfItems) setNumOfItems(numOfItems + PAGE_SIZE);
    },
  };
}
