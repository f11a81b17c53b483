/*
 * Registers the statement credit screen under its path and adds its `cardId` parameter to the
 * typed route map. The screen's module is imported on demand.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    StatementCreditSheetV2Screen: { cardId: string };
  }
}

export const statementCreditScreens: RouteEntry[] = [
  {
    name: 'StatementCreditSheetV2Screen',
    path: 'wallet/cards/:cardId/statement-credit',
    getComponent: lazyScreen(() => import('./screens/StatementCreditSheetV2Screen')),
  },
];
