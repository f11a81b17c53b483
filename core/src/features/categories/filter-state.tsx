import type { Point } from '@core/features/location/distance';
import type { RecommendationModel } from '@core/features/placements/types';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { carryChanges, getChosenTime, isSameValue, SEARCHED_RECORD_KEYS, withoutPastTimes } from './filter-rules';
import type { CategoryFilters } from './types';

interface Values {
  /** The category that these filters were chosen in, where several categories share one provider. */
  ownerToken: string | null;
  userAppliedFilters: CategoryFilters | null;
  deeplinkFilters: CategoryFilters | null;
  deeplinkFiltersSuppressed: boolean;
  rawSearchQuery: string | null;
  submittedSearchQuery: string | null;
  searchNeighborhood: string | null;
  searchCoordinates: Point | null;
  /** The fields of the category's record that come from the search text, or gave way to a merchant picked by name. */
  interpretedFilterSubKeys: string[] | null;
  /** What the member had chosen before the search, whose own fields may have replaced some of it. */
  filtersBeforeSearch: CategoryFilters | null;
  selectedOmnisearchMerchantIds: string[] | null;
  selectedOmnisearchMerchantName: string | null;
  /** Without one, the listing shows each studio's next classes. */
  fitnessSelectedDate: CalendarDate | null;
  /** The pressed button of a filter navigation that chooses among placements, such as a fitness brand. */
  activeFilterId: string | null;
  activeResultFilterKeys: ReadonlySet<string>;
  activeQuickFilterLabel: string | null;
  /** With its own filters, and those that it was laid over. */
  activeQuickFilter: { key: string; own?: CategoryFilters; baseline: CategoryFilters | null } | null;
  deeplinkQuickFilterKey: string | null;
  recommendationModelOverride: RecommendationModel | null;
}

export type FilterField = keyof Values;

const emptyValues = (): Values => ({
  ownerToken: null,
  userAppliedFilters: null,
  deeplinkFilters: null,
  deeplinkFiltersSuppressed: false,
  rawSearchQuery: null,
  submittedSearchQuery: null,
  searchNeighborhood: null,
  searchCoordinates: null,
  interpretedFilterSubKeys: null,
  filtersBeforeSearch: null,
  selectedOmnisearchMerchantIds: null,
  selectedOmnisearchMerchantName: null,
  fitnessSelectedDate: null,
  activeFilterId: null,
  activeResultFilterKeys: new Set(),
  activeQuickFilterLabel: null,
  activeQuickFilter: null,
  deeplinkQuickFilterKey: null,
  recommendationModelOverride: null,
});

/** Created once for a provider, so that effects can depend on them. */
function createActions(setValues: (change: (values: Values) => Values) => void) {
  const update = (change: Partial<Values>) =>
    setValues((values) => {
      const isSame = Object.entries(change).every(([field, value]) => values[field as FilterField] === value);
      return isSame ? values : { ...values, ...change };
    });
  const setter =
    <Field extends FilterField>(field: Field) =>
    (value: Values[Field]) =>
      update({ [field]: value });
  /** Puts the fields back to their starting values. */
  const reset = (fields: readonly FilterField[]) => {
    const empty = emptyValues();
    update(Object.fromEntries(fields.map((field) => [field, empty[field]])));
  };
  return {
    update,
    reset,
    setUserAppliedFilters: setter('userAppliedFilters'),
    setDeeplinkFilters: setter('deeplinkFilters'),
    setDeeplinkFiltersSuppressed: setter('deeplinkFiltersSuppressed'),
    setInterpretedFilterSubKeys: setter('interpretedFilterSubKeys'),
    setSelectedOmnisearchMerchantIds: setter('selectedOmnisearchMerchantIds'),
    setSelectedOmnisearchMerchantName: setter('selectedOmnisearchMerchantName'),
    setFitnessSelectedDate: setter('fitnessSelectedDate'),
    setActiveFilterId: setter('activeFilterId'),
    setActiveQuickFilterLabel: setter('activeQuickFilterLabel'),
    setDeeplinkQuickFilterKey: setter('deeplinkQuickFilterKey'),
    setRecommendationModelOverride: setter('recommendationModelOverride'),
    clearResultFilters: () => reset(['activeResultFilterKeys']),
    toggleResultFilter: (key: string) =>
      setValues((values) => {
        const keys = new Set(values.activeResultFilterKeys);
        if (!keys.delete(key)) keys.add(key);
        return { ...values, activeResultFilterKeys: keys };
      }),
    search: {
      setRawSearchQuery: setter('rawSearchQuery'),
      setSubmittedSearchQuery: setter('submittedSearchQuery'),
      setSearchNeighborhood: setter('searchNeighborhood'),
      setSearchCoordinates: setter('searchCoordinates'),
    },
  };
}

function useFilteredState() {
  const [values, setValues] = useState(emptyValues);
  const [{ search, ...actions }] = useState(() => createActions(setValues));
  const { rawSearchQuery, submittedSearchQuery, searchNeighborhood, searchCoordinates, ...others } = values;
  const linked = values.deeplinkFiltersSuppressed ? null : values.deeplinkFilters;
  const now = useTimestamp({ every: MINUTE_MS });
  const inForce = withoutPastTimes(values.userAppliedFilters ?? linked, now);

  /** Takes filters that the member has set by hand. What changed outlasts the search and the quick filter. */
  function applyMemberFilters(filters: CategoryFilters) {
    const { interpretedFilterSubKeys: subKeys, activeQuickFilter: quickFilter } = values;
    const isUntouched = (key: string) =>
      SEARCHED_RECORD_KEYS.every((section) => isSameValue(inForce?.[section]?.[key], filters[section]?.[key]));
    const untouched = subKeys?.filter(isUntouched) ?? null;
    const hasSearchLeft =
      untouched?.length || filters.categoryOverrides || searchCoordinates || values.selectedOmnisearchMerchantIds;
    // Above a list that nothing of it narrows anymore, its words would be wrong.
    if (subKeys?.length && !hasSearchLeft) actions.reset([...SEARCH_FIELDS, 'recommendationModelOverride']);
    actions.update({
      userAppliedFilters: filters,
      // A time names its own day, so an earlier one must not return when that time is taken off.
      ...(getChosenTime(filters, 'FITNESS') && { fitnessSelectedDate: null }),
      interpretedFilterSubKeys: untouched,
      activeQuickFilter: quickFilter && {
        ...quickFilter,
        baseline: carryChanges(quickFilter.baseline, inForce, filters) as CategoryFilters | null,
      },
    });
  }

  return {
    ...others,
    ...actions,
    applyMemberFilters,
    /** The member's own filters start from a link's, and replace them. */
    effectiveCategoryFilters: inForce,
    searchState: { rawSearchQuery, submittedSearchQuery, searchNeighborhood, searchCoordinates, ...search },
  };
}

export type PlxPlacementFilteredState = ReturnType<typeof useFilteredState>;

const FilteredContext = createContext<PlxPlacementFilteredState | undefined>(undefined);

/** Holds what the member has chosen for the listings inside it: filters, search and quick filter. */
export function PlxPlacementFilteredProvider({ children }: { children: ReactNode }) {
  return <FilteredContext value={useFilteredState()}>{children}</FilteredContext>;
}

export const usePlxPlacementFilteredContextOptional = () => useContext(FilteredContext);

export function usePlxPlacementFilteredContext(): PlxPlacementFilteredState {
  const state = useContext(FilteredContext);
  if (!state) throw new Error('usePlxPlacementFilteredContext must be used within PlxPlacementFilteredProvider');
  return state;
}

export const hasNonDefaultFilters = (state?: PlxPlacementFilteredState | null) =>
  Boolean(
    state &&
      (state.userAppliedFilters ||
        state.searchState.submittedSearchQuery ||
        state.searchState.searchCoordinates ||
        state.selectedOmnisearchMerchantIds ||
        state.activeQuickFilterLabel ||
        state.activeResultFilterKeys.size > 0),
  );

export const SEARCH_FIELDS = [
  'submittedSearchQuery',
  'rawSearchQuery',
  'searchNeighborhood',
  'searchCoordinates',
  'selectedOmnisearchMerchantIds',
  'selectedOmnisearchMerchantName',
  'filtersBeforeSearch',
] as const;

const ALWAYS = ['userAppliedFilters', 'activeQuickFilter', ...SEARCH_FIELDS] as const;

const LIST_FIELDS = [...ALWAYS, 'recommendationModelOverride', 'activeResultFilterKeys'] as const;

/** What "clear filters" resets in each place. */
const CLEARED_FIELDS = {
  list: [...LIST_FIELDS],
  /** For another category, and for a link, which would be narrowed by what was chosen before it. */
  everything: [...LIST_FIELDS, 'interpretedFilterSubKeys', 'activeFilterId', 'fitnessSelectedDate'],
  sheet: [
    ...ALWAYS,
    'interpretedFilterSubKeys',
    'fitnessSelectedDate',
    'activeResultFilterKeys',
    'activeQuickFilterLabel',
    'deeplinkQuickFilterKey',
  ],
  screen: [...ALWAYS, 'interpretedFilterSubKeys', 'activeResultFilterKeys'],
  searchResults: [...ALWAYS, 'interpretedFilterSubKeys', 'fitnessSelectedDate'],
} satisfies Record<string, FilterField[]>;

export type ClearScope = keyof typeof CLEARED_FIELDS;

export function clearFilters(
  state: Pick<PlxPlacementFilteredState, 'reset' | 'setDeeplinkFiltersSuppressed'> | undefined,
  scope: ClearScope,
) {
  state?.reset(CLEARED_FIELDS[scope]);
  if (scope === 'searchResults') state?.setDeeplinkFiltersSuppressed(true);
}

interface SectionFilter {
  /** The offer category that a list's filter navigation has narrowed its placements to. */
  selectedFilterId: string | null;
  setSelectedFilterId: (id: string | null) => void;
}

const FilterContext = createContext<SectionFilter | undefined>(undefined);

/** Goes around one list, whose sections share it. */
export function FilterProvider({ children }: { children: ReactNode }) {
  const [selectedFilterId, setSelectedFilterId] = useState<string | null>(null);
  return <FilterContext value={{ selectedFilterId, setSelectedFilterId }}>{children}</FilterContext>;
}

export function useFilterContext(): SectionFilter {
  const state = useContext(FilterContext);
  if (!state) throw new Error('useFilterContext must be used within FilterProvider');
  return state;
}
