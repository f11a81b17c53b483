import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AiPaymentSuccess: undefined;
  }
}

export const portalReceiptScreens: RouteEntry[] = [
  {
    name: 'AiPaymentSuccess',
    getComponent: lazyScreen(() => import('./screens/AiPaymentSuccessScreen')),
    options: { gestureEnabled: false },
  },
];
