import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { windowOverlay as WindowOverlay } from '../window-overlay';

/** Lies above every screen and sheet and lets touches through where it draws nothing. */
export function TopLayer({ children }: { children?: ReactNode }) {
  if (!WindowOverlay) {
    return (
      <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
        {children}
      </View>
    );
  }
  return (
    <WindowOverlay unstable_accessibilityContainerViewIsModal={false}>
      <GestureHandlerRootView pointerEvents="box-none" style={StyleSheet.absoluteFill}>
        {children}
      </GestureHandlerRootView>
    </WindowOverlay>
  );
}
