import { BRAZE_DEEP_LINK } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import {
  CommonActions,
  createNavigationContainerRef,
  getActionFromState,
  type NavigationContainerRefWithCurrent,
} from '@react-navigation/native';
import { focusedRoute, stateFromPath } from './linking-screens';
import type { Navigate, ParamsArg, RouteName, RouteParamList } from './route-params';

type Reference = Pick<NavigationContainerRefWithCurrent<RouteParamList>, 'dispatch'>;

/** The root navigator, for code that runs outside any screen. Until the navigator has mounted nothing moves. */
export const navigationRef = createNavigationContainerRef<RouteParamList>();

/** Opens a screen by name. A home tab may be named like any other screen; the root navigator finds it. */
export function zelkNavigate<Name extends RouteName>(reference: Reference, name: Name, ...[params]: ParamsArg<Name>) {
  reference.dispatch(CommonActions.navigate(name, params));
}

/** Only for a target known at run time, such as the screen to return to after sign-in. Nothing checks its parameters. */
export function navigateUnchecked(name: string, params?: object) {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(name, params));
}

/** Opens a screen from code outside any screen. */
export const navigate: Navigate = navigateUnchecked;

/** Goes back to a screen that is open, with all that was entered there, and opens it otherwise. */
export const returnTo: Navigate = (name, ...[params]) => {
  if (navigationRef.isReady()) navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
};

/** Asks a guest to sign in. Afterwards they are back on the screen that they were on, with what they had typed there. */
export function askToSignIn() {
  const screen = focusedRoute(navigationRef.getRootState());
  const tab = screen?.name === 'HomeTabs' ? focusedRoute(screen.state)?.name : undefined;
  // A home tab keeps what is open in it, so its name is enough.
  const successParams = tab
    ? { screenName: tab }
    : screen && { screenName: screen.name, params: screen.params, key: screen.key };
  navigate('LoginPrompt', { successParams });
}

/** The same for a screen that holds screens of its own; `params.screen` names the inner one. */
export const zelkNavigateToStack = zelkNavigate;
export const navigateToStack = navigate;

/** Opens the screen of a path. A push link that waits for the app is forgotten, since the member is now elsewhere. */
export function linkTo(path: string, linking: { config?: object }) {
  if (!navigationRef.isReady()) return;
  const state = stateFromPath(path.startsWith('/') ? path : `/${path}`, linking.config);
  const action = state && getActionFromState(state, linking.config as never);
  if (!action) return;
  zelkStorage.remove(BRAZE_DEEP_LINK);
  navigationRef.dispatch(action);
}
