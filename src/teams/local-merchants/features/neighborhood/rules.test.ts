import {
  campaignIdsFromCategoryFiltersState,
  categoryFilterBarContent,
} from '@app/teams/brand-marketing/features/member-day/hub/campaign-filters';
import { PlxPlacementFilteredProvider, usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { act, renderHook } from '@testing-library/react';
import {
  diningCategoryFiltersToBookingRouteParams,
  parseDiningDeeplinkFilters,
  toMerchantVisit,
  useDiningDeeplinkSync,
} from '../category/dining-params';
import type { LinkedFilters } from '../category/linked-filters';
import { useLinkedFilters } from '../category/use-category-list';
import { getHeaderOpacity, getLinkedCategory, parseCategoryLink, resolveFocusPoint } from './rules';
import { computeSearchOutsideZones } from './search-outside-zones';
import { useNeighborhoodOverlayController } from './use-neighborhood-overlay-controller';

test.each([
  ['zelkrewards://neighborhood/dining?partySize=1&partySize=2', { categoryId: 'dining', params: { partySize: '2' } }],
  ['/neighborhood/fitness/', { categoryId: 'fitness', params: {} }],
  ['zelkrewards://neighborhood/dining/extra', undefined],
  ['zelkrewards://rewards/dining', undefined],
])('the link %s names %j', (link, expected) => {
  expect(parseCategoryLink(link)).toEqual(expected);
});

test('an offer opens the category of its link, unless it has to be claimed first', () => {
  const offer = { displayConfig: { mobileLink: 'zelkrewards://neighborhood/dining' } };
  expect(getLinkedCategory(offer)?.categoryId).toBe('dining');
  expect(getLinkedCategory({ ...offer, routing: { destination: { actionKeys: ['CLAIM_OFFER'] } } })).toBeUndefined();
});

test.each([
  [
    { latitude: 0, longitude: 5 },
    { latitude: 0, longitude: 5 },
  ],
  [{ latitude: 1 }, { latitude: 40, longitude: -74 }],
  [{ latitude: 91, longitude: 5 }, undefined],
  [{ latitude: Number.NaN, longitude: 5 }, undefined],
])('the map focuses %j at %j', (own, expected) => {
  expect(resolveFocusPoint(own, { latitude: 40, longitude: -74 })).toEqual(expected);
});

test('the header fades over the upper half of its band', () => {
  expect([0, 100, 130, 160, 800].map((position) => getHeaderOpacity(position, 40, 120))).toEqual([0, 0, 0.5, 1, 1]);
});

test.each([
  [0, 1],
  [2, 2],
  [3, 3],
])('a sheet at detent %i collapses under an overlay and returns to %i', (before, after) => {
  const sheet = { current: { snapToIndex: jest.fn() } };
  const { result, rerender } = renderHook(
    (isOpen: boolean) => useNeighborhoodOverlayController(sheet as never, isOpen),
    {
      initialProps: false,
    },
  );
  result.current.handleNeighborhoodSheetChange(before);
  rerender(true);
  result.current.handleNeighborhoodSheetChange(0);
  rerender(false);
  expect(sheet.current.snapToIndex.mock.calls).toEqual([[0], [after]]);
});

describe('dining parameters', () => {
  const visit = { diningPartySize: 2, diningReservationDate: '2024-05-01', diningReservationTime: '19:30' };

  test('a visit survives the way through the filters, and junk gives nothing', () => {
    expect(diningCategoryFiltersToBookingRouteParams(parseDiningDeeplinkFilters(visit))).toEqual(visit);
    expect(parseDiningDeeplinkFilters({ diningPartySize: '0', diningReservationDate: '2024-13-45' })).toBeNull();
    const junk = { availability: { partySize: 0 }, reservationTime: { startDateTime: 'soon' } };
    expect(diningCategoryFiltersToBookingRouteParams({ diningFilters: junk })).toEqual({});
  });

  test('only a new link drops the member’s own filters', () => {
    const plxPlacementFiltered = {
      setDeeplinkFilters: jest.fn(),
      setDeeplinkFiltersSuppressed: jest.fn(),
      reset: jest.fn(),
    };
    const { rerender } = renderHook(
      (routeParams: object) => useDiningDeeplinkSync({ routeParams, plxPlacementFiltered }),
      {
        initialProps: visit as object,
      },
    );
    rerender({ ...visit });
    expect(plxPlacementFiltered.reset).toHaveBeenCalledTimes(1);
    rerender({ ...visit, diningPartySize: 4 });
    expect(plxPlacementFiltered.reset).toHaveBeenCalledTimes(2);
    const dropped = ['userAppliedFilters', 'activeQuickFilter', 'submittedSearchQuery'];
    expect(plxPlacementFiltered.reset).toHaveBeenLastCalledWith(expect.arrayContaining(dropped));
  });
});

test.each([
  ['a day', {}, '2027-03-04'],
  [
    'a time, which names its own day',
    { classTime: { startDateTime: new Date(2027, 2, 6, 18).toISOString() } },
    '2027-03-06',
  ],
])('a studio is told for which day classes were listed: %s', (_chosen, fitnessFilters, classDay) => {
  const fitnessSelectedDate = '2027-03-04' as CalendarDate;
  expect(toMerchantVisit({ effectiveCategoryFilters: { fitnessFilters }, fitnessSelectedDate })).toEqual({ classDay });
});

test('a link to a brand or a quick filter wins over what was chosen before, also by another link', () => {
  const { result, rerender } = renderHook(
    (link: LinkedFilters) => {
      useLinkedFilters('FITNESS.CATEGORY', link);
      return usePlxPlacementFilteredContext();
    },
    { wrapper: PlxPlacementFilteredProvider, initialProps: {} },
  );
  const chosen = { userAppliedFilters: { fitnessFilters: { specialties: ['Yoga'] } } };
  act(() => result.current.update(chosen));
  rerender({ brand: 'barrys' });
  expect(result.current).toMatchObject({ userAppliedFilters: null, activeFilterId: 'barrys' });
  rerender({ brand: 'equinox' });
  expect(result.current).toMatchObject({ activeFilterId: null, deeplinkQuickFilterKey: 'equinox' });
  rerender({ filter: 'pilates' });
  expect(result.current).toMatchObject({ activeFilterId: null, deeplinkQuickFilterKey: 'pilates' });
  act(() => result.current.update(chosen));
  rerender({});
  expect(result.current).toMatchObject({ ...chosen, deeplinkQuickFilterKey: null });
});

test('the campaign filter’s ids and chip text', () => {
  expect(campaignIdsFromCategoryFiltersState({ campaignIds: [], diningFilters: { campaignIds: [7] } })).toEqual(['7']);
  const definitions = [{ key: 'campaignCategory', options: [{ key: 1, displayName: 'Dining' }] }];
  const texts = [[], ['1', 'b', 'c'], ['b']].map((keys) =>
    categoryFilterBarContent({ campaignCategory: keys }, definitions),
  );
  expect(texts).toEqual(['Category', 'Dining +2', 'b']);
});

test('the zones around a search leave out the keyboard and what has no size', () => {
  const layout = { isSearchFocused: true, windowWidth: 400, windowHeight: 800, keyboardBottomInset: 300 };
  expect(computeSearchOutsideZones(layout)).toBeNull();
  expect(computeSearchOutsideZones({ ...layout, inputRect: { x: 10, y: 5, width: 300, height: 45 } })).toEqual({
    top: null,
    left: null,
    right: { top: 0, left: 320, width: 80, height: 60 },
    bottom: { top: 60, left: 0, width: 400, height: 440 },
  });
});

test('a link with a day that doesn’t exist sets no time', () => {
  expect(parseDiningDeeplinkFilters({ diningReservationDate: '2027-02-31' })).toBeNull();
});
