import { CommonActions } from '@react-navigation/native';
import { navigationRef } from './navigation-ref';

interface Screen {
  name: string;
  params?: object;
}

/**
 * Closes the root's open screens that `isLeft` picks, and opens `next` on the others, or on the tabs. A receipt replaces its
 * checkout and the form before it this way. The stack keeps its key: with a new one, the browser's Back would lead to the
 * closed screens.
 */
export function replaceScreens(isLeft: (name: string, place: number) => boolean, next?: Screen) {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  if (!state) return;
  const kept: Screen[] = state.routes.filter(({ name }, place) => !isLeft(name, place));
  if (kept.length === state.routes.length && !next) return;
  const routes = [...(kept.length > 0 ? kept : [{ name: 'HomeTabs' }]), ...(next ? [next] : [])];
  const reset = CommonActions.reset({ ...state, routes, index: routes.length - 1 } as typeof state);
  navigationRef.dispatch({ ...reset, target: state.key });
}
