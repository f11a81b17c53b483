import { Children, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  innerStyle?: StyleProp<ViewStyle>;
  icon?: ReactNode;
  /** Drawn at 40% opacity. With `style` as well, `style` paints the background instead. */
  backgroundColor?: string;
  children?: ReactNode;
}

/** A translucent pill for pictures and tier gradients. */
export function StatusBadge({ style, innerStyle, icon, backgroundColor, children }: Props) {
  if (!Children.toArray(children).some((child) => child !== '')) return null;
  const isPaintedByStyle = Boolean(style && backgroundColor);
  return (
    <View style={[styles.pill, style]}>
      {!isPaintedByStyle && <View style={[styles.layer, { backgroundColor: backgroundColor ?? '#000000' }]} />}
      <View style={[styles.row, innerStyle]}>
        {icon}
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { alignSelf: 'baseline', flexShrink: 1, borderRadius: 16, overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill, opacity: 0.4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
});
