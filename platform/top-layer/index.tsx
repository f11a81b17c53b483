import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { windowOverlay as WindowOverlay } from '../window-overlay';
import type { TopLayerProps } from './types';

/** Lies above every screen and sheet and lets touches through where it draws nothing. */
export function TopLayer({ isIdle = false, isModal = false, children }: TopLayerProps) {
  if (!WindowOverlay) {
    return (
      <View pointerEvents="box-none" style={styles.layer}>
        {children}
      </View>
    );
  }
  // Of an iPhone's overlays the newest lies on top, and sheets have theirs too.
  if (isIdle) return null;
  return (
    <WindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>
      <GestureHandlerRootView pointerEvents="box-none" style={StyleSheet.absoluteFill}>
        {children}
      </GestureHandlerRootView>
    </WindowOverlay>
  );
}

// The portal's host draws the sheets beside this layer, and after it.
const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 1000 } });
