import { createSentryBeforeSendHandler } from '@app/teams/platform/features/errors/before-send';
import { appConfiguration } from '@core/services/config/app-configuration';
import { getZelkEnv } from '@core/services/config/environment';
import { getAppVersion } from '@core/services/config/platform-facts';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { getAppState } from '@platform/app-state';
import { onConnectivityChange } from '@platform/connectivity';
import { crashReporting } from '@platform/crash-reporting';

/** Before anything that could fail. */
export function startCrashReports() {
  let networkType: string | undefined;
  onConnectivityChange((isConnected) => {
    networkType = isConnected ? 'online' : 'offline';
  });
  const environment = getZelkEnv();
  crashReporting.start({
    dsn: process.env.EXPO_PUBLIC_CRASH_REPORTING_DSN,
    environment,
    release: `${appConfiguration.slug}@${getAppVersion}`,
    beforeSend: createSentryBeforeSendHandler(navigationRef, {
      isProduction: () => environment === 'prod',
      appState: getAppState,
      networkType: () => networkType,
    }),
  });
}
