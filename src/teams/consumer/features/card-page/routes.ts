import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ManageCardScreen: { cardId: string };
  }
}

export const cardPageScreens: RouteEntry[] = [
  {
    name: 'ManageCardScreen',
    path: 'wallet/cards/:cardId/manage',
    getComponent: lazyScreen(() => import('./screens/ManageCardScreen')),
  },
];
