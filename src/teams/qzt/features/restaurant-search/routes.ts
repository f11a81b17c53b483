import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RestaurantSearch: undefined;
  }
}

export const restaurantSearchScreens: RouteEntry[] = [
  {
    name: 'RestaurantSearch',
    path: 'restaurants',
    getComponent: lazyScreen(() => import('./screens/RestaurantSearch')),
  },
];
