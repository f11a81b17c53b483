import type { ReactElement } from 'react';
import { GestureDetector, type PanGesture, useNativeGesture } from 'react-native-gesture-handler';

/** Lets a list scroll under the same finger that drags the sheet. */
export function ScrollGesture({ pan, children }: { pan: PanGesture; children: ReactElement }) {
  const scroll = useNativeGesture({ simultaneousWith: pan });
  return <GestureDetector gesture={scroll}>{children}</GestureDetector>;
}
