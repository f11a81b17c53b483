import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    PayRentHomeModal: undefined;
  }
}

export const rentHomeScreens: RouteEntry[] = [
  {
    name: 'PayRentHomeModal',
    path: ScreenPaths.PayRentHomeModal,
    getComponent: lazyScreen(() => import('./screens/PayRentHomeModal')),
    options: { presentation: 'modal' },
  },
];
