import type { RouteEntry } from '@core/services/navigation/route-entry';
import { benefitsExplorerScreens } from './features/benefits-explorer/routes';
import { categoryScreens } from './features/category/routes';
import { fitnessAuthenticatedScreens } from './features/fitness-booking/routes';
import { fitnessClassScreens } from './features/fitness-classes/routes';
import { gymScreens } from './features/gym/routes';
import { gymSignUpScreens } from './features/gym-sign-up/routes';
import { merchantScreens } from './features/merchant-page/routes';
import { omnisearchScreens } from './features/omnisearch/routes';
import { parkingScreens } from './features/parking/routes';
import { carServiceScreens, rideInvitationScreens } from './features/ride-invitations/routes';
import { spaScreens } from './features/spa/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...omnisearchScreens,
  ...benefitsExplorerScreens,
  ...categoryScreens,
  ...gymScreens,
  ...gymSignUpScreens,
  ...spaScreens,
  ...fitnessAuthenticatedScreens,
  ...fitnessClassScreens,
  ...carServiceScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...merchantScreens, ...parkingScreens, ...rideInvitationScreens];
