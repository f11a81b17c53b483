import type { PlxOffer } from '@core/features/placements/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ZelkCardOfferDetailScreen: { offer?: PlxOffer } | undefined;
  }
}

export const offerScreens: RouteEntry[] = [
  {
    name: 'ZelkCardOfferDetailScreen',
    path: ScreenPaths.ZelkCardOfferDetailScreen,
    getComponent: lazyScreen(() => import('./screens/ZelkCardOfferDetailScreen')),
    options: { presentation: 'transparentModal' },
  },
];
