import { useAuthEnforcer } from '@core/features/auth/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { CommonActions, useIsFocused, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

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
