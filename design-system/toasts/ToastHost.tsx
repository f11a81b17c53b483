/*
 * Shows the presented toasts in two stacks, one at the top edge and one at the bottom, inside a
 * layer above the app. For each edge a hook turns the presenter's list into the toasts to draw,
 * including those on their way out. A toast stays drawn until its item reports through remove that
 * it is gone.
 */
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
  // Both lists are held here and not in Edge, because the layer is idle only when neither edge has
  // anything left to draw, leaving toasts included.
  const top = useDrawnToasts('top-center');
  const bottom = useDrawnToasts('bottom-center');
  return (
    <TopLayer isIdle={top.drawn.length + bottom.drawn.length === 0}>
      <Edge position="top-center" {...top} />
      <Edge position="bottom-center" {...bottom} />
    </TopLayer>
  );
}

function useDrawnToasts(position: ToastPosition) {
  // The snapshot must stay the same array until the toasts change. A new array on each call would
  // make React draw without end.
  const toasts = useSyncExternalStore(followToasts, presentedToasts, presentedToasts);
  const [seen, setSeen] = useState<readonly Toast[]>([]);
  const [drawn, setDrawn] = useState<DrawnToast<Toast>[]>([]);
  // Setting state while drawing makes React run this component again before its children, so no
  // frame shows the old list. Storing the new list in seen ends the repetition.
  if (seen !== toasts) {
    setSeen(toasts);
    setDrawn(withLeaving(drawn, toastsOnScreen(toasts, position)));
  }
  // Filters the latest list and not the one of this draw, so two toasts that go at the same moment
  // are both removed.
  const remove = (key: string) => setDrawn((current) => current.filter(({ toast }) => toast.key !== key));
  return { drawn, remove };
}

function Edge({ position, drawn, remove }: { position: ToastPosition } & ReturnType<typeof useDrawnToasts>) {
  const { top, bottom } = useZelkSafeInsets();
  const keyboard = useKeyboardHeight();

  // At the bottom the member's next action, or the tab bar, stays free.
  const foot = keyboard > 0 ? keyboard + 12 : bottom + BOTTOM_TAB_CONTENT_INSET;
  const place = position === 'top-center' ? { top: top + 8 } : { bottom: foot };
  // With box-none the stack itself takes no touches, so the page stays usable between and beside
  // the toasts.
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
