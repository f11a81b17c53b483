import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    GuestRegistration: undefined;
  }
}

export const guestScreens: RouteEntry[] = [
  {
    name: 'GuestRegistration',
    path: 'my-home/guests',
    getComponent: lazyScreen(() => import('./GuestRegistrationScreen')),
  },
];
