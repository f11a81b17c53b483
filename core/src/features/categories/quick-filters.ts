import { useAudienceIds } from '@core/features/audiences/requests';
import { useAuth } from '@core/features/auth/selectors';
import { type RecommendationModel, ZelkCategory } from '@core/features/placements/types';
import { isRecord } from '@core/services/utilities/is-record';
import { useEffect, useEffectEvent, useRef } from 'react';
import { CATEGORY_RECORD_KEYS, isSameValue } from './filter-rules';
import { usePlxPlacementFilteredContext } from './filter-state';
import type { CategoryFilters, FilterRecord, QuickFilter } from './types';

const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

function parseQuickFilter(value: unknown): QuickFilter[] {
  if (!isRecord(value)) return [];
  const { key, label, filters, type, eligibleAudienceIds } = value;
  if (typeof key !== 'string' || typeof label !== 'string') return [];
  return [
    {
      key,
      label,
      filters: isRecord(filters) ? filters : {},
      type: type === 'preset' || type === 'brand' ? type : undefined,
      eligibleAudienceIds: Array.isArray(eligibleAudienceIds) ? eligibleAudienceIds : undefined,
      recommendationModel: text(value.recommendationModel) as RecommendationModel | undefined,
      iconName: text(value.iconName),
      image: text(value.image),
      query: text(value.query),
      filterBehavior: text(value.filterBehavior),
      theme: text(value.theme),
      header: text(value.header),
      category: text(value.category),
    },
  ];
}

/** The value is one quick filter, or holds a list of them. Those without a key or a label are dropped. */
export function parseQuickFilterPayloads({ value }: { value?: unknown }): QuickFilter[] {
  const list = isRecord(value) && value.quickFilters;
  return Array.isArray(list) ? list.flatMap(parseQuickFilter) : parseQuickFilter(value);
}

/** Without those that are meant for audiences which the member isn't in. */
export function useOfferedQuickFilters(quickFilters: QuickFilter[]): QuickFilter[] {
  const isTargeted = ({ eligibleAudienceIds }: QuickFilter) => Boolean(eligibleAudienceIds?.length);
  const { isAuthenticated } = useAuth();
  const { audienceIds } = useAudienceIds({ skip: !isAuthenticated || !quickFilters.some(isTargeted) });
  return quickFilters.filter(
    (filter) => !isTargeted(filter) || filter.eligibleAudienceIds?.some((id) => audienceIds.includes(String(id))),
  );
}

const CATEGORY_LEVEL_KEYS = [...CATEGORY_RECORD_KEYS, 'categoryOverrides', 'campaignIds'];

const NESTED_UNDER: Partial<Record<ZelkCategory, string>> = { DINING: 'diningFilters', FITNESS: 'fitnessFilters' };

function nestUnderCategoryIfNeeded({ query, ...rest }: FilterRecord, category?: ZelkCategory): CategoryFilters {
  if (!category) return rest;
  const section = !CATEGORY_LEVEL_KEYS.some((key) => key in rest) && NESTED_UNDER[category];
  const bundle = section ? { [section]: rest } : rest;
  return typeof query === 'string' ? { ...bundle, categoryOverrides: { [category]: { vectorString: query } } } : bundle;
}

const bundleOf = ({ filters, query }: QuickFilter, category?: ZelkCategory) =>
  nestUnderCategoryIfNeeded({ ...filters, query }, category);

/** Changes `target`, but none of the records inside it. */
function deepMergeFilterBundles(target: FilterRecord, source: FilterRecord) {
  for (const [field, value] of Object.entries(source)) {
    const current = target[field];
    if (Array.isArray(current) && Array.isArray(value)) target[field] = [...new Set([...current, ...value])];
    else if (isRecord(current) && isRecord(value)) target[field] = mergeFilters(current, value);
    else if (value !== undefined) target[field] = value;
  }
}

/** Lists are joined and records merged; for anything else the later one wins, unless it is undefined. */
export function mergeFilters(...layers: unknown[]): CategoryFilters {
  const merged = {};
  for (const layer of layers) if (isRecord(layer)) deepMergeFilterBundles(merged, layer);
  return merged;
}

const bundleMatchesFilters = (bundle: FilterRecord, filters: FilterRecord): boolean =>
  Object.entries(bundle).every(([field, wanted]) => {
    const actual = filters[field];
    if (!isRecord(wanted)) return isSameValue(wanted, actual);
    return typeof actual === 'object' && actual !== null && bundleMatchesFilters(wanted, actual as FilterRecord);
  });

/** At most one quick filter is active. It is laid over the filters that were in force, which return when it ends. */
export function useQuickFilters(quickFilters: readonly QuickFilter[], category: ZelkCategory = ZelkCategory.DINING) {
  const { effectiveCategoryFilters: filters, activeQuickFilter, update } = usePlxPlacementFilteredContext();
  const active = quickFilters.find(({ key }) => key === activeQuickFilter?.key);
  const isOwnChange = useRef(false);

  const release = () => update({ activeQuickFilter: null, userAppliedFilters: activeQuickFilter?.baseline ?? null });

  function toggleQuickFilter(key: string) {
    if (key === activeQuickFilter?.key) return release();
    const baseline = activeQuickFilter ? activeQuickFilter.baseline : filters;
    const chosen = quickFilters.find((quickFilter) => quickFilter.key === key);
    const own = chosen && bundleOf(chosen, category);
    // A list that was joined with the baseline's no longer equals the bundle's, which must not release it.
    isOwnChange.current = true;
    update({
      activeQuickFilter: { key, own, baseline },
      userAppliedFilters: mergeFilters(baseline, own),
      // One that searches in words may name another studio than the pressed brand button.
      ...(chosen?.query && { activeFilterId: null }),
    });
  }

  const releaseIfOverridden = useEffectEvent((inForce: CategoryFilters | null) => {
    const wasOwnChange = isOwnChange.current;
    isOwnChange.current = false;
    if (wasOwnChange || !active || (active.filterBehavior ?? 'stack') === 'stack') return;
    if (!bundleMatchesFilters(bundleOf(active, category), inForce ?? {})) release();
  });
  useEffect(() => releaseIfOverridden(filters), [filters]);

  const activeQuickFilterLabel = active?.label ?? null;
  useEffect(() => update({ activeQuickFilterLabel }), [update, activeQuickFilterLabel]);

  return { activeQuickFilter: active, toggleQuickFilter };
}

interface ResolverOptions {
  /** Null without one. Undefined while the listing loads, which activates no filter a second time. */
  filterKey?: string | null;
  quickFilters: readonly { key: string }[];
  resultDrivenFilters: readonly { key: string }[];
  onActivateQuickFilter: (key: string) => void;
  onActivateResultFilter: (key: string) => void;
}

/** Activates the filter that a link names, once, as soon as one of the lists has it. */
export function useQuickFilterResolver(options: ResolverOptions) {
  const { filterKey, quickFilters, resultDrivenFilters, onActivateQuickFilter, onActivateResultFilter } = options;
  const resolvedKey = useRef<string>(undefined);

  useEffect(() => {
    if (filterKey === undefined || resolvedKey.current === filterKey) return;
    resolvedKey.current = undefined;
    if (!filterKey) return;
    const isWanted = ({ key }: { key: string }) => key === filterKey;
    if (quickFilters.some(isWanted)) onActivateQuickFilter(filterKey);
    else if (resultDrivenFilters.some(isWanted)) onActivateResultFilter(filterKey);
    else return;
    resolvedKey.current = filterKey;
  });
}
