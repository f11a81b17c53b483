import type { RouteEntry } from '@core/services/navigation/route-entry';
import { accountScreens, appearanceScreens } from './features/account/routes';
import { closureScreens } from './features/account-closure/routes';
import { personalInformationScreens } from './features/personal-information/routes';
import { privacyScreens } from './features/privacy/routes';
import { securityScreens } from './features/security-settings/routes';
import { feedbackScreens, supportScreens } from './features/support/routes';
import { webSessionScreens } from './features/web-session/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...accountScreens,
  ...personalInformationScreens,
  ...securityScreens,
  ...privacyScreens,
  ...feedbackScreens,
  ...closureScreens,
  ...webSessionScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [...appearanceScreens, ...supportScreens];
