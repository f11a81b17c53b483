import { authService } from '@app/teams/platform/features/auth/auth-service';
import { secureTokenStore } from '@app/teams/platform/features/session/secure-token-store';
import { setAppEnv } from '@core/features/app-config/state';
import { reset } from '@core/features/payment-checkout/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { appConfiguration } from '@core/services/config/app-configuration';
import { onConnectivityChange } from '@platform/connectivity';
import { BASE_API_HOST } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import type { NavigationState } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isCheckoutRoute } from './checkout-routes';

/** The host that the app talks to; the store's environment follows it. */
export function useApiConfiguration() {
  const dispatch = useAppDispatch();
  const [stored] = useZelkString(BASE_API_HOST);
  const apiHost = stored ?? appConfiguration.baseApiUrl;
  useEffect(() => {
    dispatch(setAppEnv(apiHost));
  }, [dispatch, apiHost]);
  return { apiHost };
}

/** True once the tokens have been read from the secure storage, or could not be. */
export function useSecureTokensHydration(): boolean {
  const [isHydrated, setHydrated] = useState(() => secureTokenStore.isHydrated());
  useEffect(() => {
    if (isHydrated) return;
    let isMounted = true;
    const finish = () => {
      if (isMounted) setHydrated(true);
    };
    secureTokenStore.hydrate().then(finish, finish);
    return () => {
      isMounted = false;
    };
  }, [isHydrated]);
  return isHydrated;
}

/** Takes each navigation state and clears the payment form once the last checkout has closed, also one beneath others. */
export function usePaymentFormResetOnNavigation() {
  const dispatch = useAppDispatch();
  const wasOpen = useRef(false);
  return (state: Pick<NavigationState, 'routes'> | undefined) => {
    const isOpen = state?.routes.some(({ name }) => isCheckoutRoute(name)) === true;
    if (wasOpen.current && !isOpen) dispatch(reset());
    wasOpen.current = isOpen;
  };
}

/** A renewal that gave up while the phone was offline may start again when it is back. */
export function useAuthNetworkRecovery(enabled: boolean) {
  const wasLost = useRef(false);
  const recover = useEffectEvent(() => {
    if (enabled && authService.isInRefreshErrorState()) void authService.resetRefreshErrorState();
  });
  useEffect(
    () =>
      onConnectivityChange((isConnected) => {
        if (!isConnected) {
          wasLost.current = true;
          return;
        }
        if (wasLost.current) recover();
        wasLost.current = false;
      }),
    [],
  );
}
