import { useVisibility } from '@app/shared/offers/use-visibility';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

/** Often enough to follow a car on a map. */
export const RIDE_POLLING_MS = 3000;
const SCHEDULED_POLLING_MS = 10_000;

/** Undefined once nothing can change anymore. */
export function getPollingMs({ isOver, isScheduled }: { isOver: boolean; isScheduled: boolean }): number | undefined {
  if (isOver) return undefined;
  return isScheduled ? SCHEDULED_POLLING_MS : RIDE_POLLING_MS;
}

/** Polls only while the view that gets the returned ref is on screen and the app in front; then at once. */
export function usePolling(poll: () => unknown, everyMs: number | undefined) {
  const [isVisible, setIsVisible] = useState(true);
  const view = useVisibility((percent) => setIsVisible(percent > 0));
  const { isAppFocused } = useAppState();
  const wasPaused = useRef(false);
  const pollNow = useEffectEvent(poll);
  const isActive = isVisible && isAppFocused;

  useEffect(() => {
    if (everyMs === undefined) return undefined;
    if (!isActive) {
      wasPaused.current = true;
      return undefined;
    }
    if (wasPaused.current) pollNow();
    wasPaused.current = false;
    const timer = setInterval(() => pollNow(), everyMs);
    return () => clearInterval(timer);
  }, [isActive, everyMs]);

  return view;
}
