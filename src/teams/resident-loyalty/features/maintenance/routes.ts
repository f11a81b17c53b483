import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MaintenanceRequests: undefined;
  }
}

export const maintenanceScreens: RouteEntry[] = [
  {
    name: 'MaintenanceRequests',
    path: 'my-home/maintenance',
    getComponent: lazyScreen(() => import('./MaintenanceRequestScreen')),
  },
];
