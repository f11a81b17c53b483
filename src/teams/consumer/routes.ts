import type { RouteEntry } from '@core/services/navigation/route-entry';
import { sharedScreens } from './features/card-entry/routes';
import { gettingStartedScreens } from './features/getting-started/routes';
import { studentLoansScreens } from './features/student-loans/routes';
import { walletScreens } from './features/wallet/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...walletScreens,
  ...sharedScreens,
  ...gettingStartedScreens,
  ...studentLoansScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
