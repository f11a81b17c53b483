import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BalanceTransferScreen: { cardId: string };
  }
}

export const balanceTransferScreens: RouteEntry[] = [
  {
    name: 'BalanceTransferScreen',
    path: 'wallet/cards/:cardId/balance-transfer',
    getComponent: lazyScreen(() => import('./screens/BalanceTransferScreen')),
  },
];
