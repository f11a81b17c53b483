/*
 * Registers the home-buying screens with their paths and declares the parameters each accepts. The
 * screen modules are named only inside dynamic imports, so this list doesn't load them up front.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { SearchPreferences } from './types';

declare module '@core/services/navigation/route-params' {
  // Merges into the shared map through TypeScript's declaration merging. Each key has to match a
  // `name` in the list below; `undefined` marks a screen that takes no parameters.
  interface RouteParamMap {
    SavedHomes: undefined;
    HomeDetails: { propertyId: string };
    /** Without `initPreferences` the map opens on the member's current search. */
    HomesMap: { initPreferences?: SearchPreferences } | undefined;
    BuyingProfile: undefined;
  }
}

/**
 * A new screen needs an entry here as well as a key in the map above.
 */
export const buyHomeScreens: RouteEntry[] = [
  {
    name: 'SavedHomes',
    path: ScreenPaths.SavedHomes,
    getComponent: lazyScreen(() => import('./screens/SavedHomesScreen')),
  },
  {
    name: 'HomeDetails',
    path: ScreenPaths.HomeDetails,
    getComponent: lazyScreen(() => import('./screens/HomeDetailsScreen')),
  },
  {
    name: 'HomesMap',
    path: ScreenPaths.HomesMap,
    getComponent: lazyScreen(() => import('./screens/HomesMapScreen')),
    // Google's map lets the swipe through.
    options: { fullScreenGestureEnabled: false },
  },
  {
    name: 'BuyingProfile',
    path: ScreenPaths.BuyingProfile,
    getComponent: lazyScreen(() => import('./screens/BuyingProfileScreen')),
    options: { presentation: 'modal' },
  },
];
