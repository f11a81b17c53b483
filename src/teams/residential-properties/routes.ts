import type { RouteEntry } from '@core/services/navigation/route-entry';
import { addHomeScreens } from './features/add-home/routes';
import { landlordScreens } from './features/landlord/routes';
import { unitSelectorScreens } from './features/unit-selector/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...addHomeScreens, ...landlordScreens, ...unitSelectorScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
