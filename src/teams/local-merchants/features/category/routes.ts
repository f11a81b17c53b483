/*
 * Describes two screens for the navigator and adds their params to the shared `RouteParamMap`, so
 * that typed navigation knows them. Each component sits behind a dynamic import, which keeps its
 * module out of this one. Both screens share the options of a card with a vertical gesture, and
 * the category adds an animation.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry, ScreenOptions } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { LinkedFilters } from './linked-filters';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    NeighborhoodCategory: ({ categoryToken?: string } & LinkedFilters) | undefined;
    /** `query` is searched for at once. */
    PlxSearchResults: { query?: string } | undefined;
  }
}

const closedByPullingDown: ScreenOptions = {
  presentation: 'card',
  gestureEnabled: true,
  gestureDirection: 'vertical',
};

export const categoryScreens: RouteEntry[] = [
  {
    name: 'NeighborhoodCategory',
    path: ScreenPaths.NeighborhoodCategory,
    linkParams: { filter: linkChecks.word, brand: linkChecks.word },
    // Tells pages of this one screen apart by token: 'DINING.CATEGORY' and 'PHARMACY.CATEGORY'
    // have different ids. Without a token the id is undefined.
    getId: ({ params }) => params?.categoryToken as string | undefined,
    getComponent: lazyScreen(() => import('./screens/NeighborhoodCategoryScreen')),
    options: { ...closedByPullingDown, animation: 'slide_from_bottom' },
  },
  {
    name: 'PlxSearchResults',
    path: ScreenPaths.PlxSearchResults,
    getComponent: lazyScreen(() => import('./screens/PlxSearchResultsScreen')),
    options: closedByPullingDown,
  },
];
