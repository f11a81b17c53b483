import { buyHomeScreens } from '@app/teams/payments/features/buy-a-home/routes';
import { homeTeamScreens } from '@app/teams/payments/features/home-team/routes';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { addHomeScreens } from './features/add-home/routes';
import { landlordScreens } from './features/landlord/routes';
import { unitSelectorScreens } from './features/unit-selector/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...buyHomeScreens,
  ...homeTeamScreens,
  ...addHomeScreens,
  ...landlordScreens,
  ...unitSelectorScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
