import { selectIsAppBelowMinimumVersion } from '@core/features/app-config/selectors';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useUserAuth } from '@core/features/auth/use-user-auth';
import { useRemoteFlags } from '@core/features/flags/use-remote-flags';
import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { useAppDispatch } from '@core/features/store/hooks';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { DatoProvider } from '@core/services/content/use-content-query';
import { untilLoaded, whenIdle } from '@core/services/navigation/lazy-screen';
import { PerformanceProvider } from '@core/services/performance/PerformanceProvider';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { themeTypes } from '@kit/theme/options';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { useKitFonts } from '@kit/typography/fonts';
import { APP_THEME } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { PortalBackground, PortalHost } from '@platform/portal';
import { SystemBars } from '@platform/system-bars';
import { lazy, type ReactNode, Suspense, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, useSelector } from 'react-redux';
import { AppNavigator } from './navigation/AppNavigator';
import { followDeviceAppearance } from './start-up/appearance';
import { startBrowserHabits } from './start-up/browser-habits';
import { GestureRoot } from './start-up/GestureRoot';
import { initializers } from './start-up/initializers';
import { RootErrorFallback } from './start-up/RootErrorFallback';
import { RootUpdateGate } from './start-up/RootUpdateGate';
import { useApiConfiguration, useAuthNetworkRecovery, useSecureTokensHydration } from './start-up/root-accessors';
import { takeMark } from './start-up/splash-metrics';
import { useAuthErrorToast } from './start-up/use-auth-error-toast';
import { useHideSplashScreen } from './start-up/use-hide-splash-screen';
import { store } from './store';
import { ComponentGalleryProvider } from './teams/platform/features/developer/ComponentGalleryProvider';
import { ErrorBoundary, type FallbackProps } from './teams/platform/features/error-boundaries/ErrorBoundary';
import { usePushDeepLinks } from './teams/platform/features/push/use-push-deep-links';

followDeviceAppearance();

/** What the first screen does without. */
const AfterStart = lazy(untilLoaded(whenIdle(() => import('./start-up/AfterStart'))));

/** The wallet and the loyalty record, for every screen. A change re-renders only the screens that read it. */
function MemberProviders({ children }: { children: ReactNode }) {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  return (
    <WalletProvider isAuthenticated={isAuthenticated}>
      <LoyaltyProvider isAuthenticated={isAuthenticated}>{children}</LoyaltyProvider>
    </WalletProvider>
  );
}

function ZelkApp() {
  const dispatch = useAppDispatch();
  const [isNavigatorReady, setNavigatorReady] = useState(false);
  const isTooOld = useSelector(selectIsAppBelowMinimumVersion);
  const hasFonts = useKitFonts();
  const { type, newTheme } = useZelkTheme();
  const [appearance] = useZelkString(APP_THEME);
  const areTokensRead = useSecureTokensHydration();
  useApiConfiguration();
  useUserAuth();
  useRemoteFlags();
  useAuthNetworkRecovery(areTokensRead);
  useAuthErrorToast();
  useHideSplashScreen(dispatch, isNavigatorReady);
  usePushDeepLinks(isNavigatorReady);
  useEffect(startBrowserHabits, []);
  useEffect(() => {
    takeMark('providersMounted');
    for (const initialize of initializers) initialize();
  }, []);

  return (
    <>
      <SystemBars
        isDark={type === 'dark'}
        followsPhone={appearance === themeTypes.System}
        background={newTheme.color['element/background/section']}
      />
      <PerformanceProvider>
        <MemberProviders>
          <DatoProvider>
            <PortalHost isCovered={isTooOld}>
              <ComponentGalleryProvider>
                <PortalBackground>
                  {hasFonts ? <AppNavigator onReady={() => setNavigatorReady(true)} /> : <ScreenLoading />}
                </PortalBackground>
                {isNavigatorReady && (
                  <Suspense fallback={null}>
                    <AfterStart />
                  </Suspense>
                )}
              </ComponentGalleryProvider>
            </PortalHost>
          </DatoProvider>
        </MemberProviders>
      </PerformanceProvider>
      {isTooOld && <RootUpdateGate blocking />}
    </>
  );
}

const RootFallback = ({ resetError }: FallbackProps) => (
  <RootErrorFallback dispatch={store.dispatch} resetError={resetError} />
);

/** The root element. */
export function App() {
  takeMark('appRender');
  return (
    <GestureRoot style={styles.app}>
      <SafeAreaProvider>
        <Provider store={store}>
          <ThemeProvider>
            <ErrorBoundary source="root-error-boundary" FallbackComponent={RootFallback}>
              <ZelkApp />
            </ErrorBoundary>
          </ThemeProvider>
        </Provider>
      </SafeAreaProvider>
    </GestureRoot>
  );
}

const styles = StyleSheet.create({ app: { flex: 1 } });
