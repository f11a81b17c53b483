import { useRef } from 'react';
import { markTabPress } from './tab-navigation-marks';
import { TAB_PROFILER_KEYS, TAB_TRACKING_LABELS } from './tabs';

/** What watches the speed of navigation, when something does. */
export interface NavigationTracking {
  isEnabled(): boolean;
  startNavigation(label: string, source: 'bottom'): void;
  completeNavigation(label: string, source: 'bottom'): void;
}

let tracking: NavigationTracking | undefined;

export function handInNavigationTracking(watcher: NavigationTracking | undefined) {
  tracking = watcher;
}

/** Each press gets a token; work that comes a frame later stops when a newer press has begun. */
export function useTabPressTracking() {
  const presses = useRef(0);

  const isPressStillLatest = (token: number) => token === presses.current;

  function beginPress() {
    presses.current += 1;
    return presses.current;
  }

  function markPress(route: string, token: number) {
    const key = TAB_PROFILER_KEYS[route];
    if (key) markTabPress(key);
    const watcher = tracking;
    if (!watcher?.isEnabled()) return;
    const label = TAB_TRACKING_LABELS[route] ?? route;
    watcher.startNavigation(label, 'bottom');
    requestAnimationFrame(() => {
      if (!isPressStillLatest(token)) return;
      requestAnimationFrame(() => {
        if (isPressStillLatest(token)) watcher.completeNavigation(label, 'bottom');
      });
    });
  }

  return { beginPress, isPressStillLatest, markPress };
}
