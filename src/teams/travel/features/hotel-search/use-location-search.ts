import { useDebounce } from '@core/services/utilities/use-debounce';
import { useLatestData } from '@core/services-query/use-latest-data';
import type { LocationSearchResult } from '@travel/hotels/types';
import { useGetLocationsAutocompleteQuery } from './requests';

interface LocationSearch {
  query: string;
  skipQuery?: boolean;
  isAuthenticated?: boolean;
}

const TYPING_PAUSE_MS = 500;
const MIN_LENGTH = 2;
const NO_RESULTS: LocationSearchResult[] = [];

/** Places and hotels that match a typed text. While a new answer loads, the last one stays. */
export function useLocationSearch({ query, skipQuery = false, isAuthenticated = false }: LocationSearch) {
  const typed = useDebounce(query, TYPING_PAUSE_MS);
  const skip = skipQuery || typed.trim() === '' || typed.length < MIN_LENGTH;
  const places = useGetLocationsAutocompleteQuery({ query: typed, isAuthenticated }, { skip });
  const { isFetching, isSuccess, isError, error, refetch } = places;
  const latest = useLatestData(places);
  const results = skip ? NO_RESULTS : (latest?.searchResults ?? NO_RESULTS);
  /** Of the text as it stands. */
  const count = skip || typed !== query || isFetching || isError ? undefined : results.length;
  return { results, numResults: results.length, count, isLoading: isFetching, isSuccess, isError, error, refetch };
}
