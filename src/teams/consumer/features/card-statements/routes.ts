import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardStatementsScreen: { cardId: string };
    StatementDetailV2: { cardId: string; statementId: string };
  }
}

export const cardStatementScreens: RouteEntry[] = [
  {
    name: 'CardStatementsScreen',
    path: 'wallet/cards/:cardId/statements',
    getComponent: lazyScreen(() => import('./screens/CardStatementsScreenV2')),
  },
  {
    name: 'StatementDetailV2',
    path: 'wallet/cards/:cardId/statements/:statementId',
    getComponent: lazyScreen(() => import('./screens/StatementDetailV2')),
  },
];
