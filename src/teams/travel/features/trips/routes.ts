import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { TripTabs } from '@travel/trips/types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Trip: { tripId: string; initialTab?: TripTabs };
    YourTrips: undefined;
  }
}

export const tripsScreens: RouteEntry[] = [
  {
    name: 'Trip',
    path: ScreenPaths.Trip,
    linkParams: { initialTab: linkChecks.word },
    getComponent: lazyScreen(() => import('./screens/TripScreen')),
  },
  {
    name: 'YourTrips',
    path: ScreenPaths.YourTrips,
    getComponent: lazyScreen(() => import('./screens/YourTripsScreen')),
  },
];
