import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    YourCredits: undefined;
  }
}

export const creditsScreens: RouteEntry[] = [
  {
    name: 'YourCredits',
    path: 'rewards/credits',
    getComponent: lazyScreen(() => import('./screens/YourCreditsScreen')),
  },
];
