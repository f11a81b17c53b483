import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AutomaticHealthcareSavingsV2: { transactionId: string };
  }
}

export const reimbursementScreens: RouteEntry[] = [
  {
    name: 'AutomaticHealthcareSavingsV2',
    path: 'wallet/health/reimburse/:transactionId',
    getComponent: lazyScreen(() => import('./screens/AutomaticHealthcareSavingsScreen')),
  },
];
