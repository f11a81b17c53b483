import { useDebounce } from '@core/services/utilities/use-debounce';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useState } from 'react';
import { ErrorEventName, rakutenLog, SuccessEventName } from './events';
import { AFFILIATE_NAME, useGetMerchantRewardsQuery } from './requests';

const SHORTEST_SEARCH = 2;
const TYPING_PAUSE_MS = 300;
const MOST_RESULTS = 100;

/** Searches by the typed text, by a category, or by both. */
export function useMerchantRewardsSearch() {
  const [text, setText] = useState('');
  const [category, setCategory] = useState<string>();
  const typed = useDebounce(text.trim(), TYPING_PAUSE_MS);
  const search = typed.length >= SHORTEST_SEARCH ? typed : undefined;
  /** A search is in effect, whatever it finds. */
  const hasValidSearchResults = Boolean(search || category);
  const { currentData, isError } = useGetMerchantRewardsQuery(
    hasValidSearchResults
      ? { affiliateName: AFFILIATE_NAME, category, search, limit: MOST_RESULTS, offset: 0, orderBy: 'POPULARITY' }
      : skipToken,
  );
  const found = currentData?.items.length;

  useEffect(() => {
    const log = rakutenLog('MerchantRewardsSearch');
    if (found !== undefined) log.success(SuccessEventName.MerchantRewardsSearchSuccess, { found });
    else if (isError) log.error(ErrorEventName.MerchantRewardsSearchError);
  }, [found, isError]);

  const searchState = { isLoading: !currentData && !isError, isError, data: currentData?.items };
  return { text, setText, category, setCategory, hasValidSearchResults, searchState };
}
