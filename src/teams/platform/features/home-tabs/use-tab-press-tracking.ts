import { TAB_PROFILER_KEYS, TAB_TRACKING_LABELS } from '@app/shared/tabs/tabs';
import { useNavigationTracking } from '@core/services/performance/PerformanceProvider';
import { useRef } from 'react';
import { markTabPress } from './tab-navigation-marks';

/** Each press gets a token; work that comes a frame later stops when a newer press has begun. */
export function useTabPressTracking() {
  const presses = useRef(0);
  const { isEnabled, startNavigation, completeNavigation } = useNavigationTracking();

  const isPressStillLatest = (token: number) => token === presses.current;

  function beginPress() {
    presses.current += 1;
    return presses.current;
  }

  function markPress(route: string, token: number) {
    const key = TAB_PROFILER_KEYS[route];
    if (key) markTabPress(key);
    if (!isEnabled) return;
    const label = TAB_TRACKING_LABELS[route] ?? route;
    startNavigation(label, 'bottom');
    requestAnimationFrame(() => {
      if (!isPressStillLatest(token)) return;
      requestAnimationFrame(() => {
        if (isPressStillLatest(token)) completeNavigation(label, 'bottom');
      });
    });
  }

  return { beginPress, isPressStillLatest, markPress };
}
