import type { RouteEntry } from '@core/services/navigation/route-entry';
import { alternateVerificationScreens } from './features/auth/alternate-verification/routes';
import { checkoutScreens } from './features/checkout-session/routes';
import { conciergeScreens } from './features/concierge-host/routes';
import { developerScreens } from './features/developer/routes';
import { homeTabsScreens } from './features/home-tabs/routes';
import { magicLinkScreens } from './features/magic-link/routes';
import { pdfViewerScreens } from './features/pdf-viewer/routes';
import { memberEmailScreens, signInScreens } from './features/sign-in/routes';
import { verificationScreens } from './features/verification/routes';
import { webSignUpScreens } from './features/web-sign-up/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [...pdfViewerScreens, ...memberEmailScreens, ...conciergeScreens];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [
  ...homeTabsScreens,
  ...signInScreens,
  ...webSignUpScreens,
  ...magicLinkScreens,
  ...alternateVerificationScreens,
  ...verificationScreens,
  ...checkoutScreens,
  ...developerScreens,
];

/** The shell's own screens. */
export const platformScreens: readonly RouteEntry[] = [...openScreens, ...signedInScreens];
