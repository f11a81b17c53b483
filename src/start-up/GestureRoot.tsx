import { noteTouch } from '@platform/window-overlay/system-views';
import type { ReactNode } from 'react';
import type { ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** What gestures need above them. */
export const GestureRoot = ({ style, children }: { style: ViewStyle; children: ReactNode }) => (
  <GestureHandlerRootView style={style} onTouchStart={noteTouch}>
    {children}
  </GestureHandlerRootView>
);
