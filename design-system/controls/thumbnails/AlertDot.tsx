import { StyleSheet, View } from 'react-native';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';

type ColorTokenOrColor = ColorToken | (string & {});

export interface AlertDotProps {
  isEnabled?: boolean;
  color?: ColorTokenOrColor;
  borderColor?: ColorTokenOrColor;
  /** "overlay" pins the dot to a corner of its parent, "inline" lets it take its place in the flow. */
  variant?: 'overlay' | 'inline';
  overlayInset?: number;
}

export function AlertDot({
  isEnabled = true,
  color = 'visual/accent/accent-error',
  borderColor = 'element/background/surface',
  variant = 'overlay',
  overlayInset = 0,
}: AlertDotProps) {
  const { color: colors, dimensions, radius, stroke } = useZelkTheme().newTheme;
  if (!isEnabled) return null;

  const resolve = (value: string) => (colors as Record<string, string>)[value] ?? value;
  const diameter = dimensions['content-3xs'];
  return (
    <View style={variant === 'inline' ? styles.inline : [styles.overlay, { top: overlayInset, right: overlayInset }]}>
      <View
        style={{
          width: diameter,
          height: diameter,
          borderRadius: radius['radius-max'],
          borderWidth: stroke['stroke-sm'],
          borderColor: resolve(borderColor),
          backgroundColor: resolve(color),
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  inline: { flexShrink: 0 },
  overlay: { position: 'absolute' },
});
