import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { GiftCardTrackingScreens } from './events';
import type { YourGiftCardsTabStatus } from './texts';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    GiftCardHome: undefined;
    /** `category` is the identifier of the one to show first. */
    GiftCardSearch: { category?: string } | undefined;
    GiftCardBrand: { brandId: string; sendAfterPurchase?: boolean; sourceScreen?: GiftCardTrackingScreens };
    /** Opens on the active cards otherwise. */
    YourGiftCards: { initialTab?: `${YourGiftCardsTabStatus}` } | undefined;
    /** The last two come from the checkout; a link carries neither. */
    OwnedGiftCard: { cardId: string; isFromCheckout?: boolean; redemptionCost?: string };
  }
}

export const giftCardScreens: RouteEntry[] = [
  {
    name: 'GiftCardHome',
    path: ScreenPaths.GiftCardHome,
    getComponent: lazyScreen(() => import('./screens/GiftCardHome')),
  },
  {
    name: 'GiftCardSearch',
    path: ScreenPaths.GiftCardSearch,
    linkParams: { category: linkChecks.word },
    getComponent: lazyScreen(() => import('./screens/GiftCardSearchScreen')),
  },
  {
    name: 'GiftCardBrand',
    path: ScreenPaths.GiftCardBrand,
    getComponent: lazyScreen(
      () => import('./screens/GiftCardBrandScreen'),
      () => import('./screens/OwnedGiftCardScreen'),
    ),
  },
  {
    name: 'YourGiftCards',
    path: ScreenPaths.YourGiftCards,
    getComponent: lazyScreen(() => import('./screens/YourGiftCards')),
  },
  {
    name: 'OwnedGiftCard',
    path: ScreenPaths.OwnedGiftCard,
    getComponent: lazyScreen(() => import('./screens/OwnedGiftCardScreen')),
  },
];
