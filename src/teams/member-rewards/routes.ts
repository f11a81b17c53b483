import type { RouteEntry } from '@core/services/navigation/route-entry';
import { offerScreens } from './features/placements/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...offerScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
