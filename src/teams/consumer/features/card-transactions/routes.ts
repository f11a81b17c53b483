import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardTransactionsScreen: { cardId: string };
    CardTransactionsV2Screen: { cardId: string };
    CardTransactionDetailV2Screen: { cardId: string; transactionId: string };
  }
}

export const cardTransactionScreens: RouteEntry[] = [
  {
    name: 'CardTransactionsScreen',
    path: 'wallet/cards/:cardId/all-transactions',
    getComponent: lazyScreen(() => import('./screens/CardTransactionsScreen')),
  },
  {
    name: 'CardTransactionsV2Screen',
    path: 'wallet/cards/:cardId/transactions',
    getComponent: lazyScreen(() => import('./screens/CardTransactionsV2Screen')),
  },
  {
    name: 'CardTransactionDetailV2Screen',
    path: 'wallet/cards/:cardId/transactions/:transactionId',
    getComponent: lazyScreen(() => import('./screens/CardTransactionDetailV2Screen')),
  },
];
