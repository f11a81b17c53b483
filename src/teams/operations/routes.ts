import type { RouteEntry } from '@core/services/navigation/route-entry';
import { accountScreens, appearanceScreens } from './features/account/routes';
import { personalInformationScreens } from './features/personal-information/routes';
import { securityScreens } from './features/security-settings/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...accountScreens, ...personalInformationScreens, ...securityScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...appearanceScreens];
