import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ReplaceCardScreen: { cardId: string; isAuthorizedUser?: boolean };
  }
}

export const cardReplacementScreens: RouteEntry[] = [
  {
    name: 'ReplaceCardScreen',
    path: 'wallet/cards/:cardId/replace',
    getComponent: lazyScreen(() => import('./screens/ReplaceCardScreen')),
  },
];
