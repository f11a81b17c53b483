import type { RouteEntry } from '@core/services/navigation/route-entry';
import { circleScreens } from './features/circle/routes';
import { experienceCheckoutScreens, experienceScreens } from './features/experiences/routes';
import { gameScreens } from './features/game/routes';
import { memberDayScreens } from './features/member-day/routes';
import { merchOrderScreens, merchStoreScreens } from './features/merch/routes';
import { surveyScreens } from './features/surveys/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...experienceCheckoutScreens,
  ...gameScreens,
  ...merchOrderScreens,
  ...surveyScreens,
  ...circleScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...experienceScreens, ...memberDayScreens, ...merchStoreScreens];
