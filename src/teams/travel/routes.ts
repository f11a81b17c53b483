import type { RouteEntry } from '@core/services/navigation/route-entry';
import { selectScreens, travelAuthScreens, travelNonAuthScreens } from '@travel/routes';

/** The team's screens; one line a feature. The lists in `@travel/routes` say which of them need a signed-in member. */
const screens: RouteEntry[] = [];

export const signedInScreens = selectScreens(travelAuthScreens, screens);

export const openScreens = selectScreens(travelNonAuthScreens, screens);
