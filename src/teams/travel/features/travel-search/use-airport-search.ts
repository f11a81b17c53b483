import { useSearchPlace } from '@core/features/location/use-search-place';
import { useDebounce } from '@core/services/utilities/use-debounce';
import { useLatestData } from '@core/services-query/use-latest-data';
import { type AirportsRequest, type NearbyAirport, useGetAirportsQuery } from './requests';

interface AirportSearch extends AirportsRequest {
  skipQuery?: boolean;
}

const TYPING_PAUSE_MS = 500;
const MIN_LENGTH = 2;
/** The service requires a text even when it looks by position. */
const NEAREST_QUERY = 'ZLK';
const NO_AIRPORTS: NearbyAirport[] = [];

/** Airports that match a typed text or, given a position, the nearest ones. */
export function useAirportSearch({ query, limit = 10, skipQuery = false, lounges_only, ...position }: AirportSearch) {
  const { latitude, longitude } = position;
  const place = useSearchPlace(latitude === undefined || longitude === undefined ? undefined : { latitude, longitude });
  const isNearest = place !== undefined;
  const typed = useDebounce(query, TYPING_PAUSE_MS);
  const skip = skipQuery || (!isNearest && (typed.trim() === '' || typed.length < MIN_LENGTH));
  const airports = useGetAirportsQuery(
    {
      query: isNearest ? NEAREST_QUERY : typed,
      limit,
      ...(lounges_only !== undefined && { lounges_only }),
      ...place,
    },
    { skip },
  );
  const { data, isFetching, isSuccess, isError, error, refetch } = airports;
  // Matches stay while the member types on, but another position's airports aren't near this one.
  const latest = useLatestData(airports);
  const found = isNearest ? data : latest;
  const results = skip ? NO_AIRPORTS : (found?.airports ?? NO_AIRPORTS);
  /** Of the text as it stands. */
  const count = skip || typed !== query || isFetching || isError ? undefined : results.length;
  return { results, numResults: results.length, count, isLoading: isFetching, isSuccess, isError, error, refetch };
}
