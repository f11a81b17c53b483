import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import { HomeTabsWithUpdateGate } from './features/home-tabs/screens/HomeTabs';

const shellScreens: RouteEntry[] = [
  { name: 'HomeTabs', component: HomeTabsWithUpdateGate },
  {
    name: 'LoginPrompt',
    path: ScreenPaths.LoginPrompt,
    getComponent: lazyScreen(() => import('./screens/LoginPrompt')),
  },
];

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...shellScreens];

/** The shell's own screens. */
export const platformScreens: readonly RouteEntry[] = [...openScreens, ...signedInScreens];
