import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardPaymentScreen: { cardId: string };
    CardScheduledPaymentScreen: { cardId: string };
  }
}

export const cardPaymentScreens: RouteEntry[] = [
  {
    name: 'CardPaymentScreen',
    path: 'wallet/cards/:cardId/pay',
    getComponent: lazyScreen(() => import('./screens/CardPaymentScreen')),
  },
  {
    name: 'CardScheduledPaymentScreen',
    path: 'wallet/cards/:cardId/scheduled-payments',
    getComponent: lazyScreen(() => import('./screens/CardScheduledPaymentScreen')),
  },
];
