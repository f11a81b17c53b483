import type { PlxOffer } from '@core/features/placements/types';
import { createContext, useContext, useEffect } from 'react';
import { useMerchantSummariesMutation } from './requests';
import type { MerchantAiSummary } from './types';

export interface MerchantSummaries {
  /** By merchant id. */
  summariesMap: ReadonlyMap<string, MerchantAiSummary>;
  /** The merchants that `isLoading` and `isError` are about. */
  requestedIds: readonly string[];
  isLoading: boolean;
  isError: boolean;
}

const NO_SUMMARIES: MerchantSummaries = {
  summariesMap: new Map(),
  requestedIds: [],
  isLoading: false,
  isError: false,
};

/** Give it the result of `useMerchantSummaries`. Without a provider no summaries are known. */
export const MerchantSummaryContext = createContext(NO_SUMMARIES);

export const useMerchantSummaryContext = () => useContext(MerchantSummaryContext);

const SUMMARIZED_RESULTS = 5;

/** Asks why the first results fit a search. Without a search it asks for nothing. */
export function useMerchantSummaries(offers: readonly PlxOffer[], query?: string | null): MerchantSummaries {
  const [summarize, { data, isLoading, isError, originalArgs }] = useMerchantSummariesMutation();
  const ids = offers
    .slice(0, SUMMARIZED_RESULTS)
    .flatMap(({ merchant }) => merchant?.zelkMerchantId ?? [])
    .join('\n');

  useEffect(() => {
    if (query && ids) void summarize({ merchantIds: ids.split('\n'), query });
  }, [summarize, ids, query]);

  if (!query || originalArgs?.query !== query) return NO_SUMMARIES;
  const summariesMap = new Map(Object.entries(data?.summaries ?? {}));
  return { summariesMap, requestedIds: originalArgs.merchantIds, isLoading, isError };
}

/** The same offer when the summary has nothing to say. */
export function enrichOfferWithSummary(offer: PlxOffer, summary?: MerchantAiSummary | null): PlxOffer {
  const header = typeof summary?.header === 'string' ? summary.header.trim() : '';
  const bullets = summary?.bullets?.length ? summary.bullets : undefined;
  return header || bullets ? { ...offer, aiSummaryHeader: header || undefined, aiSummaryBullets: bullets } : offer;
}

/** Offers without a summary keep their identity, and so does the list while no summaries are known. */
export function useEnrichedOffersWithAiSummary<Offers extends readonly PlxOffer[]>(
  offers: Offers,
): Offers | PlxOffer[] {
  const { summariesMap } = useMerchantSummaryContext();
  if (summariesMap.size === 0) return offers;
  return offers.map((offer) => {
    const id = offer.merchant?.zelkMerchantId;
    return id ? enrichOfferWithSummary(offer, summariesMap.get(id)) : offer;
  });
}
