import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    DocumentCenter: undefined;
  }
}

export const documentScreens: RouteEntry[] = [
  {
    name: 'DocumentCenter',
    path: 'my-home/documents',
    getComponent: lazyScreen(() => import('./DocumentCenterScreen')),
  },
];
