import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import ActivityIndicator from '../motion/ActivityIndicator';
import { Box } from '../styles/Box';
import type { PullToRefreshProps } from './PullToRefresh';
import { useRefresh } from './use-refresh';

const PULL_DISTANCE = 80;

/** The browser's `RefreshControl` does nothing, so this follows the touch itself. */
export function PullToRefresh({ onRefresh, children }: PullToRefreshProps) {
  const { isRefreshing, refresh } = useRefresh(onRefresh);
  const [isPulled, setIsPulled] = useState(false);
  const wrapper = useRef<ComponentRef<typeof View>>(null);
  const onRelease = useEffectEvent(refresh);

  useEffect(() => {
    const scroller = (wrapper.current as unknown as HTMLElement).firstElementChild as HTMLElement;
    // Keeps the browser from reloading the whole app on the same gesture.
    scroller.style.overscrollBehaviorY = 'contain';
    let startY: number | undefined;
    const isFarEnough = ({ changedTouches }: TouchEvent) =>
      startY !== undefined && (changedTouches[0]?.clientY ?? 0) - startY >= PULL_DISTANCE;

    const listeners = new AbortController();
    const on = (type: 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel', listener: (event: TouchEvent) => void) =>
      scroller.addEventListener(type, listener, { passive: true, signal: listeners.signal });
    on('touchstart', ({ changedTouches }) => {
      startY = scroller.scrollTop <= 0 ? changedTouches[0]?.clientY : undefined;
    });
    on('touchmove', (event) => setIsPulled(isFarEnough(event)));
    on('touchcancel', () => setIsPulled(false));
    on('touchend', (event) => {
      setIsPulled(false);
      if (isFarEnough(event)) void onRelease();
    });
    return () => listeners.abort();
  }, []);

  return (
    <View ref={wrapper} style={styles.wrapper}>
      {children}
      {/* Over the page, whose rows would otherwise move from under the finger as it goes away. */}
      {(isPulled || isRefreshing) && (
        <Box bg="element/background/surface" radius="radius-max" p="padding-md" style={styles.spinner}>
          <ActivityIndicator accessibilityLabel="Refreshing" />
        </Box>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  wrapper: { flex: 1 },
  spinner: { position: 'absolute', top: 8, alignSelf: 'center', pointerEvents: 'none' },
});
