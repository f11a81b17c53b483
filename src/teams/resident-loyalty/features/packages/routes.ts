import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MyPackages: undefined;
  }
}

export const packageScreens: RouteEntry[] = [
  { name: 'MyPackages', path: 'my-home/packages', getComponent: lazyScreen(() => import('./MyPackagesScreen')) },
];
