import { useSyncExternalStore } from 'react';
import type { AnyState } from './linking-screens';
import { navigationRef } from './navigation-ref';

/** The name of the screen that the member sees, through tabs and stacks within it. */
export function getActiveRouteName(state: AnyState | undefined): string | undefined {
  const route = state?.routes?.[state.index ?? 0];
  if (!route?.state) return route?.name;
  return getActiveRouteName(route.state as AnyState);
}

const read = () => (navigationRef.isReady() ? getActiveRouteName(navigationRef.getRootState()) : undefined);

const follow = (redraw: () => void) => navigationRef.addListener('state', redraw);

/** Follows the member through the app; nothing until the root navigator is ready. */
export const useActiveRouteName = () => useSyncExternalStore(follow, read);
