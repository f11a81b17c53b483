import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    Parking: undefined;
  }
}

export const parkingScreens: RouteEntry[] = [
  { name: 'Parking', path: ScreenPaths.Parking, getComponent: lazyScreen(() => import('./screens/ParkingScreen')) },
];
