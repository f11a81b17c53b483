import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Pharmacy: undefined;
    AutomaticHealthcareSavings: undefined;
    AutomaticHealthcareSavingsSuccess: undefined;
    AutomaticHealthcareSavingsReimbursements: undefined;
    AutomaticHealthcareSavingsOrderMore: { transactionId: string };
    AutomaticHealthcareSavingsOrderMoreConfirm: { transactionId: string; itemIds: string[] };
    AutomaticHealthcareSavingsOrderMoreSuccess: { orderId: string };
  }
}

export const pharmacyScreens: RouteEntry[] = [
  {
    name: 'Pharmacy',
    path: 'pharmacy',
    getComponent: lazyScreen(() => import('./screens/PharmacyScreen')),
  },
  {
    name: 'AutomaticHealthcareSavings',
    path: 'pharmacy/automatic-savings',
    getComponent: lazyScreen(
      () => import('./screens/AutomaticHealthcareSavingsIntroScreen'),
      () => import('./screens/AutomaticHealthcareSavingsSuccessScreen'),
    ),
  },
  {
    name: 'AutomaticHealthcareSavingsSuccess',
    getComponent: lazyScreen(() => import('./screens/AutomaticHealthcareSavingsSuccessScreen')),
  },
  {
    name: 'AutomaticHealthcareSavingsReimbursements',
    path: 'pharmacy/purchases',
    getComponent: lazyScreen(() => import('./screens/AutomaticHealthcareSavingsReimbursementsScreen')),
  },
  {
    name: 'AutomaticHealthcareSavingsOrderMore',
    path: 'pharmacy/purchases/:transactionId/order',
    getComponent: lazyScreen(() => import('./screens/AutomaticHealthcareSavingsOrderMoreScreen')),
  },
  {
    name: 'AutomaticHealthcareSavingsOrderMoreConfirm',
    getComponent: lazyScreen(
      () => import('./screens/AutomaticHealthcareSavingsOrderMoreConfirmScreen'),
      () => import('./screens/AutomaticHealthcareSavingsOrderMoreSuccessScreen'),
    ),
  },
  {
    name: 'AutomaticHealthcareSavingsOrderMoreSuccess',
    path: 'pharmacy/orders/:orderId',
    getComponent: lazyScreen(() => import('./screens/AutomaticHealthcareSavingsOrderMoreSuccessScreen')),
  },
];
