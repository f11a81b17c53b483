import { navigationRef } from '@core/services/navigation/navigation-ref';
import { leaveScreen } from '@core/services/navigation/use-zelk-navigation';
import { useEffect } from 'react';
import { BackHandler, Platform } from 'react-native';

function leadHome(): boolean {
  if (!navigationRef.isReady() || navigationRef.canGoBack()) return false;
  if (navigationRef.getRootState()?.routes[0]?.name === 'HomeTabs') return false;
  leaveScreen(navigationRef);
  return true;
}

/**
 * On a screen that stands alone, as after a link or a sign-in, the phone's back button leads home instead of out of the
 * app. It listens before any screen does: what is open on the screen is asked first.
 */
export function useDeepLinkBackHandler() {
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', leadHome);
    return () => subscription.remove();
  }, []);
}
