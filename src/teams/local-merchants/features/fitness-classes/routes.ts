import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The classes near the member; `day`: at first those of that day. */
    FitnessFlow: { day?: string } | undefined;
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
    linkParams: { day: linkChecks.date },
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
