import { useAuthEnforcer } from '@core/features/auth/selectors';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions, useIsFocused, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { BackHandler, Platform } from 'react-native';

/** Sends a guest to sign in whenever the screen gains focus. Afterwards the screen opens again. */
export function useSwagAuthGuard() {
  const { navigation } = useZelkNavigation();
  const { isAuthenticated } = useAuthEnforcer();
  const isFocused = useIsFocused();
  const { name, params } = useRoute();

  useEffect(() => {
    if (!isFocused || isAuthenticated) return;
    const prompt = { name: 'LoginPrompt', params: { successParams: { screenName: name, params } } };
    navigation.dispatch(CommonActions.reset({ index: 1, routes: [{ name: 'HomeTabs' }, prompt] }));
  }, [isFocused, isAuthenticated, navigation, name, params]);
}

/** On a screen that stands alone, as after a link, the phone's back button leads home instead of out of the app. */
export function useDeepLinkBackHandler() {
  const { navigation, canGoBack } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const handleBack = useEffectEvent(() => {
    if (!navigation.isFocused() || canGoBack()) return false;
    goBack();
    return true;
  });

  // Listening anew at each focus would put this before a sheet that is open on the screen.
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => handleBack());
    return () => subscription.remove();
  }, []);
}
