import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Search: undefined;
  }
}

export const omnisearchScreens: RouteEntry[] = [
  { name: 'Search', path: 'neighborhood/search', getComponent: lazyScreen(() => import('./screens/SearchScreen')) },
];
