import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useState } from 'react';
import { type OmnisearchResponse, type SearchLocation, useLazyOmnisearchQuery } from './requests';
import { keepToCategory } from './rules';
import { computeSearchId } from './search-id';

interface Options {
  searchText: string;
  location?: SearchLocation | null;
  category?: string;
  debounceMs?: number;
  pageSize?: number;
}

/** Searches once the member pauses. A search that fails leaves the previous results. */
export function useOmnisearchDebounced({ searchText, location, category, debounceMs = 400, pageSize = 10 }: Options) {
  const [search] = useLazyOmnisearchQuery();
  const query = searchText.trim();
  const searchId = query && location ? computeSearchId(query, location.lat, location.lng) : undefined;
  const { answer, error, isAsking } = useLatestAnswer(
    searchId && location && { query, location, pageSize, searchId },
    (request) => search(request).unwrap(),
    { pause: debounceMs },
  );

  const [previous, setPrevious] = useState<OmnisearchResponse>();
  const response = searchId ? (answer ?? previous) : undefined;
  if (response !== previous) setPrevious(response);

  return {
    merchants: keepToCategory(response?.results?.merchants ?? [], category),
    isLoading: isAsking,
    hasFailed: Boolean(error),
    searchId,
    searchLocationAnchorType: response?.searchLocationAnchor?.type,
  };
}
