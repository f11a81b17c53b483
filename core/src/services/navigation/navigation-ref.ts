import { BRAZE_DEEP_LINK } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import {
  CommonActions,
  createNavigationContainerRef,
  getActionFromState,
  type NavigationContainerRefWithCurrent,
  type ParamListBase,
} from '@react-navigation/native';
import { stateFromPath } from './linking-screens';

export type RouteParams = Record<string, unknown>;
type Reference = Pick<NavigationContainerRefWithCurrent<ParamListBase>, 'dispatch'>;

/** The root navigator, for code that runs outside any screen. Until the navigator has mounted nothing moves. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();

/** Opens a screen by name. A home tab may be named like any other screen; the root navigator finds it. */
export function zelkNavigate(reference: Reference, routeName: string, params?: RouteParams) {
  reference.dispatch(CommonActions.navigate(routeName, params));
}

/** Opens a screen that holds screens of its own; `params.screen` names the inner one. */
export function zelkNavigateToStack(reference: Reference, routeName: string, params?: RouteParams) {
  reference.dispatch(CommonActions.navigate(routeName, params));
}

export function navigate(routeName: string, params?: RouteParams) {
  if (navigationRef.isReady()) zelkNavigate(navigationRef, routeName, params);
}

export function navigateToStack(routeName: string, params?: RouteParams) {
  if (navigationRef.isReady()) zelkNavigateToStack(navigationRef, routeName, params);
}

/** Opens the screen of a path. A push link that waits for the app is forgotten, since the member is now elsewhere. */
export function linkTo(path: string, linking: { config?: object }) {
  if (!navigationRef.isReady()) return;
  const state = stateFromPath(path.startsWith('/') ? path : `/${path}`, linking.config);
  const action = state && getActionFromState(state, linking.config as never);
  if (!action) return;
  zelkStorage.remove(BRAZE_DEEP_LINK);
  navigationRef.dispatch(action);
}
