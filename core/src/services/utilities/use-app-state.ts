import { getAppState, onAppStateChange } from '@platform/app-state';
import { useEffect, useRef, useState } from 'react';

type AppStateName = ReturnType<typeof getAppState>;

const isAway = (state: AppStateName) => state === 'inactive' || state === 'background';

const viewOf = (appState: AppStateName) => ({
  appState,
  isAppFocused: appState === 'active',
  isAppBackgrounded: appState !== 'active',
});

/** Follows whether the member has the app in front. The record stays the same as long as its values do. */
export function useAppState(onForeground?: () => void, onBackground?: () => void, runAtOpening = false) {
  const [view, setView] = useState(() => viewOf(getAppState()));
  const lastSeen = useRef(view.appState);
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
        setView((shown) => (shown.appState === state ? shown : viewOf(state)));
      }),
    [onForeground, onBackground],
  );

  return view;
}
