import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { View, type ViewProps } from 'react-native';

/** A full-width row for what is said about Zelk Cash, spread to both ends. */
export function ZelkCashContainer({ style, ...props }: ViewProps) {
  const styles = useThemedStyles(sheet);
  return <View {...props} style={[styles.row, style]} />;
}

const sheet = createThemedStyleSheet({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    gap: 'space:between-md',
    padding: 'space:padding-3xl',
    borderRadius: 'radius:radius-lg',
    backgroundColor: 'theme:element/background/container-high',
  },
});
