import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The fee that was charged: once points and credit are spent, the form would work out another. */
    AiPaymentSuccess: { feeCents: number } | undefined;
  }
}

/** It has no path: it shows the payment form as paid, which a link must not be able to do. */
export const portalReceiptScreens: RouteEntry[] = [
  {
    name: 'AiPaymentSuccess',
    getComponent: lazyScreen(() => import('./screens/AiPaymentSuccessScreen')),
    options: { gestureEnabled: false },
  },
];
