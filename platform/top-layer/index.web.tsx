import { createPortal } from 'react-dom';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { TopLayerProps } from './types';

/** Keeps the layer in reach while a sheet holds the focus; see the attribute in ../focus/above-layers. */
const aboveLayers = { dataSet: { aboveLayers: '' } } as ViewProps;

/** Lies above every screen and sheet and lets touches through where it draws nothing. */
export function TopLayer({ children }: TopLayerProps) {
  return createPortal(
    <View {...aboveLayers} pointerEvents="box-none" style={styles.page}>
      {children}
    </View>,
    document.body,
  );
}

const styles = StyleSheet.create({
  page: { position: 'fixed' as 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 1000 },
});
