import { useAppState } from '@core/services/utilities/use-app-state';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import type { HostInstance } from 'react-native';
import { observeVisibility, type VisibilityInsets, type VisibilityListener } from './visibility';

/** `useIsFocused` would throw for a card in a sheet that is hosted above the screens. */
function useIsScreenFocused(): boolean {
  const navigation = useContext(NavigationContext);
  function subscribe(onChange: () => void) {
    const stops = [navigation?.addListener('focus', onChange), navigation?.addListener('blur', onChange)];
    return () => {
      for (const stop of stops) stop?.();
    };
  }
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? true);
}

/** Returns a ref for the view to watch. Behind another screen or app, a view counts as 0% visible. */
export function useVisibility(listener: VisibilityListener, insets?: VisibilityInsets) {
  const view = useRef<HostInstance>(null);
  const onChange = useEffectEvent(listener);
  const isFocused = useIsScreenFocused();
  const isInBackground = useAppState().appState === 'background';

  useEffect(() => {
    if (!isFocused || isInBackground || !view.current) return;
    const stop = observeVisibility(view.current, (percent) => onChange(percent), insets);
    return () => {
      stop();
      onChange(0);
    };
  }, [isFocused, isInBackground, insets]);

  return view;
}
