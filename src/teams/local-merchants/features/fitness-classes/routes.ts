import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The classes near the member. */
    FitnessFlow: undefined;
    FitnessBookings: undefined;
    FitnessUpcomingClasses: undefined;
    /** One brand's studios and classes; `isForVellora`: at first only the free ones of the next member day. */
    FitnessPartner: { brand: string; isForVellora?: boolean };
  }
}

export const fitnessClassScreens: RouteEntry[] = [
  {
    name: 'FitnessFlow',
    path: ScreenPaths.FitnessFlow,
    getComponent: lazyScreen(() => import('./screens/ClassBrowserScreen')),
  },
  {
    name: 'FitnessBookings',
    path: ScreenPaths.FitnessBookings,
    getComponent: lazyScreen(() => import('./screens/UpcomingBookingsScreen')),
  },
  {
    name: 'FitnessUpcomingClasses',
    getComponent: lazyScreen(() => import('./screens/UpcomingClassesScreen')),
  },
  {
    name: 'FitnessPartner',
    path: ScreenPaths.FitnessPartner,
    getComponent: lazyScreen(() => import('./screens/PartnerClassesScreen')),
  },
];
