import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage, stringifyError } from '@core/services/errors/error-checks';
import { zelkErrorCustomProperties } from '@core/services/errors/readers';
import { format } from '@core/services/errors/zelk-error';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { showToast } from '@kit/toasts/show-toast';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { getNumberOfNights } from '@travel/hotels/stays';
import type { Hotel } from '@travel/hotels/types';
import { createContext, type ReactNode, use, useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import {
  formatFilterParamsForHotelSearch,
  HOTEL_DEFAULT_FILTERS,
  type HotelFilters,
  isFiltering,
  readRouteFilters,
} from './filters';
import { HotelRates, type RatesByHotel } from './hotel-rates';
import { type HotelSearchResponse, type HotelStay, hotelsApi, useSearchHotelsQuery } from './requests';
import type { HotelSearch, HotelSearchRegion } from './search-params';

export type HotelSearchView = 'list' | 'map';

interface HotelSearchContextValue {
  stay: HotelStay;
  numNights: number;
  tripId?: string;
  /** Named by the member's choice or, for a link, by the service. */
  locationName: string;
  filters: HotelFilters;
  setFilters: (filters: HotelFilters) => void;
  /** Keeps the order. Absent while nothing is filtered. */
  onClearFilters?: () => void;
  view: HotelSearchView;
  onChangeView: (view: HotelSearchView) => void;
  /** Where the map was told to search; absent for the hotels of a place. */
  region?: HotelSearchRegion;
  onUpdateRegion: (region: HotelSearchRegion) => void;
  searchLocation: HotelSearchResponse['searchLocation'];
  availableAmenities: string[];
  /** With their lowest rates, as far as these have arrived. */
  hotels: Hotel[];
  isHotelRateLoading: (hotelId: string) => boolean;
  isLoading: boolean;
  isFetching: boolean;
  error: unknown;
  refetch: () => unknown;
  /** Absent when there are more pages and nothing failed. */
  onRefresh?: () => unknown;
}

const { getHotelAvailability } = hotelsApi.endpoints;

const HotelSearchContext = createContext<HotelSearchContextValue | null>(null);

/** Prices are compared with everything that has to be paid. */
export const SHOWS_FEES = true;

const TOO_MANY_REQUESTS = 'Too many requests — please wait a moment before searching again.';
const SEARCH_FAILED = 'Something went wrong. Please try again later.';

/** Tells the member and analytics of each new failure once. */
function useReportedError(error: unknown, searchQuery: object) {
  const report = useEffectEvent((failure: unknown) => {
    const details = format(failure);
    const isLimited = details.message.toLowerCase().includes('too many attempts');
    showToast({
      animationType: 'BOTTOM',
      type: 'negative',
      id: 'hotel-search-error',
      title: isLimited ? TOO_MANY_REQUESTS : getErrorMessage(failure, SEARCH_FAILED),
    });
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.HOTEL_SEARCH_ERROR,
      metadata: {
        screen: TravelTrackingScreens.HOTEL_SEARCH,
        errorCode: details.code,
        errorMessage: details.message,
        errorCustomProperties: zelkErrorCustomProperties(details),
        ...searchQuery,
      },
    });
  });
  useEffect(() => {
    if (error) report(error);
  }, [error]);
}

function trackAvailabilityError(error: unknown, hotelIdCount: number) {
  void trackEvent(ZelkEventType.ERROR, {
    code: TravelTrackingEvents.HOTEL_SEARCH_AVAILABILITY_ERROR,
    metadata: { hotelIdCount, error: stringifyError(error) },
  });
}

/** The prices of the found hotels. They arrive in batches, and each batch draws the views once. */
function useHotelRates(result: HotelSearchResponse | undefined, loadedAt: number | undefined, stay: HotelStay) {
  const { isAuthenticated } = useAuth();
  const [rates] = useState(() => new HotelRates());
  const dispatch = useAppDispatch();
  const startSearch = useEffectEvent((found: HotelSearchResponse) =>
    rates.startSearch({
      hotelIds: found.hotels.map(({ hotel }) => hotel.id),
      request: (hotelIds) =>
        dispatch(getHotelAvailability.initiate({ ...stay, hotelIds, isAuthenticated }, { forceRefetch: true })),
      onError: trackAvailabilityError,
    }),
  );
  useEffect(() => (result && loadedAt ? startSearch(result) : undefined), [result, loadedAt]);
  const priced = useSyncExternalStore(rates.subscribe, rates.getSnapshot);
  useRetryFailed([...priced.values()].includes(undefined), () => rates.retryFailed());
  return priced;
}

const addRates = (result: HotelSearchResponse | undefined, rates: RatesByHotel): Hotel[] =>
  (result?.hotels ?? []).map(({ hotel }) =>
    rates.has(hotel.id) ? { ...hotel, lowestRate: rates.get(hotel.id) } : hotel,
  );

interface Props {
  search: HotelSearch;
  children: ReactNode;
}

const startState = ({ filters, view, region }: HotelSearch) => ({ filters: readRouteFilters(filters), view, region });

/** Runs a search and holds its filters, view and prices. Changed route parameters start it anew. */
export function HotelSearchProvider({ search, children }: Props) {
  const { isAuthenticated } = useAuth();
  const { filters: routeFilters, view: routeView, region: routeRegion, searchId, stay, tripId } = search;
  const routeKey = JSON.stringify({ routeFilters, routeView, routeRegion, searchId });
  const [shownKey, setShownKey] = useState(routeKey);
  const [state, setState] = useState(() => startState(search));
  if (routeKey !== shownKey) {
    setShownKey(routeKey);
    setState(startState(search));
  }
  const { filters, view, region } = state;
  const numNights = getNumberOfNights(stay.checkInDate, stay.checkOutDate);
  const place = region
    ? { latitude: region.latitude, longitude: region.longitude, radius: region.radius }
    : { searchId: searchId ?? '' };
  const query = useSearchHotelsQuery({
    ...stay,
    ...place,
    ...formatFilterParamsForHotelSearch({ filters, numNights }),
    isAuthenticated,
  });
  // While another search runs, what the last one found would be misleading.
  const { currentData, isFetching, error, fulfilledTimeStamp, refetch } = query;
  const rates = useHotelRates(currentData, fulfilledTimeStamp, stay);
  useReportedError(error, { searchId, ...stay });

  // The filters stay in place while they are applied.
  const [lastAmenities, setLastAmenities] = useState<string[]>([]);
  if (currentData && currentData.availableAmenities !== lastAmenities) setLastAmenities(currentData.availableAmenities);

  const { destination, destinationName } = search;
  const chosenName = destination?.locationSuggestion?.preferredName ?? destination?.locationSuggestion?.name;
  const placeName = chosenName || destinationName || currentData?.searchLocation?.name || 'Hotels';

  const setFilters = (changed: HotelFilters) => setState((current) => ({ ...current, filters: changed }));
  const value: HotelSearchContextValue = {
    stay,
    numNights,
    tripId,
    locationName: region ? 'Hotels in this area' : placeName,
    filters,
    setFilters,
    onClearFilters: isFiltering(filters)
      ? () => setFilters({ ...HOTEL_DEFAULT_FILTERS, selectedSort: filters.selectedSort })
      : undefined,
    view,
    onChangeView: (changed) => setState((current) => ({ ...current, view: changed })),
    region,
    onUpdateRegion: (changed) => setState((current) => ({ ...current, region: changed })),
    searchLocation: currentData?.searchLocation,
    availableAmenities: lastAmenities,
    hotels: addRates(currentData, rates),
    isHotelRateLoading: (hotelId) => !rates.has(hotelId),
    isLoading: isFetching && !currentData,
    isFetching,
    error,
    refetch,
    onRefresh: currentData?.isPaginated && !error ? undefined : refetch,
  };
  return <HotelSearchContext value={value}>{children}</HotelSearchContext>;
}

export function useHotelSearchContext(): HotelSearchContextValue {
  const value = use(HotelSearchContext);
  if (!value) throw new Error('useHotelSearchContext must be used within a HotelSearchProvider');
  return value;
}
