/*
 * Ties three route names to their params and to screens whose modules are imported only when
 * `getComponent` asks for them.
 */
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  // Merges with the interface of this name in that module, so routes declared elsewhere stay.
  interface RouteParamMap {
    PassengerForm: { offerId: string; passengerId: string };
    TravelerProfiles: undefined;
    EditTravelerProfile: { profileId: string };
  }
}

export const travelerScreens: RouteEntry[] = [
  { name: 'PassengerForm', getComponent: lazyScreen(() => import('./screens/PassengerFormScreen')) },
  { name: 'TravelerProfiles', getComponent: lazyScreen(() => import('./screens/TravelerProfilesScreen')) },
  { name: 'EditTravelerProfile', getComponent: lazyScreen(() => import('./screens/EditTravelerProfileScreen')) },
];
