import { createSentryBeforeSendHandler } from '@app/teams/platform/features/errors/before-send';
import { cleanStep } from '@app/teams/platform/features/errors/trace-cleaning';
import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { getStore } from '@core/features/store/current-store';
import { appConfiguration } from '@core/services/config/app-configuration';
import { getZelkEnv } from '@core/services/config/environment';
import { originOf } from '@core/services/config/origins';
import { getAppVersion } from '@core/services/config/platform-facts';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { getAppState } from '@platform/app-state';
import { crashReporting } from '@platform/crash-reporting';
import { getNetworkType } from '@platform/crash-reporting/network-type';

/** A build that names no service reports to the local one. */
const localReports = process.env.EXPO_PUBLIC_PRODUCTION_API_HOST
  ? undefined
  : originOf('api').replace(/^(https?:\/\/)(.+)\/api$/, '$1app@$2/partner/crash-reports/1');

/** Reports say which member it was, by the id and nothing else. */
function nameMember() {
  const store = getStore();
  let known: string | undefined;
  const follow = () => {
    const { zelkMemberId } = idTokenInfoSelector(store.getState());
    if (zelkMemberId === known) return;
    known = zelkMemberId;
    crashReporting.setUser(zelkMemberId);
  };
  store.subscribe(follow);
  follow();
}

/** Before anything that could fail. */
export function startCrashReports() {
  const environment = getZelkEnv();
  crashReporting.start({
    dsn: process.env.EXPO_PUBLIC_CRASH_REPORTING_DSN || localReports,
    environment,
    release: `${appConfiguration.slug}@${getAppVersion}`,
    beforeSend: createSentryBeforeSendHandler(navigationRef, {
      appState: getAppState,
      networkType: getNetworkType,
    }),
    cleanStep,
  });
  nameMember();
}
