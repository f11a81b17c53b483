import { NavigationContext } from '@react-navigation/native';
import { use, useSyncExternalStore } from 'react';

/**
 * Whether the screen around is the one that the member sees. A sheet lies above all screens, so one whose screen has
 * been left, or covered by another, must not stay in the way of it. Outside a navigator there is only one screen.
 */
export function useScreenInFront(): boolean {
  const navigation = use(NavigationContext);
  return useSyncExternalStore(
    (redraw) => {
      const stops = [navigation?.addListener('focus', redraw), navigation?.addListener('blur', redraw)];
      return () => {
        for (const stop of stops) stop?.();
      };
    },
    () => navigation?.isFocused() ?? true,
    () => true,
  );
}
