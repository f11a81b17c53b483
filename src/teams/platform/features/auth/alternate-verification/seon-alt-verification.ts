import { clearNativeSeonCookies } from '@app/teams/platform/features/session/evict-cookies';
import { createAlternateVerification } from './coordinator';

/** The one pending fraud-check verification of the app. */
export const seonAltVerification = createAlternateVerification(() => clearNativeSeonCookies());

export const handleSeonAltVerification = seonAltVerification.verify;
