import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MortgageClaim: undefined;
  }
}

export const mortgageClaimScreens: RouteEntry[] = [
  { name: 'MortgageClaim', getComponent: lazyScreen(() => import('./screens/MortgageClaimScreen')) },
];
