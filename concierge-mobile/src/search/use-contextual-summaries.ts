import { useMerchantSummariesMutation } from '@core/features/categories/requests';
import type { ConciergeSearchResult } from '@core/features/concierge/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect } from 'react';
import { setContextualSummary } from '../state';

const SUMMARIZED_RESULTS = 5;

/** Why a merchant fits depends on what was searched for. */
export const summaryKeyOf = (merchantId: string, query: string) => `${merchantId}/${query}`;

/** Asks why the first merchants fit the search. Gives the ids that are still waiting for an answer. */
export function useContextualSummaries(merchants: ConciergeSearchResult[], query: string): string[] {
  const dispatch = useAppDispatch();
  const [summarize, { isLoading }] = useMerchantSummariesMutation();
  const merchantIds = merchants.slice(0, SUMMARIZED_RESULTS).map(({ id }) => id);
  const key = merchantIds.join('\n');

  useEffect(() => {
    if (!key || !query) return;
    void summarize({ merchantIds: key.split('\n'), query }).then(({ data }) => {
      for (const [id, { header, bullets = [] }] of Object.entries(data?.summaries ?? {})) {
        const summary = bullets.join(' · ') || header;
        if (summary) dispatch(setContextualSummary({ key: summaryKeyOf(id, query), summary }));
      }
    });
  }, [dispatch, summarize, key, query]);

  return isLoading ? merchantIds : [];
}
