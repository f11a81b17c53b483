import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    StorefrontHome: undefined;
    /** The key of the category to start with; else the first. */
    StorefrontCategories: { initialZelkCategory?: string } | undefined;
    /** All products of a section of the storefront's home. */
    StorefrontSectionDrillIn: { sectionId: string };
    StorefrontSearch: { initialSearchQuery?: string } | undefined;
    StorefrontProduct: { zelkProductId: string };
    StorefrontBundles: { bundleId: string };
    StorefrontCart: undefined;
    StorefrontConfirmDeliveryAddress: undefined;
    StorefrontCheckout: undefined;
    StorefrontOrder: { orderId: string };
    StorefrontOrderHistory: undefined;
  }
}

export const storefrontScreens: RouteEntry[] = [
  {
    name: 'StorefrontHome',
    path: ScreenPaths.StorefrontHome,
    getComponent: lazyScreen(() => import('./screens/StorefrontHomeScreen')),
  },
  {
    name: 'StorefrontCategories',
    path: ScreenPaths.StorefrontCategories,
    getComponent: lazyScreen(() => import('./screens/StorefrontCategoriesScreen')),
  },
  {
    name: 'StorefrontSectionDrillIn',
    path: ScreenPaths.StorefrontSectionDrillIn,
    getComponent: lazyScreen(() => import('./screens/StorefrontSectionDrillInScreen')),
  },
  { name: 'StorefrontSearch', getComponent: lazyScreen(() => import('./screens/StorefrontSearchScreen')) },
  {
    name: 'StorefrontProduct',
    path: ScreenPaths.StorefrontProduct,
    // A similar product opens over this one.
    getId: ({ params }) => params?.zelkProductId as string | undefined,
    getComponent: lazyScreen(() => import('./screens/StorefrontProductScreen')),
  },
  {
    name: 'StorefrontBundles',
    path: ScreenPaths.StorefrontBundles,
    getComponent: lazyScreen(() => import('./screens/StorefrontBundlesScreen')),
  },
  {
    name: 'StorefrontCart',
    path: ScreenPaths.StorefrontCart,
    getComponent: lazyScreen(() => import('./screens/StorefrontCartScreen')),
  },
  {
    name: 'StorefrontConfirmDeliveryAddress',
    getComponent: lazyScreen(() => import('./screens/StorefrontConfirmDeliveryAddressScreen')),
  },
  {
    name: 'StorefrontCheckout',
    path: 'rewards/home-delivery/checkout',
    getComponent: lazyScreen(
      () => import('./screens/StorefrontCheckoutScreen'),
      () => import('./screens/StorefrontOrderScreen'),
    ),
  },
  {
    name: 'StorefrontOrder',
    path: 'rewards/home-delivery/orders/:orderId',
    getComponent: lazyScreen(() => import('./screens/StorefrontOrderScreen')),
  },
  {
    name: 'StorefrontOrderHistory',
    path: 'rewards/home-delivery/orders',
    getComponent: lazyScreen(() => import('./screens/StorefrontOrderHistoryScreen')),
  },
];
