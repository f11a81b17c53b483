import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';
import type { PortalToLogInTo } from './types';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BillPayPropertySelect: undefined;
    /** Has no path: a link must not choose the site that a password is sent to. */
    BillPayPropertyLogin: PortalToLogInTo;
    AIPaymentCheckoutScreen: undefined;
  }
}

export const portalScreens: RouteEntry[] = [
  {
    name: 'BillPayPropertySelect',
    path: ScreenPaths.BillPayPropertySelect,
    getComponent: lazyScreen(() => import('./screens/BillPayPropertySelectScreen')),
    isHomeForm: true,
  },
  {
    name: 'BillPayPropertyLogin',
    getComponent: lazyScreen(() => import('./screens/BillPayPropertyLoginScreen')),
    isHomeForm: true,
  },
  {
    name: 'AIPaymentCheckoutScreen',
    path: ScreenPaths.AIPaymentCheckoutScreen,
    getComponent: lazyScreen(
      () => import('./screens/AIPaymentCheckoutScreen'),
      () => import('../bill-pay-checkout/screens/AiPaymentSuccessScreen'),
    ),
  },
];
