import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The store's home. */
    Swag: undefined;
    /** By slug, and with a variant to choose first. */
    SwagProductDetail: { identifier: string; variantId?: string };
    /** One collection. What a featured entry says about it shows until the collection has loaded. */
    SwagCapsule: {
      identifier: string;
      featuredTitle?: string;
      featuredDescription?: string;
      featuredHeroImageUrl?: string;
    };
    SwagCart: undefined;
    /** The store's own page. Only the cart opens it, and waits for its end. */
    SwagCheckoutWebView: { url: string };
    SwagCheckoutConfirmation: { orderId: string };
    SwagCheckoutFailure: { message?: string } | undefined;
    SwagOrderHistory: undefined;
    SwagOrder: { orderId: string };
  }
}

/** Guests can browse and fill a cart. The order history sends them to sign in by itself. */
export const merchStoreScreens: RouteEntry[] = [
  { name: 'Swag', path: ScreenPaths.Swag, getComponent: lazyScreen(() => import('./screens/SwagScreen')) },
  {
    name: 'SwagOrderHistory',
    path: ScreenPaths.SwagOrderHistory,
    getComponent: lazyScreen(() => import('./screens/SwagOrderHistoryScreen')),
  },
  {
    name: 'SwagProductDetail',
    path: ScreenPaths.SwagProductDetail,
    getComponent: lazyScreen(() => import('./screens/SwagProductDetailScreen')),
  },
  {
    name: 'SwagCapsule',
    path: ScreenPaths.SwagCapsule,
    getComponent: lazyScreen(() => import('./screens/SwagCapsuleScreen')),
  },
  // Under "rewards/collection" the last part of a short path is the slug of a product.
  {
    name: 'SwagCart',
    path: 'rewards/cart',
    getComponent: lazyScreen(
      () => import('./screens/SwagCartScreen'),
      () => import('./screens/SwagCheckoutConfirmationScreen'),
    ),
  },
];

export const merchOrderScreens: RouteEntry[] = [
  {
    name: 'SwagCheckoutWebView',
    getComponent: lazyScreen(() => import('./screens/SwagCheckoutWebViewScreen')),
  },
  {
    name: 'SwagCheckoutConfirmation',
    path: 'rewards/collection/orders/:orderId/confirmed',
    getComponent: lazyScreen(() => import('./screens/SwagCheckoutConfirmationScreen')),
  },
  {
    name: 'SwagCheckoutFailure',
    getComponent: lazyScreen(() => import('./screens/SwagCheckoutFailureScreen')),
  },
  {
    name: 'SwagOrder',
    path: 'rewards/collection/orders/:orderId',
    getComponent: lazyScreen(() => import('./screens/SwagOrderScreen')),
  },
];
