import { logoutUser } from '@core/features/auth/actions';
import type { AppDispatch } from '@core/features/store/create-store';
import { API_HOST_CONFIG } from '@core/services/config/hosts';
import { restartApp } from '@platform/app-restart';
import { appKeys, BASE_API_HOST } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { within } from '@platform/time-limit';
import { whenServerLogoutSettles } from '../auth/logout';
import { saveToSharedStorage } from '../session/shared-storage';

export const ENVIRONMENTS = [
  { name: 'Production', apiHost: API_HOST_CONFIG.PRODUCTION },
  { name: 'Staging', apiHost: API_HOST_CONFIG.STAGING },
  { name: 'Development', apiHost: API_HOST_CONFIG.DEV },
] as const;

/** Signs out first: one environment's tokens must not reach another, nor its flags lead the next start. */
async function startAnew(dispatch: AppDispatch, change: () => void) {
  await dispatch(logoutUser());
  await within(3000, whenServerLogoutSettles(), 'The logout got no response').catch(() => {});
  change();
  zelkStorage.remove(appKeys.UNLEASH_CACHED_TOGGLES);
  restartApp();
}

export const switchApiHost = (dispatch: AppDispatch, apiHost: string) =>
  startAnew(dispatch, () => {
    zelkStorage.setString(BASE_API_HOST, apiHost);
    zelkStorage.setString(appKeys.API_HOST_KEY, apiHost);
    saveToSharedStorage('apiHost', apiHost);
  });

/** Nothing lets the flags follow the API's environment again. */
export const switchFlagEnvironment = (dispatch: AppDispatch, environment: string | undefined) =>
  startAnew(dispatch, () => {
    if (environment) zelkStorage.setString(appKeys.UNLEASH_ENV_OVERRIDE, environment);
    else zelkStorage.remove(appKeys.UNLEASH_ENV_OVERRIDE);
  });
