import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ShopWithPointsHome: undefined;
    FISMerchants: undefined;
    AmazonShopping: undefined;
  }
}

export const shopWithPointsScreens: RouteEntry[] = [
  {
    name: 'ShopWithPointsHome',
    path: ScreenPaths.ShopWithPointsHome,
    getComponent: lazyScreen(() => import('./screens/ShopWithPointsHomeScreen')),
  },
];

export const shoppingScreens: RouteEntry[] = [
  {
    name: 'FISMerchants',
    path: ScreenPaths.FISMerchants,
    getComponent: lazyScreen(() => import('./screens/FISMerchantsScreen')),
  },
  {
    name: 'AmazonShopping',
    path: ScreenPaths.AmazonShopping,
    getComponent: lazyScreen(() => import('./screens/AmazonShoppingScreen')),
  },
];
