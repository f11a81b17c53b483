import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PropertyReviews: undefined;
  }
}

export const propertyReviewScreens: RouteEntry[] = [
  {
    name: 'PropertyReviews',
    path: 'my-home/reviews',
    getComponent: lazyScreen(() => import('./screens/PropertyReviews')),
  },
];
