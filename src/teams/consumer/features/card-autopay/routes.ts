import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardAutopayScreen: { cardId: string };
  }
}

export const cardAutopayScreens: RouteEntry[] = [
  {
    name: 'CardAutopayScreen',
    path: 'wallet/cards/:cardId/autopay',
    getComponent: lazyScreen(() => import('./screens/CardAutopayScreen')),
  },
];
