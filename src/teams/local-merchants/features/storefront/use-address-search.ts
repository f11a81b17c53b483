import type { PlaceSuggestion } from '@core/features/places/types';
import { useGetSearchAddressAutocompleteQuery } from '@core/services/utilities/reverse-geocode';
import { useDebounce } from '@core/services/utilities/use-debounce';
import { useLatestData } from '@core/services-query/use-latest-data';
import { randomUuid } from '@platform/random';
import { useState } from 'react';
import { EMPTY_LIST } from './empty-list';

const MIN_LENGTH = 2;

interface Options {
  types?: string;
  country?: string;
  proximity?: string;
}

/** Suggests addresses as the member types. One session token spans the searches and the look-up that ends them. */
export function useAddressSearch({ types, country, proximity }: Options = {}) {
  const [searchValue, setSearchValue] = useState('');
  const [sessionToken] = useState(randomUuid);
  const query = useDebounce(searchValue, 300);
  const [cleared, setCleared] = useState<unknown>();

  const request = { query, sessionToken, limit: 5, ...(types && { types }), ...(country && { country }) };
  const answer = useGetSearchAddressAutocompleteQuery(
    { ...request, ...(proximity && { proximity }) },
    { skip: !query.trim() || query.length < MIN_LENGTH },
  );
  const { isLoading, isFetching, isError, error, refetch } = answer;
  const data = useLatestData(answer);
  const autocompleteResults: PlaceSuggestion[] = data && data !== cleared ? data.suggestions : EMPTY_LIST;
  return {
    searchValue,
    setSearchValue,
    clearResults: () => setCleared(data),
    sessionToken,
    autocompleteResults,
    addressAutocompleteLoading: isLoading,
    /** The newest suggestions or error are for another text than the typed one. */
    isOutdated: query !== searchValue || isFetching,
    addressAutocompleteError: isError,
    error,
    retry: refetch,
  };
}
