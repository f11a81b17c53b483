import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    CardNumberScreen: { cardId: string };
  }
}

export const cardNumberScreens: RouteEntry[] = [
  // No path: a link must not open it.
  { name: 'CardNumberScreen', getComponent: lazyScreen(() => import('./screens/CardNumberScreen')) },
];
