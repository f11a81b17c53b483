import { handleAppStateChange } from '@core/features/app-config/state';
import { onAppStateChange } from '@platform/app-state';
import { onConnectivityChange } from '@platform/connectivity';
import { onRetryFailed, retryFailed } from '@platform/connectivity/failed-requests';
import { setupListeners } from '@reduxjs/toolkit/query/react';
import type { AppStore } from './create-store';
import { refreshOldQueries, retryFailedQueries } from './reload-queries';

/** A connection that has just come back may still fail the first request. */
const SETTLING_MS = 1000;

/** A service that stays away isn't asked at every step of a member who moves about. */
const PAUSE_MS = 5000;

/**
 * What was on its way when a phone fell asleep fails just after the member's return. So does what is sent then, if the
 * connection needs a moment to wake up; the phone takes it for there all the while.
 */
const WAKING_MS = 3000;

/** For a member who comes back to a screen or to the app. */
export const retryFailedOnReturn = () => retryFailed(PAUSE_MS);

/** Cached queries ask again when the member comes back and when the connection does. Lasts as long as the app. */
export function followDeviceSignals(store: AppStore) {
  const { dispatch } = store;
  onRetryFailed((sentBefore) => retryFailedQueries(store, sentBefore));
  setupListeners(dispatch, (_, { onFocus, onFocusLost, onOnline, onOffline }) => {
    let isOffline = false;
    function catchUp() {
      retryFailed();
      refreshOldQueries(store);
    }
    let waking: ReturnType<typeof setTimeout> | undefined;
    const stopAppState = onAppStateChange((state) => {
      dispatch(handleAppStateChange(state));
      clearTimeout(waking);
      if (state === 'active') {
        dispatch(onFocus());
        // Without a connection, errors would take the place of what pages show.
        if (!isOffline) refreshOldQueries(store);
        retryFailedOnReturn();
        waking = setTimeout(() => isOffline || retryFailed(), WAKING_MS);
      }
      if (state === 'background') dispatch(onFocusLost());
    });
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stopConnectivity = onConnectivityChange((isConnected) => {
      dispatch(isConnected ? onOnline() : onOffline());
      clearTimeout(timer);
      if (isConnected && isOffline) timer = setTimeout(catchUp, SETTLING_MS);
      isOffline = !isConnected;
    });
    return () => {
      clearTimeout(timer);
      clearTimeout(waking);
      stopAppState();
      stopConnectivity();
    };
  });
}
