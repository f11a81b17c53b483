import { useSyncExternalStore } from 'react';
import type { AnyState } from './linking-screens';
import { navigationRef } from './navigation-ref';
import { registeredRoutes } from './registered-routes';
import { allScreenNames } from './route-names';

/** The name of the screen that the member sees, through tabs and stacks within it. */
export function getActiveRouteName(state: AnyState | undefined): string | undefined {
  const route = state?.routes?.[state.index ?? 0];
  if (!route?.state) return route?.name;
  return getActiveRouteName(route.state as AnyState);
}

/** The same among the names that everybody knows: a page inside a home tab counts as that tab. */
export function getKnownRouteName(state: AnyState | undefined): string | undefined {
  const route = state?.routes?.[state.index ?? 0];
  if (!route) return undefined;
  const isKnown = allScreenNames.has(route.name) || registeredRoutes.has(route.name);
  return getKnownRouteName(route.state as AnyState | undefined) ?? (isKnown ? route.name : undefined);
}

const read = () => (navigationRef.isReady() ? getKnownRouteName(navigationRef.getRootState()) : undefined);

const follow = (redraw: () => void) => navigationRef.addListener('state', redraw);

/** Follows the member through the app; nothing until the root navigator is ready. */
export const useActiveRouteName = () => useSyncExternalStore(follow, read);
