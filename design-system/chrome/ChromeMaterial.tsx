import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import type { Frost, Thickness, Translucence } from '../tokens/materials';
import { ChromeMaterialVibrancy } from './ChromeMaterialVibrancy';
import { getChromeMaterialHarmonyLightModeVisualParams, getMaterialStyles } from './material-params';

export interface ChromeMaterialProps {
  variant?: 'harmony' | 'vibrancy';
  thickness?: Thickness;
  translucence?: Translucence;
  frost?: Frost;
  style?: StyleProp<ViewStyle>;
}

/** A translucent surface behind the content that it is the first child of. */
export function ChromeMaterial({
  variant = 'harmony',
  thickness = 'regular',
  translucence = 'medium',
  frost = 'medium',
  style,
}: ChromeMaterialProps) {
  const { type, newTheme } = useZelkTheme();
  const isDarkMode = type === 'dark';
  const edge = getMaterialStyles(translucence, frost, thickness);
  const surface = newTheme.color['visual/background/material/overlay/solid'];
  const light = getChromeMaterialHarmonyLightModeVisualParams(thickness, surface, surface, frost, translucence);
  const borderRadius = StyleSheet.flatten(style)?.borderRadius;
  const isLit = variant === 'harmony' && !isDarkMode && light.lightColorScreenGroup.includes(thickness);

  return (
    <View style={[StyleSheet.absoluteFill, styles.surface, style]}>
      <ChromeMaterialVibrancy
        thickness={thickness}
        translucence={translucence}
        frost={frost}
        isDarkMode={isDarkMode}
        style={{ borderRadius }}
      />
      {isLit && (
        <View
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor: light.blendTinyColor, opacity: light.alphaOpacityLightScreen },
          ]}
        />
      )}
      <View
        style={[
          StyleSheet.absoluteFill,
          {
            borderRadius,
            borderWidth: edge.borderWidth,
            borderColor: newTheme.color['element/foreground/contour/outline-alternate'],
            opacity: edge.borderOpacity,
          },
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({ surface: { overflow: 'hidden', pointerEvents: 'none' } });
