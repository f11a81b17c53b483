import { setUpLogout } from '@app/teams/platform/features/auth/logout';
import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { mockHttpClient } from '@app/teams/platform/features/network/mock-http-client';
import { setupHttpInterceptors } from '@app/teams/platform/features/network/setup-http-interceptors';
import { parseToggles, transformFlags } from '@core/features/flags/rules';
import { setFlags } from '@core/features/flags/state';
import { startBootLocationPrefetch } from '@core/features/location/boot-prefetch';
import { setHomeCoordinates } from '@core/features/location/state';
import type { Coordinates } from '@core/features/location/types';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { followDeviceSignals } from '@core/features/store/device-signals';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { notificationBanners } from '@core/features/ui/notifications';
import { toastMiddleware } from '@core/features/ui/toasts';
import { getHydratedUserState } from '@core/features/user/stored-copies';
import { trackEvent } from '@core/services/analytics/product-analytics';
import { Config } from '@core/services/config/build-config';
import { handleError } from '@core/services/errors/handle-error';
import { showErrorBanner, showInfoBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { appKeys, locationKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

const nothing = () => {};

const extra: ThunkExtra = {
  fetcher: Config.E2E_TEST === 'true' ? mockHttpClient : coreFetcher,
  handleError,
  trackEvent,
  captureEvent: nothing,
  devLog: nothing,
  identifyUser: nothing,
};

export const configureStore = (preloadedState: Partial<RootState> = {}) =>
  createAppStore(extra, preloadedState, {
    middleware: [
      residenceMiddleware,
      notificationBanners({ showErrorBanner, showInfoBanner }),
      toastMiddleware(showToast),
    ],
  });

/** The one store. It opens with what the last run left behind, so that the first frame is the member's own. */
export const store = configureStore({ user: getHydratedUserState() });
setStore(store);
setupHttpInterceptors();
setUpLogout();

followDeviceSignals(store);

zelkStorage.setBoolean(appKeys.MAP_READY, false);

const cachedToggles = parseToggles(zelkStorage.getString(appKeys.UNLEASH_CACHED_TOGGLES));
if (cachedToggles) store.dispatch(setFlags(transformFlags(cachedToggles)));

zelkStorage.setBoolean(appKeys.TAB_REDESIGN_ACTIVE, true);

const home = zelkStorage.getObject<Coordinates>(locationKeys.DEFAULT_HOME_LOCATION);
if (typeof home?.latitude === 'number' && typeof home.longitude === 'number') {
  store.dispatch(setHomeCoordinates({ latitude: home.latitude, longitude: home.longitude }));
}

startBootLocationPrefetch(store);
