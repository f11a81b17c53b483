import type { ZelkCategory } from '@core/features/placements/types';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { act, renderHook } from '@testing-library/react';
import { findCompositeFilterConfig } from './composite-filters';
import {
  clearFilters,
  hasNonDefaultFilters,
  PlxPlacementFilteredProvider,
  usePlxPlacementFilteredContext,
} from './filter-state';
import { parseQuickFilterPayloads, useQuickFilterResolver, useQuickFilters } from './quick-filters';
import type { QuickFilter } from './types';

const QUICK_FILTERS: QuickFilter[] = [
  { key: 'cash', label: 'Cash', filters: { benefits: ['CASH'] } },
  { key: 'coffee', label: 'Coffee', filters: { openNow: true }, query: 'coffee' },
  { key: 'strict', label: 'Strict', filters: { benefits: ['CASH'] }, filterBehavior: 'replace' },
];

function renderFilters(category: ZelkCategory = 'DINING') {
  const { result } = renderHook(
    () => ({ state: usePlxPlacementFilteredContext(), ...useQuickFilters(QUICK_FILTERS, category) }),
    { wrapper: PlxPlacementFilteredProvider },
  );
  return {
    result,
    toggle: (key: string) => act(() => result.current.toggleQuickFilter(key)),
    apply: (diningFilters: object) =>
      act(() => result.current.state.setUserAppliedFilters({ diningFilters: { ...diningFilters } })),
    filters: () => result.current.state.effectiveCategoryFilters,
  };
}

test('a quick filter is laid over the baseline, replaces the previous one, and gives the baseline back', () => {
  const { result, toggle, apply, filters } = renderFilters();
  apply({ benefits: ['PERK'] });
  toggle('cash');
  expect(filters()).toEqual({ diningFilters: { benefits: ['PERK', 'CASH'] } });
  toggle('coffee');
  expect(filters()).toEqual({
    diningFilters: { benefits: ['PERK'], openNow: true },
    categoryOverrides: { DINING: { vectorString: 'coffee' } },
  });
  expect(result.current.state.activeQuickFilterLabel).toBe('Coffee');
  toggle('coffee');
  expect(filters()).toEqual({ diningFilters: { benefits: ['PERK'] } });
  expect(result.current.state.activeQuickFilterLabel).toBeNull();
});

test('a quick filter that searches in words replaces the chosen brand; any other narrows it', () => {
  const { result, toggle } = renderFilters('FITNESS');
  act(() => result.current.state.setActiveFilterId('cyclebar'));
  toggle('cash');
  expect(result.current.state.activeFilterId).toBe('cyclebar');
  toggle('coffee');
  expect(result.current.state.activeFilterId).toBeNull();
});

test('the fields of an experience’s quick filter are not nested', () => {
  const { toggle, filters } = renderFilters('EXPERIENCES');
  toggle('coffee');
  expect(filters()).toEqual({ openNow: true, categoryOverrides: { EXPERIENCES: { vectorString: 'coffee' } } });
});

test.each([
  ['cash', 'cash', {}],
  ['strict', undefined, { benefits: ['PERK'] }],
])('when the sheet removes the field of "%s", the active one is %s', (key, stillActive, diningFilters) => {
  const { result, toggle, apply, filters } = renderFilters();
  apply({ benefits: ['PERK'] });
  toggle(key);
  expect(result.current.activeQuickFilter?.key).toBe(key);
  apply({});
  expect([result.current.activeQuickFilter?.key, filters()]).toEqual([stillActive, { diningFilters }]);
});

test('what the member sets in the sheet outlasts the quick filter and the search', () => {
  const { result, toggle, apply, filters } = renderFilters();
  const [asked, chosen] = ['2090-12-29T19:00:00Z', '2090-12-30T20:00:00Z'].map((startDateTime) => ({ startDateTime }));
  apply({ benefits: ['PERK'], reservationTime: asked, openNow: true });
  act(() => result.current.state.setInterpretedFilterSubKeys(['reservationTime', 'openNow']));
  toggle('cash');
  const diningFilters = { benefits: ['CASH', 'PATIO'], reservationTime: chosen, openNow: true };
  act(() => result.current.state.applyMemberFilters({ diningFilters }));
  expect(result.current.state.interpretedFilterSubKeys).toEqual(['openNow']);
  toggle('cash');
  expect(filters()).toEqual({ diningFilters: { ...diningFilters, benefits: ['PATIO'] } });
});

test('a class time replaces the chosen day for good', () => {
  const { result } = renderFilters('FITNESS');
  const classTime = { startDateTime: '2090-12-29T19:00:00Z' };
  act(() => result.current.state.setFitnessSelectedDate('2090-12-28' as CalendarDate));
  act(() => result.current.state.applyMemberFilters({ fitnessFilters: { classTime } }));
  act(() => result.current.state.applyMemberFilters({ fitnessFilters: {} }));
  expect(result.current.state.fitnessSelectedDate).toBeNull();
});

test('a time that is over is no filter anymore', () => {
  const { apply, filters } = renderFilters();
  apply({
    openNow: true,
    reservationTime: { startDateTime: '2024-05-01T19:00:00Z', endDateTime: '2024-05-02T00:00:00Z' },
  });
  expect(filters()).toEqual({ diningFilters: { openNow: true } });
});

test('a link’s filters and typed text are not the member’s filters; clearing search results sets the link aside', () => {
  const { result, filters } = renderFilters();
  act(() => result.current.state.update({ deeplinkFilters: { campaignIds: [1] }, rawSearchQuery: 'su' }));
  expect(hasNonDefaultFilters(result.current.state)).toBe(false);
  act(() => result.current.state.toggleResultFilter('availability'));
  expect(hasNonDefaultFilters(result.current.state)).toBe(true);
  act(() => clearFilters(result.current.state, 'screen'));
  expect([hasNonDefaultFilters(result.current.state), filters()]).toEqual([false, { campaignIds: [1] }]);
  act(() => clearFilters(result.current.state, 'searchResults'));
  expect(filters()).toBeNull();
});

test('a linked key is activated once it is known, once, and again after another key', () => {
  const onActivateQuickFilter = jest.fn();
  const onActivateResultFilter = jest.fn();
  const props = (filterKey: string | undefined, quick: string[], result: string[]) => ({
    filterKey,
    quickFilters: quick.map((key) => ({ key })),
    resultDrivenFilters: result.map((key) => ({ key })),
    onActivateQuickFilter,
    onActivateResultFilter,
  });
  const { rerender } = renderHook(useQuickFilterResolver, { initialProps: props('a', [], []) });
  for (const key of ['a', undefined, 'a', 'b', 'unknown', 'b']) rerender(props(key, ['a'], ['a', 'b']));
  expect(onActivateQuickFilter.mock.calls).toEqual([['a']]);
  expect(onActivateResultFilter.mock.calls).toEqual([['b'], ['b']]);
});

test('quick filters come from the first usable composite placement, without the malformed ones', () => {
  const quickFilters = [null, { key: 'no-label' }, { key: 'a', label: 'A', filters: [], type: 'other' }];
  const entries = [
    { key: 'presetFilters', value: { diningFilters: { openNow: true, quickFilters }, campaignIds: [1] } },
  ];
  const config = findCompositeFilterConfig([
    { id: 'offers', compositeFilters: [{ key: 'presetFilters', value: {} }] },
    { id: 'unusable', placementType: 'COMPOSITE', compositeFilters: [{ key: 'other', value: 1 }] },
    { id: 'filters', placementType: 'COMPOSITE', compositeFilters: entries },
  ]);
  expect(config?.presetFilters).toEqual({ diningFilters: { openNow: true }, campaignIds: [1] });
  expect(parseQuickFilterPayloads({ value: config })).toEqual([{ key: 'a', label: 'A', filters: {} }]);
});
