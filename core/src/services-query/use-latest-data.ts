import { useState } from 'react';

interface Answer<Data> {
  data?: Data;
  isFetching: boolean;
}

/**
 * A query's answer, and until it is there the one for the arguments before. For lists that follow what the member types
 * or slides: without it they would be empty after each letter. Not for what names a home, a card or a price.
 */
export function useLatestData<Data>({ data, isFetching }: Answer<Data>): Data | undefined {
  const [latest, setLatest] = useState(data);
  if (data !== undefined && data !== latest) setLatest(data);
  return data ?? (isFetching ? latest : undefined);
}
