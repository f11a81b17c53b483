import { SEON_SESSION_COOKIE_NAMES } from '@app/teams/platform/features/session/cookie-names';
import { evictNativeCookies } from '@app/teams/platform/features/session/evict-cookies';
import { createAlternateVerification } from './coordinator';

/** Removes what the fraud check's own session left in the phone's cookie stores. */
export const clearNativeSeonCookies = (extraDomains: string[] = []): Promise<void> =>
  evictNativeCookies(SEON_SESSION_COOKIE_NAMES, extraDomains);

/** The one pending fraud-check verification of the app. */
export const seonAltVerification = createAlternateVerification(() => clearNativeSeonCookies());

export const handleSeonAltVerification = seonAltVerification.verify;
