import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { SEON_SESSION_COOKIE_NAMES } from '@app/teams/platform/features/session/cookie-names';
import { createAlternateVerification } from './coordinator';

/** The one pending fraud-check verification of the app. */
export const seonAltVerification = createAlternateVerification(async () => {
  for (const name of SEON_SESSION_COOKIE_NAMES) authCookieManager.forget(name);
});
