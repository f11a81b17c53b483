import { useKeyboardHeight } from '@platform/keyboard';
import { TopLayer } from '@platform/top-layer';
import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { BOTTOM_TAB_CONTENT_INSET } from '../surfaces/insets/layout-insets';
import { useZelkSafeInsets } from '../surfaces/insets/safe-insets';
import { LAYOUT } from '../tokens/sizes';
import { liveRegion } from './live-region';
import { followToasts, presentedToasts, type Toast } from './presenter';
import { ToastItem } from './ToastItem';
import { toastsOnScreen } from './toast-queue';

/** Draws the toasts above everything. The app mounts it once, near its root. */
export function ToastHost() {
  const toasts = useSyncExternalStore(followToasts, presentedToasts, presentedToasts);
  return (
    <TopLayer>
      <Edge toasts={toastsOnScreen(toasts, 'top-center')} isTop />
      <Edge toasts={toastsOnScreen(toasts, 'bottom-center')} isTop={false} />
    </TopLayer>
  );
}

function Edge({ toasts, isTop }: { toasts: readonly Toast[]; isTop: boolean }) {
  const { top, bottom } = useZelkSafeInsets();
  const keyboard = useKeyboardHeight();
  // At the bottom the member's next action, or the tab bar, stays free.
  const foot = keyboard > 0 ? keyboard + 12 : bottom + BOTTOM_TAB_CONTENT_INSET;
  return (
    <View {...liveRegion} pointerEvents="box-none" style={[styles.edge, isTop ? { top: top + 8 } : { bottom: foot }]}>
      {toasts.map((toast) => (
        <ToastItem key={toast.key} toast={toast} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  edge: {
    position: 'absolute',
    left: 12,
    right: 12,
    gap: 8,
    maxWidth: LAYOUT.maxWidth.compact,
    marginHorizontal: 'auto',
  },
});
