import { useDebounce } from '@core/services/utilities/use-debounce';
import { useNextPage } from '@core/services-query/use-next-page';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useState } from 'react';
import { ErrorEventName, rakutenLog, SuccessEventName } from './events';
import { AFFILIATE_NAME, useGetMerchantRewardsPagesInfiniteQuery } from './requests';

const SHORTEST_SEARCH = 2;
const TYPING_PAUSE_MS = 300;
const PAGE_SIZE = 20;

/** Searches by the typed text, by a category, or by both. */
export function useMerchantRewardsSearch() {
  const [text, setText] = useState('');
  const [category, setCategory] = useState<string>();
  const typed = useDebounce(text.trim(), TYPING_PAUSE_MS);
  const search = typed.length >= SHORTEST_SEARCH ? typed : undefined;
  /** A search is in effect, whatever it finds. */
  const hasValidSearchResults = Boolean(search || category);
  const pages = useGetMerchantRewardsPagesInfiniteQuery(
    hasValidSearchResults
      ? { affiliateName: AFFILIATE_NAME, category, search, limit: PAGE_SIZE, orderBy: 'POPULARITY' }
      : skipToken,
  );
  const { currentData, isError, hasNextPage, fetchNextPage } = pages;
  const loadMore = useNextPage(pages);
  const found = currentData?.pages[0]?.items.length;

  useEffect(() => {
    const log = rakutenLog('MerchantRewardsSearch');
    if (found !== undefined) log.success(SuccessEventName.MerchantRewardsSearchSuccess, { found });
    else if (isError) log.error(ErrorEventName.MerchantRewardsSearchError);
  }, [found, isError]);

  // One that has moved on in the order since the last page comes again.
  const byId = new Map(currentData?.pages.flatMap(({ items }) => items.map((item) => [item.rewardId, item])));
  return {
    text,
    setText,
    category,
    setCategory,
    hasValidSearchResults,
    searchState: { isLoading: !currentData && !isError, isError, data: [...byId.values()] },
    isLoadingMore: pages.isFetchingNextPage,
    hasMore: hasNextPage,
    /** After more stores have failed to load. */
    retryMore: isError && currentData ? fetchNextPage : undefined,
    loadMore,
  };
}
