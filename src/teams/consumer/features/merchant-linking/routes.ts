import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AddCardToMerchants: { cardId?: string } | undefined;
  }
}

export const merchantLinkingScreens: RouteEntry[] = [
  {
    name: 'AddCardToMerchants',
    path: ScreenPaths.AddCardToMerchants,
    linkParams: { cardId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/AddCardToMerchants')),
  },
];
