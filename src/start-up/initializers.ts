import { authService } from '@app/teams/platform/features/auth/auth-service';
import { scrubText } from '@app/teams/platform/features/errors/email-scrubbing';
import { authCookieManager } from '@app/teams/platform/features/session/auth-cookie-manager';
import { secureTokenStore } from '@app/teams/platform/features/session/secure-token-store';
import { FS_UNSUPPORTED_DEVICES } from '@core/services/config/app-constants';
import { isAndroid } from '@core/services/config/platform-facts';
import { crashReporting } from '@platform/crash-reporting';
import { getDeviceFacts } from '@platform/device';
import { configureLocation } from '@platform/location/settings';
import { sessionReplay } from '@platform/session-replay';
import { initializeTravelHost } from '@travel/service-host';
import { UIManager } from 'react-native';

function reportAuthFailure(error: unknown) {
  const message = error instanceof Error ? error.message : String(error);
  // Log lines are sent as they are, unlike reports.
  crashReporting.log('warn', 'Auth initialization failed', { error: scrubText(message) });
}

export function initializeAuth() {
  secureTokenStore
    .hydrate()
    .then(() => authService.getTokens())
    .catch(reportAuthFailure);
  // The app has started for a guest. Signed-in screens follow the tokens, whenever these come.
  secureTokenStore.onLateSession = () => {
    authCookieManager.markDirty();
    authService.getTokens().catch(reportAuthFailure);
  };
}

/** Some models are too slow to be recorded while the member uses them. */
export function initializeFullStory() {
  if (FS_UNSUPPORTED_DEVICES.includes(getDeviceFacts().model)) sessionReplay.shutdown();
  else sessionReplay.restart();
}

/** Says how the position may be had; whoever needs it asks the member then. */
export function initializeGeolocation() {
  configureLocation({ skipPermissionRequests: false, authorizationLevel: 'whenInUse' });
}

export function initializeLayoutAnimation() {
  if (isAndroid) UIManager.setLayoutAnimationEnabledExperimental?.(true);
}

/** Independent of one another and of the first frame. */
export const initializers = [
  initializeAuth,
  initializeFullStory,
  initializeGeolocation,
  initializeLayoutAnimation,
  initializeTravelHost,
];
