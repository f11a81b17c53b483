import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    FindBroker: undefined;
    MortgageExpert: undefined;
  }
}

export const homeTeamScreens: RouteEntry[] = [
  { name: 'FindBroker', getComponent: lazyScreen(() => import('./screens/FindBrokerScreen')) },
  { name: 'MortgageExpert', getComponent: lazyScreen(() => import('./screens/MortgageExpertScreen')) },
];
