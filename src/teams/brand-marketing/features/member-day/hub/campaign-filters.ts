/*
 * Reads campaign ids, a chip's text and a string signature out of category filters.
 */
import type { CategoryFilters, DynamicFilterDefinition } from '@core/features/categories/types';

const isFilled = (list: unknown): list is unknown[] => Array.isArray(list) && list.length > 0;

/**
 * The first filled list wins, in the order given, and the lists aren't merged: campaignIds [] with
 * dining campaignIds [7, 8] gives ['7', '8'].
 */
export function campaignIdsFromCategoryFiltersState(state?: CategoryFilters | null): string[] {
  const dining = state?.diningFilters;
  const lists: unknown[] = [state?.campaignIds, dining?.campaignIds, dining?.campaignFilters?.campaignIds];
  return lists.find(isFilled)?.map(String) ?? [];
}

/** The chip's text: "Category", "Dining" or "Dining +2". */
export function categoryFilterBarContent(
  filters?: CategoryFilters | null,
  definitions: readonly Pick<DynamicFilterDefinition, 'key' | 'options'>[] = [],
): string {
  const selected = filters?.campaignCategory;
  if (!isFilled(selected)) return 'Category';
  const first = String(selected[0]);
  const options = definitions.find(({ key }) => key === 'campaignCategory')?.options;
  const label = options?.find(({ key }) => String(key) === first)?.displayName ?? first;
  return selected.length > 1 ? `${label} +${selected.length - 1}` : label;
}

/**
 * Null and undefined filters both give 'null'. JSON.stringify throws on cycles and BigInts, and
 * then such filters share one fixed string, so two different ones look the same.
 */
export function safeCategoryFiltersSignature(filters?: CategoryFilters | null): string {
  try {
    return JSON.stringify(filters ?? null);
  } catch {
    return '__category_filters_unserializable__';
  }
}
