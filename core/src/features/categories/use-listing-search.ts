import type { Point } from '@core/features/location/distance';
import type { ZelkCategory } from '@core/features/placements/types';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { SEARCHED_RECORD_KEYS } from './filter-rules';
import { SEARCH_FIELDS, usePlxPlacementFilteredContext } from './filter-state';
import { mergeFilters } from './quick-filters';
import { useOmnisearchInterpretationMutation, useSearchInterpretationMutation } from './requests';
import type { CategoryFilters, SearchInterpretation } from './types';

/** Takes out what a search put in, and leaves or gives back what the member chose by hand. */
function withoutSearch(
  filters: CategoryFilters | null,
  subKeys: string[] | null,
  before: CategoryFilters | null,
): CategoryFilters | null {
  const { categoryOverrides: _text, ...rest } = filters ?? {};
  const isFromSearch = ([key]: [string, unknown]) => subKeys?.includes(key) === true;
  for (const section of SEARCHED_RECORD_KEYS) {
    const kept = [
      ...Object.entries(rest[section] ?? {}).filter((field) => !isFromSearch(field)),
      ...Object.entries(before?.[section] ?? {}).filter(isFromSearch),
    ];
    if (kept.length > 0) rest[section] = Object.fromEntries(kept);
    else delete rest[section];
  }
  return Object.keys(rest).length > 0 ? rest : null;
}

function withSearch(filters: CategoryFilters | null, found: CategoryFilters): CategoryFilters {
  const merged = { ...filters, ...found };
  for (const section of SEARCHED_RECORD_KEYS) {
    if (found[section]) merged[section] = { ...filters?.[section], ...found[section] };
  }
  return merged;
}

/** Who comes and when. Any other filter may hide a merchant that the member picks by name. */
const VISIT_KEYS = ['availability', 'reservationTime', 'classTime', 'timeAvailability'];

/** What a search replaces, beside the filters that came from the one before. */
const REPLACED_FIELDS = [...SEARCH_FIELDS, 'activeQuickFilter', 'activeFilterId', 'activeResultFilterKeys'] as const;

/**
 * Search in the member's own words: the service turns them into filters. A search that fails changes nothing, so the
 * previous results stay. Without a category, all of them are searched.
 */
export function useListingSearch(category: ZelkCategory | undefined, coordinates?: Point | null, hasListing = true) {
  const state = usePlxPlacementFilteredContext();
  const [interpretInCategory] = useSearchInterpretationMutation();
  const [interpretAnywhere] = useOmnisearchInterpretationMutation();
  const [attempt, setAttempt] = useState<{ query: string; category?: ZelkCategory; hasFailed?: boolean }>();
  const { activeQuickFilter: quickFilter, interpretedFilterSubKeys: subKeys, effectiveCategoryFilters } = state;
  if (attempt && attempt.category !== category) setAttempt(undefined);
  const pendingQuery = attempt?.hasFailed ? undefined : attempt?.query;
  const place = useRef(coordinates);
  const chosenByHand = withoutSearch(
    quickFilter ? quickFilter.baseline : effectiveCategoryFilters,
    subKeys,
    state.filtersBeforeSearch,
  );

  const commit = useEffectEvent((query: string, found: SearchInterpretation) => {
    state.reset(REPLACED_FIELDS);
    state.update({
      userAppliedFilters: withSearch(chosenByHand, found.filters),
      filtersBeforeSearch: chosenByHand,
      interpretedFilterSubKeys: SEARCHED_RECORD_KEYS.flatMap((section) => Object.keys(found.filters[section] ?? {})),
      submittedSearchQuery: query,
      rawSearchQuery: query,
      searchNeighborhood: found.neighborhood ?? null,
      searchCoordinates: found.coordinates ?? null,
      recommendationModelOverride: found.recommendationModel ?? null,
    });
  });

  useEffect(() => {
    if (!pendingQuery) return;
    let isLatest = true;
    const interpret = category ? interpretInCategory : interpretAnywhere;
    const request = { query: pendingQuery, category, coordinates: place.current ?? undefined };
    void interpret({ ...request, timeZone: getDeviceZone() }).then(({ data }) => {
      if (!isLatest) return;
      if (data) commit(pendingQuery, data);
      setAttempt(data ? undefined : { query: pendingQuery, category, hasFailed: true });
    });
    return () => {
      isLatest = false;
    };
  }, [pendingQuery, category, interpretInCategory, interpretAnywhere]);

  const isTimeOver = SEARCHED_RECORD_KEYS.some((section) =>
    subKeys?.some((key) => state.userAppliedFilters?.[section]?.[key] !== effectiveCategoryFilters?.[section]?.[key]),
  );
  const askAgain = useEffectEvent(() => {
    const { submittedSearchQuery: query } = state.searchState;
    if (query && !attempt) setAttempt({ query, category });
  });
  // "Sushi tonight" means the next evening when this one is over. A list without results may share this state, and its
  // own reading would replace the listing's.
  useEffect(() => {
    if (isTimeOver && hasListing) askAgain();
  }, [isTimeOver, hasListing]);

  function clear() {
    setAttempt(undefined);
    state.reset([...SEARCH_FIELDS, 'interpretedFilterSubKeys', 'recommendationModelOverride']);
    if (!state.searchState.submittedSearchQuery && !state.selectedOmnisearchMerchantIds) return;
    state.update({
      userAppliedFilters: quickFilter ? mergeFilters(chosenByHand, quickFilter.own) : chosenByHand,
      activeQuickFilter: quickFilter && { ...quickFilter, baseline: chosenByHand },
    });
  }

  /** Shows one merchant that the member has picked by name. The other filters return when the search is cleared. */
  function narrowTo({ id, name }: { id: string; name: string }) {
    const chosenKeys = SEARCHED_RECORD_KEYS.flatMap((section) => Object.keys(chosenByHand?.[section] ?? {}));
    const replacedKeys = chosenKeys.filter((key) => !VISIT_KEYS.includes(key));
    setAttempt(undefined);
    state.reset([...REPLACED_FIELDS, 'recommendationModelOverride']);
    state.update({
      userAppliedFilters: withoutSearch(chosenByHand, replacedKeys, null),
      filtersBeforeSearch: chosenByHand,
      interpretedFilterSubKeys: replacedKeys,
      selectedOmnisearchMerchantIds: [id],
      selectedOmnisearchMerchantName: name,
    });
  }

  function submit(text: string) {
    const query = text.trim();
    if (!query) return clear();
    place.current = coordinates && { latitude: coordinates.latitude, longitude: coordinates.longitude };
    state.searchState.setRawSearchQuery(query);
    setAttempt({ query, category });
  }

  return {
    /** The area that the listing is about, for suggestions while the member types. */
    near: coordinates,
    submit,
    narrowTo,
    clear,
    isInterpreting: Boolean(pendingQuery),
    failedQuery: attempt?.hasFailed ? attempt.query : undefined,
  };
}

export type ListingSearch = ReturnType<typeof useListingSearch>;
