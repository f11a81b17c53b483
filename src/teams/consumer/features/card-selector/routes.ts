import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardSelectorScreen: undefined;
  }
}

export const cardSelectorScreens: RouteEntry[] = [
  {
    name: 'CardSelectorScreen',
    path: 'wallet/card/choose',
    getComponent: lazyScreen(() => import('./screens/CardSelectorScreen')),
  },
];
