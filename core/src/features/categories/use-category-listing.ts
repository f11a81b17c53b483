/*
 * Builds the state of a category's listing for a screen: which placement to show, which request to
 * send, and what the member sees while it loads, fails or is narrowed. Filters live in a shared
 * context, and a category claims that context before its requests may run. The chosen placement,
 * the quick filter, the search and the day filters are merged into one set of request options, and
 * the answer is then expanded, measured and filtered again in the app. Results also feed back: the
 * first studio zone found in them shapes the day filters of later requests.
 */
import { getFitnessClassItemFromOffer } from '@core/features/fitness/rules';
import type { Point } from '@core/features/location/distance';
import { effectiveLocationCoordinatesSelector } from '@core/features/location/state';
import { useSearchPlace } from '@core/features/location/use-search-place';
import { useIsElsewhere } from '@core/features/location/use-user-neighborhood';
import { ALL_PLACEMENT_NAME } from '@core/features/placements/category-display/configs';
import { getCompositeScreenId } from '@core/features/placements/category-display/lookups';
import type { CategoryDisplayKeyItem } from '@core/features/placements/category-display/types';
import { measureFrom } from '@core/features/placements/merchant';
import { useReportRankStatus } from '@core/features/placements/rank-polling';
import type { DisplayScreenPlacement } from '@core/features/placements/records';
import {
  type CompositeDisplay,
  type CompositeResult,
  placementsApi,
  type ResultDrivenFilter,
  usePLXScreenPlacements,
} from '@core/features/placements/requests';
import { expandItemOffers } from '@core/features/placements/rules';
import type { PlxOffer, RecommendationModel } from '@core/features/placements/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useToday } from '@core/services/time/use-time';
import { useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useCompositeFilterConfig } from './composite-filters';
import { getFitnessDayFilters, toTexts } from './filter-rules';
import { type ClearScope, clearFilters, usePlxPlacementFilteredContext } from './filter-state';
import { applyResultFilters, isPlxPlacementFilteredConfig, resolveFitnessGroupByVariant } from './list-items';
import { useMerchantSummaries } from './merchant-summaries';
import {
  mergeFilters,
  parseQuickFilterPayloads,
  useOfferedQuickFilters,
  useQuickFilterResolver,
  useQuickFilters,
} from './quick-filters';
import { type ServiceSearchOptions, useServiceSearchPolling } from './service-search';
import { zelkCategoryFromCategorySheetToken } from './tokens';
import { useListingSearch } from './use-listing-search';

const PAGE_SIZE = 20;
const ALL_RESULTS = 500;
/**
 * One shared array, so renders without an answer pass on the same reference instead of a new empty
 * array each time.
 */
const NO_RESULTS: CompositeResult[] = [];
/** For a placement that names none: the service refuses a request without a model. */
const OWN_MODELS: Partial<Record<string, RecommendationModel>> = { DINING: 'ALL_DINING', FITNESS: 'ALL_FITNESS' };

interface LastAnswer {
  /**
   * The category token that the answer belongs to. Another category neither shows it nor inherits
   * its pressed filters.
   */
  scope: string;
  /**
   * The serialized options without the limit, so all page sizes of one request share a key.
   */
  key: string;
  data: CompositeDisplay;
  /**
   * The result filters that came with it, and any that is still pressed: a list that it leaves empty must show what
   * narrows it. They stay while other results load, or the pressed one would vanish under the finger.
   */
  filters: ResultDrivenFilter[];
}

/** One more page at each `loadMore`. The last answer stays on screen while a page loads and when a request fails. */
function usePagedResults(scope: string, options: ServiceSearchOptions, activeFilterKeys: ReadonlySet<string>) {
  const dispatch = useAppDispatch();
  const key = JSON.stringify(options);
  const [paging, setPaging] = useState({ key, pages: 1 });
  const [last, setLast] = useState<LastAnswer>();
  // The app applies result filters itself, so it needs every result.
  const wantsAll = activeFilterKeys.size > 0;
  // Falls back to one page in the very render that changes the options, with no effect to wait
  // for. After three pages (limit 60), a new filter starts at limit 20. The stored count stays
  // until the next `loadMore`, so going back to the earlier options first finds its three pages
  // again.
  const pages = paging.key === key ? paging.pages : 1;
  // Pages are not fetched separately: page three asks for the first 60 results again as one list.
  const limit = wantsAll ? ALL_RESULTS : pages * PAGE_SIZE;
  const query = useServiceSearchPolling({ ...options, categoryFilters: { ...options.categoryFilters, limit } });
  const { currentData, originalArgs, isFetching, isError } = query;
  const lastHere = last?.scope === scope ? last : undefined;
  // Sets state during render, which React allows when a condition ends it: once stored,
  // `last.data` is the same object and the branch is skipped. If the previous answer offered A and
  // B, B is pressed and the new one offers A alone, the stored list is A followed by the old B.
  if (currentData && currentData !== last?.data) {
    const offered = currentData.resultDrivenFilters ?? [];
    const isPressed = (filter: ResultDrivenFilter) =>
      activeFilterKeys.has(filter.key) && !offered.some((other) => other.key === filter.key);
    setLast({ scope, key, data: currentData, filters: [...offered, ...(lastHere?.filters.filter(isPressed) ?? [])] });
  }

  // With the same key, the shorter list may stand in while the next page loads, but not once a
  // result filter is pressed: filtering 20 results while up to 500 are on their way would show a
  // partial match as the whole. After an error, even the answer to other options in this category
  // is kept.
  const canKeepLast = lastHere && ((lastHere.key === key && !wantsAll) || isError);
  return {
    data: currentData ?? (canKeepLast ? lastHere.data : undefined),
    resultDrivenFilters: lastHere?.filters ?? [],
    isError,
    error: query.error,
    isLoadingMore: Boolean(canKeepLast) && !currentData && isFetching && !isError,
    hasMore: Boolean(currentData && currentData.sentCount >= limit),
    // A full answer counts as a sign of more: 20 results at limit 20 allow another page, 17 end
    // the list. Requiring `currentData` ignores calls while a page loads, and two calls from one
    // render both set the same page number.
    loadMore() {
      if (currentData && currentData.sentCount >= limit) setPaging({ key, pages: pages + 1 });
    },
    async retry() {
      if (!originalArgs) return;
      // Without `subscribe: false` each retry would leave a cache subscription that nobody
      // releases. `forceRefetch` sends the request even if the cache already holds an entry for
      // these arguments.
      const again = { subscribe: false, forceRefetch: true };
      await dispatch(placementsApi.endpoints.getCompositeDisplay.initiate(originalArgs, again));
    },
  };
}

/** The placement of the pressed filter button, else the screen's first. */
function findListingPlacement(placements: readonly DisplayScreenPlacement[], wanted?: string) {
  const drawable = placements.filter(({ placementType }) => placementType !== 'COMPOSITE');
  // A wanted name that no drawable placement carries also ends at the first one; an empty list
  // gives undefined.
  return (wanted !== ALL_PLACEMENT_NAME && drawable.find(({ name }) => name === wanted)) || drawable[0];
}

/** The zone of a place's studios, from the first results there. It stays, because the requests depend on it. */
function useStudioZone(place?: Point | null) {
  // Compared as text, since an equal place may arrive as a new object on each render.
  const placeKey = JSON.stringify(place);
  const [known, setKnown] = useState<{ placeKey?: string; zone: string }>();
  const zone = known?.placeKey === placeKey ? known?.zone : undefined;
  return {
    zone,
    // Called during render, so the early return matters: once a zone is known for this place, no
    // more state is set. The first offer that names a zone decides.
    learn(offers: readonly PlxOffer[]) {
      if (zone) return;
      const [found] = offers.flatMap((offer) => getFitnessClassItemFromOffer(offer)?.locationTimezone ?? []);
      if (found) setKnown({ placeKey, zone: found });
    },
  };
}

/** Categories that share a provider don't inherit one another's filters. False until they have been reset. */
function useOwnFilters(categoryToken: string, hasListing: boolean) {
  const state = usePlxPlacementFilteredContext();
  const { ownerToken, update } = state;
  const isForeign = hasListing && ownerToken !== null && ownerToken !== categoryToken;

  // Runs before the browser paints. Foreign filters are cleared first and ownership claimed after,
  // while an unowned context (null) is claimed with its filters intact.
  useLayoutEffect(() => {
    if (isForeign) clearFilters(state, 'everything');
    if (hasListing) update({ ownerToken: categoryToken });
  });
  return !isForeign;
}

interface Options {
  categoryToken: string;
  plxScreenId?: string;
  mainBodyConfig: readonly CategoryDisplayKeyItem[];
  coordinates?: Point | null;
  /** Nothing is listed until then. */
  isPlaceAwaited?: boolean;
  clearScope: ClearScope;
}

/** A category's filtered listing: its results, and everything that narrows them. Idle for a category without one. */
export function useCategoryListing(options: Options) {
  const { categoryToken, plxScreenId, mainBodyConfig, coordinates, isPlaceAwaited = false, clearScope } = options;
  const state = usePlxPlacementFilteredContext();
  const { searchState, activeFilterId, activeResultFilterKeys, effectiveCategoryFilters: filters } = state;
  const category = zelkCategoryFromCategorySheetToken(categoryToken);
  const hasListing = mainBodyConfig.some(isPlxPlacementFilteredConfig);
  const ownsFilters = useOwnFilters(categoryToken, hasListing);

  const screen = usePLXScreenPlacements(plxScreenId);
  const ownFilters = useCompositeFilterConfig(getCompositeScreenId(categoryToken)).filterConfig;
  const screenFilters = useCompositeFilterConfig(plxScreenId).filterConfig;
  // The category's own configuration replaces the screen's as a whole; the two are not merged.
  const filterConfig = ownFilters ?? screenFilters;
  const navigation = mainBodyConfig.find(({ filterTarget }) => filterTarget === 'placements');
  const placementName = navigation?.placementNames?.[activeFilterId ?? ''];
  const placement = findListingPlacement(screen.data?.placements ?? [], placementName);

  const quickFilters = useOfferedQuickFilters(
    parseQuickFilterPayloads({ value: { quickFilters: filterConfig?.quickFilters } }),
  );
  const { activeQuickFilter, toggleQuickFilter } = useQuickFilters(quickFilters, category);
  const search = useListingSearch(category, coordinates, hasListing);

  const { blockVariantName = 'MERCHANT', blockVariantConfigs: configs } = placement?.blockVariant ?? {};
  const variant = resolveFitnessGroupByVariant(category, configs?.groupBy, blockVariantName);
  const searchFilters = searchState.submittedSearchQuery && filterConfig?.searchFilters;
  const today = useToday();
  const searchedPlace = useSearchPlace(searchState.searchCoordinates ?? coordinates);
  // The zone comes from results that themselves depend on the day filters, so the first request
  // for a place goes out with the zone still undefined.
  const studios = useStudioZone(searchedPlace);
  const dayFilters =
    category === 'FITNESS' ? getFitnessDayFilters(filters, state.fitnessSelectedDate, today, studios.zone) : undefined;
  const skip = !hasListing || !placement || !ownsFilters || isPlaceAwaited;
  // The model is taken from the first source that has one: quick filter, search, placement,
  // category default, then ALL_BENEFITS. A merchant picked by name replaces the placement's own
  // list. Pressed result filters travel apart from the options, so pressing one changes the limit
  // but not the key.
  const results = usePagedResults(
    categoryToken,
    {
      skip,
      coordinates: searchedPlace,
      recommendationModel:
        activeQuickFilter?.recommendationModel ??
        state.recommendationModelOverride ??
        placement?.recommendationModel?.name ??
        OWN_MODELS[category ?? ''] ??
        'ALL_BENEFITS',
      categoryFilters: mergeFilters(filterConfig?.presetFilters, searchFilters, filters, dayFilters),
      zelkMerchantIds: state.selectedOmnisearchMerchantIds ?? placement?.merchantsList?.map((one) => one.merchantId),
      campaignFilters: toTexts(filters?.campaignFilters?.campaignIds ?? placement?.campaignIdsList),
      entityType: variant,
    },
    activeResultFilterKeys,
  );

  const { resultDrivenFilters } = results;
  const found = results.data?.results ?? NO_RESULTS;
  studios.learn(found);
  const member = useSelector(effectiveLocationCoordinatesSelector);
  const expanded = expandItemOffers(found, variant === 'ITEM' ? configs?.itemKey : undefined);
  const isElsewhere = useIsElsewhere(searchedPlace);
  const unfilteredOffers = isElsewhere ? expanded.map((offer) => measureFrom(member, offer)) : expanded;
  // `unfilteredOffers` lacks just this last step; the category filters were already part of the
  // request.
  const offers = applyResultFilters(unfilteredOffers, activeResultFilterKeys, resultDrivenFilters, category);
  const summaries = useMerchantSummaries(offers, searchState.submittedSearchQuery);
  // Gets the raw results, not `NO_RESULTS`, so that a missing answer stays distinct from an empty
  // one.
  useReportRankStatus(categoryToken, placement, results.data?.results);

  // A linked key is withheld as null while the filters belong to another category, and passed as
  // undefined while this category owns them but its request is skipped.
  const linkedFilterKey = ownsFilters ? state.deeplinkQuickFilterKey : null;
  useQuickFilterResolver({
    filterKey: skip && ownsFilters ? undefined : linkedFilterKey,
    quickFilters,
    resultDrivenFilters,
    onActivateQuickFilter: (key) => key !== activeQuickFilter?.key && toggleQuickFilter(key),
    onActivateResultFilter: (key) => state.update({ activeResultFilterKeys: new Set([key]) }),
  });

  const narrowedBy = [
    state.userAppliedFilters,
    searchState.submittedSearchQuery,
    state.selectedOmnisearchMerchantIds,
    state.fitnessSelectedDate,
    activeFilterId,
    ...activeResultFilterKeys,
  ];
  // A failed refetch doesn't count while earlier placements are still there to show.
  const isPlacementError = screen.isError && !screen.data;
  // Tells a skipped request that will still start from one that won't: a loaded screen without a
  // drawable placement is empty, not loading.
  const isAhead = ((screen.isLoading || isPlaceAwaited) && !isPlacementError) || !ownsFilters;
  const isWaiting = skip ? isAhead : !results.data && !results.isError;
  return {
    category,
    definitions: filterConfig?.filterDefinitions ?? [],
    quickFilters,
    activeQuickFilter,
    toggleQuickFilter,
    resultDrivenFilters,
    search,
    summaries,
    unfilteredOffers,
    offers,
    placementMeta: placement && { placement, variant, totalBlocks: offers.length },
    /** What a listing's interstitial children are chosen by. */
    activeFilterId: activeFilterId ?? activeQuickFilter?.key,
    unavailableStudioName:
      state.selectedOmnisearchMerchantName ??
      navigation?.content?.buttons?.find(({ id }) => id === activeFilterId)?.label,
    isLoading: isWaiting || search.isInterpreting,
    isLoadingMore: results.isLoadingMore,
    hasMore: results.hasMore,
    /** Tells one choice of the member's from another: filters, a search, a day or a studio. */
    choiceKey: JSON.stringify(ownsFilters ? narrowedBy.filter(Boolean) : []),
    isError: isPlacementError || results.isError,
    error: isPlacementError ? screen.error : results.error,
    loadMore: results.loadMore,
    retry: (): Promise<unknown> => (isPlacementError ? screen.refetch() : results.retry()),
    /** Back to the unfiltered listing. */
    clear() {
      // The search must be cleared first: it writes the member's hand-chosen filters back into the
      // state, and after `clearFilters` that would restore what was just removed.
      search.clear();
      clearFilters(state, clearScope);
      state.reset(['fitnessSelectedDate']);
      state.update({ activeFilterId: null, deeplinkFiltersSuppressed: true });
    },
  };
}

export type CategoryListing = ReturnType<typeof useCategoryListing>;
