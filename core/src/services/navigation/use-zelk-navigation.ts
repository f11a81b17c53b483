import { CommonActions, type NavigationProp, StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { type AnyState, focusedRoute } from './linking-screens';
import { navigationRef } from './navigation-ref';
import type { Navigate, ParamsOf, RouteParamList, RouteParamMap, RouteParams } from './route-params';
import { getCurrentRoutePath } from './screen-paths';

/** What every screen can do with its navigator, whichever kind of navigator that is. */
export type ScreenNavigation = NavigationProp<RouteParamList> & {
  replace: Navigate;
  push: Navigate;
  pop(count?: number): void;
  popToTop(): void;
};

/**
 * A screen that stands alone, as after a sign-in, leads home instead of nowhere: the root has the home tabs follow the
 * last screen. Unlike a reset, this is a step back, which a screen of several steps may take by itself.
 */
export function leaveScreen(navigation: Pick<ScreenNavigation, 'isFocused' | 'canGoBack' | 'goBack'>) {
  if (!navigation.isFocused()) return;
  if (navigation.canGoBack()) navigation.goBack();
  else if (navigationRef.isReady()) navigationRef.dispatch(StackActions.pop());
}

export function useZelkNavigation() {
  const navigation = useNavigation<ScreenNavigation>();
  const open = (name: string, params?: object) => navigation.dispatch(CommonActions.navigate(name, params));
  const openModal = (name: string, params?: object) => open(name, { presentation: 'modal', ...params });
  return {
    navigation,
    navigateTo: open as Navigate,
    navigateToModal: openModal as Navigate,
    /** Opens what follows an awaited answer, unless the member has left this screen meanwhile. */
    moveOnTo: ((name: string, params?: object) => {
      if (navigation.isFocused()) open(name, params);
    }) as Navigate,
    /** Leaves this screen. Once the member has left it by themselves, it does nothing: it would close another one. */
    goBack: () => leaveScreen(navigation),
    canGoBack: () => navigation.canGoBack(),
    popToTop: () => navigation.popToTop(),
  };
}

/** The parameters of the screen around a part or hook. The screen itself takes `ScreenProps`. */
export const useRouteParams = <Name extends keyof RouteParamMap>() => useRoute().params as RouteParamMap[Name];

interface BankAccountToVerify {
  accountId: string;
  verificationStatus?: string;
  onVerificationPassed?: () => void;
}

/** The kinds of method that the member may add, as payment flows name them; the screen offers no others. */
type Scopes = NonNullable<NonNullable<ParamsOf<'AddPaymentScreenV2'>>['scopes']>;

export function useAddPaymentNavigation() {
  const { navigateTo } = useZelkNavigation();
  return {
    navigateToAddPaymentByScopes: (scopes: Scopes) => navigateTo('AddPaymentScreenV2', { scopes }),
    /** An account whose small deposits are under way or there has chosen how it proves itself. */
    navigateToBankAccountVerify: (account: BankAccountToVerify) =>
      navigateTo(account.verificationStatus?.startsWith('PENDING') ? 'VerifyBankAccount' : 'VerifyBankOptions', {
        ...account,
      }),
  };
}

const ON_GO_BACK_DELAY_MS = 500;

/** The same `goBack` for a back button that does something else as well, or may not leave. */
export function useNavigationGoBack({
  onGoBack,
  blockNavigation = false,
}: {
  onGoBack?: () => void;
  blockNavigation?: boolean;
} = {}) {
  const { navigation, goBack } = useZelkNavigation();
  return () => {
    if (!navigation.isFocused()) return;
    if (onGoBack) setTimeout(onGoBack, ON_GO_BACK_DELAY_MS);
    if (!blockNavigation) goBack();
  };
}

function screenPathOf(state: AnyState | undefined) {
  const root = state?.routes[state.index ?? 0];
  if (!root) return undefined;
  if (root.name !== 'HomeTabs') return getCurrentRoutePath(root.name, root.params as RouteParams);
  const tab = focusedRoute(root.state as AnyState | undefined);
  if (tab) return getCurrentRoutePath(tab.name, tab.params as RouteParams);
  return getCurrentRoutePath('CatalogHome', root.params as RouteParams);
}

const currentScreenPath = () => (navigationRef.isReady() ? screenPathOf(navigationRef.getRootState()) : undefined);

/** The path of the screen now shown; it follows the member through the app. */
export function useCurrentScreenPath(): string | undefined {
  const [path, setPath] = useState(currentScreenPath);
  useEffect(() => {
    const follow = () => {
      if (navigationRef.isReady()) setPath(currentScreenPath());
    };
    follow();
    return navigationRef.addListener('state', follow);
  }, []);
  return path;
}
