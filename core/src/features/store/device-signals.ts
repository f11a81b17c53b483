import { handleAppStateChange } from '@core/features/app-config/state';
import { onAppStateChange } from '@platform/app-state';
import { onConnectivityChange } from '@platform/connectivity';
import { setupListeners } from '@reduxjs/toolkit/query/react';
import type { AppDispatch } from './create-store';

/** Cached queries ask again when the member comes back and when the connection does. Lasts as long as the app. */
export function followDeviceSignals(dispatch: AppDispatch) {
  setupListeners(dispatch, (_, { onFocus, onFocusLost, onOnline, onOffline }) => {
    const stopAppState = onAppStateChange((state) => {
      dispatch(handleAppStateChange(state));
      if (state === 'active') dispatch(onFocus());
      if (state === 'background') dispatch(onFocusLost());
    });
    const stopConnectivity = onConnectivityChange((isConnected) => {
      dispatch(isConnected ? onOnline() : onOffline());
    });
    return () => {
      stopAppState();
      stopConnectivity();
    };
  });
}
