import type { ReactElement } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';

/** The browser scrolls by itself; scroll-handoff tells it when. */
export function ScrollGesture({ children }: { pan: PanGesture; children: ReactElement }) {
  return children;
}
