/*
 * Creates the one clock that the app shares and connects it to network time, app state and
 * connectivity. Loading the module starts nothing: the clock attaches its listeners when it is
 * started, by a direct call or by the first registered callback.
 */
import { getApiHosts } from '@core/services/config/hosts';
import { getAppState, onAppStateChange } from '@platform/app-state';
import { onConnectivityChange } from '@platform/connectivity';
import { measureClockError } from '@platform/network-time';
import { NTP_CONFIG } from './time-config';
import { TrustedClock } from './trusted-clock';

/** The app's one trusted clock. `start` is called when the app starts. */
export const timeService = new TrustedClock({
  measureClockError: () =>
    measureClockError({
      servers: NTP_CONFIG.SERVERS,
      serviceUrl: `${getApiHosts().apiHost}/public/time`,
      timeout: NTP_CONFIG.REQUEST_TIMEOUT,
    }),
  onForeground: (listener) => onAppStateChange((state) => state === 'active' && listener()),
  onNetworkConnect(listener) {
    // Taken as connected at first, so that a first report of being online is no reconnection; the
    // clock already synchronises when it starts.
    let wasConnected = true;
    return onConnectivityChange((isConnected) => {
      if (isConnected && !wasConnected) listener();
      wasConnected = isConnected;
    });
  },
  isInForeground: () => getAppState() === 'active',
});
