import { useKeyboardHeight } from '@platform/keyboard';
import { TopLayer } from '@platform/top-layer';
import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { BOTTOM_TAB_CONTENT_INSET } from '../surfaces/insets/layout-insets';
import { useZelkSafeInsets } from '../surfaces/insets/safe-insets';
import { LAYOUT } from '../tokens/sizes';
import { liveRegion } from './live-region';
import { followToasts, presentedToasts, type Toast } from './presenter';
import { ToastItem } from './ToastItem';
import { type DrawnToast, type ToastPosition, toastsOnScreen, withLeaving } from './toast-queue';

/** Draws the toasts above everything. The app mounts it once, near its root. */
export function ToastHost() {
  return (
    <TopLayer>
      <Edge position="top-center" />
      <Edge position="bottom-center" />
    </TopLayer>
  );
}

function Edge({ position }: { position: ToastPosition }) {
  const toasts = useSyncExternalStore(followToasts, presentedToasts, presentedToasts);
  const [seen, setSeen] = useState<readonly Toast[]>([]);
  const [drawn, setDrawn] = useState<DrawnToast<Toast>[]>([]);
  const { top, bottom } = useZelkSafeInsets();
  const keyboard = useKeyboardHeight();

  if (seen !== toasts) {
    setSeen(toasts);
    setDrawn(withLeaving(drawn, toastsOnScreen(toasts, position)));
  }
  const remove = (key: string) => setDrawn((current) => current.filter(({ toast }) => toast.key !== key));

  // At the bottom the member's next action, or the tab bar, stays free.
  const foot = keyboard > 0 ? keyboard + 12 : bottom + BOTTOM_TAB_CONTENT_INSET;
  const place = position === 'top-center' ? { top: top + 8 } : { bottom: foot };
  return (
    <View {...liveRegion} pointerEvents="box-none" style={[styles.edge, place]}>
      {drawn.map(({ toast, isLeaving }) => (
        <ToastItem key={toast.key} toast={toast} isLeaving={isLeaving} onGone={remove} />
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
