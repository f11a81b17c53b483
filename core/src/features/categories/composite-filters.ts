import type { DisplayScreenPlacement } from '@core/features/placements/records';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { isRecord } from '@core/services/utilities/is-record';
import { CATEGORY_RECORD_KEYS } from './filter-rules';
import type { CategoryFilters, DynamicFilterDefinition, FilterRecord } from './types';

interface ResolvedCompositeFilters {
  /** In force under whatever the member chooses. */
  presetFilters?: CategoryFilters;
  filterDefinitions: DynamicFilterDefinition[];
}

export interface CompositeFilterConfig extends ResolvedCompositeFilters {
  /** Added to the presets while the member is searching. */
  searchFilters?: unknown;
  /** Read them with `parseQuickFilterPayloads`. */
  quickFilters: unknown[];
}

type Entries = NonNullable<DisplayScreenPlacement['compositeFilters']>;

const valueIn = (entries: Entries, key: string) => entries.find((entry) => entry.key === key)?.value;

const isDefinition = (value: unknown): value is DynamicFilterDefinition =>
  isRecord(value) && typeof value.key === 'string' && typeof value.controlType === 'string';

/** Null when the entries hold neither presets nor filter controls. */
export function resolveCompositeFilters(entries: Entries): ResolvedCompositeFilters | null {
  const presets = valueIn(entries, 'presetFilters');
  const definitions = valueIn(entries, 'filterDefinitions');
  if (!isRecord(presets) && !Array.isArray(definitions)) return null;
  return {
    presetFilters: isRecord(presets) ? presets : undefined,
    filterDefinitions: Array.isArray(definitions) ? definitions.filter(isDefinition) : [],
  };
}

export const stripQuickFilters = (filters: FilterRecord): CategoryFilters =>
  Object.fromEntries(
    Object.entries(filters).map(([field, value]) => {
      if (!isRecord(value) || !('quickFilters' in value)) return [field, value];
      const { quickFilters: _quickFilters, ...rest } = value;
      return [field, rest];
    }),
  );

/** The first composite placement with usable filters decides. */
export function findCompositeFilterConfig(placements: readonly DisplayScreenPlacement[]): CompositeFilterConfig | null {
  for (const { placementType, compositeFilters: entries } of placements) {
    const resolved = placementType === 'COMPOSITE' && entries ? resolveCompositeFilters(entries) : null;
    if (!resolved) continue;
    const { presetFilters } = resolved;
    return {
      ...resolved,
      searchFilters: valueIn(entries ?? [], 'searchFilters'),
      presetFilters: presetFilters && stripQuickFilters(presetFilters),
      quickFilters: CATEGORY_RECORD_KEYS.flatMap((section) => {
        const list = presetFilters?.[section]?.quickFilters;
        return Array.isArray(list) ? list : [];
      }),
    };
  }
  return null;
}

export function useCompositeFilterConfig(screenId?: string) {
  const { data, isLoading } = usePLXScreenPlacements(screenId);
  return { filterConfig: data ? findCompositeFilterConfig(data.placements) : null, isLoading };
}
