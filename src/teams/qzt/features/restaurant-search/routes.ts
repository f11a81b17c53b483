import type { DiningVisit } from '@app/shared/tabs/params';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** Who comes and when, on the device's clock. Without them, the last search stands. */
    RestaurantSearch: DiningVisit | undefined;
  }
}

export const restaurantSearchScreens: RouteEntry[] = [
  {
    name: 'RestaurantSearch',
    path: 'restaurants',
    linkParams: {
      diningPartySize: linkChecks.count,
      diningReservationDate: linkChecks.date,
      diningReservationTime: linkChecks.time,
    },
    getComponent: lazyScreen(() => import('./screens/RestaurantSearch')),
  },
];
