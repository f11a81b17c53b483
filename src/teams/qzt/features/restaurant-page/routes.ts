import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RestaurantDetails: {
      merchantId: string;
      /** The visit that was searched for, on the restaurant's clock. */
      diningPartySize?: string;
      diningReservationDate?: string;
      diningReservationTime?: string;
      /** The member has chosen a table, and the page begins with the free ones. */
      showsTables?: boolean;
    };
  }
}

export const restaurantScreens: RouteEntry[] = [
  {
    name: 'RestaurantDetails',
    path: 'restaurants/:merchantId',
    linkParams: {
      diningPartySize: linkChecks.count,
      diningReservationDate: linkChecks.date,
      diningReservationTime: linkChecks.time,
      showsTables: linkChecks.boolean,
    },
    getComponent: lazyScreen(() => import('./screens/RestaurantDetails')),
  },
];
