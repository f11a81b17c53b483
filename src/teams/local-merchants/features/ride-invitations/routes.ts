import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RideShareCarServiceScreen: undefined;
    RideInvitationScreen: { rideshareOfferCode?: string } | undefined;
  }
}

export const carServiceScreens: RouteEntry[] = [
  {
    name: 'RideShareCarServiceScreen',
    path: ScreenPaths.RideShareCarServiceScreen,
    getComponent: lazyScreen(() => import('./screens/RideShareCarServiceScreen')),
    options: { presentation: 'fullScreenModal' },
  },
];

/** Guests see what they are invited to before they sign in. */
export const rideInvitationScreens: RouteEntry[] = [
  {
    name: 'RideInvitationScreen',
    path: ScreenPaths.RideInvitationScreen,
    getComponent: lazyScreen(() => import('./screens/RideInvitationScreen')),
    options: { presentation: 'fullScreenModal' },
  },
];
