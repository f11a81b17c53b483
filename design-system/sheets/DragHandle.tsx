import { StyleSheet, View } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import { BETWEEN, CONTENT, RADIUS } from '../tokens/sizes';

/** The bar at a sheet's top edge that shows that it can be dragged. */
export function DragHandle({ isAbsolute = false }: { isAbsolute?: boolean }) {
  const { newTheme } = useZelkTheme();
  return (
    <View style={[styles.box, isAbsolute && styles.above]}>
      <View style={[styles.bar, { backgroundColor: newTheme.color['action/foreground/contour/control'] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', height: CONTENT['content-md'], alignItems: 'center' },
  above: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1000 },
  bar: { width: 60, height: 5, marginTop: BETWEEN['between-xs'], borderRadius: RADIUS['radius-xs'], opacity: 0.45 },
});
