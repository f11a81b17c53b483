import { offerScreens } from '@app/teams/member-rewards/features/placements/routes';
import type { RouteEntry } from '@core/services/navigation/route-entry';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...offerScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
