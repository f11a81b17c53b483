import { getAppState, onAppStateChange } from '@platform/app-state';
import { useEffect, useRef, useState } from 'react';

type AppStateName = ReturnType<typeof getAppState>;

const isAway = (state: AppStateName) => state === 'inactive' || state === 'background';

/** Follows whether the member has the app in front. */
export function useAppState(onForeground?: () => void, onBackground?: () => void, runAtOpening = false) {
  const [appState, setAppState] = useState(getAppState);
  const lastSeen = useRef(appState);
  const hasRun = useRef(false);

  useEffect(() => {
    if (!runAtOpening || !onForeground || hasRun.current) return;
    hasRun.current = true;
    onForeground();
  }, [runAtOpening, onForeground]);

  useEffect(
    () =>
      onAppStateChange((state) => {
        const previous = lastSeen.current;
        lastSeen.current = state;
        if (isAway(previous) && state === 'active') onForeground?.();
        else if (previous === 'active' && isAway(state)) onBackground?.();
        setAppState(state);
      }),
    [onForeground, onBackground],
  );

  const isAppFocused = appState === 'active';
  return { appState, isAppFocused, isAppBackgrounded: !isAppFocused };
}
