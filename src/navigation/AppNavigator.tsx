import { consumeDeferredModalDeepLink, createLinkingConfig } from '@app/teams/platform/features/links/linking-config';
import { retryFailedOnReturn } from '@core/features/store/device-signals';
import { trackScreen } from '@core/services/analytics/product-analytics';
import { getActiveRouteName } from '@core/services/navigation/active-route';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import routeNames from '@core/services/navigation/route-names';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { crashReporting } from '@platform/crash-reporting';
import { CommonActions, DefaultTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { usePaymentFormResetOnNavigation } from '../start-up/root-accessors';
import { trackSplashScreenNavReadyTime } from '../start-up/splash-metrics';
import { openingState } from './opening-state';
import { RootStack } from './RootStack';
import { ScreenFrame } from './ScreenFrame';
import { builtScreens, modalRoutes } from './screens';
import { useDeepLinkBackHandler } from './use-deep-link-back-handler';
import { useRunningLinks } from './use-running-links';

const linking = createLinkingConfig(routeNames, modalRoutes);

interface Props {
  /** The member can go anywhere from now on. */
  onReady(): void;
}

export function AppNavigator({ onReady }: Props) {
  const { type, newTheme } = useZelkTheme();
  const resetPaymentForm = usePaymentFormResetOnNavigation();
  const lastTracked = useRef<string | undefined>(undefined);
  useRunningLinks(linking);
  useDeepLinkBackHandler();
  const [initialState] = useState(() => openingState(linking));

  function start() {
    trackSplashScreenNavReadyTime();
    crashReporting.registerNavigationContainer(navigationRef);
    // A reload may open on a checkout.
    resetPaymentForm(navigationRef.getRootState());
    onReady();
    const modal = consumeDeferredModalDeepLink();
    if (modal && navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(modal.name, modal.params));
  }

  function follow(state: NavigationState | undefined) {
    const name = getActiveRouteName(state);
    if (name && name !== lastTracked.current) {
      lastTracked.current = name;
      void trackScreen(name);
    }
    resetPaymentForm(state);
    retryFailedOnReturn();
  }

  const colors = { ...DefaultTheme.colors, background: newTheme.color['element/background/section'] };
  return (
    <NavigationContainer
      ref={navigationRef}
      linking={linking}
      initialState={initialState}
      theme={{ ...DefaultTheme, dark: type === 'dark', colors }}
      // A short link that opened the app is looked up first, which can take longer than the splash stays.
      fallback={<ScreenLoading />}
      documentTitle={{ formatter: () => 'Zelk' }}
      onReady={start}
      onStateChange={follow}
    >
      <RootStack screens={builtScreens} frame={ScreenFrame} />
    </NavigationContainer>
  );
}
