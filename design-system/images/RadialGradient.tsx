import { memo, useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { GradientDrawing, type SvgLength } from './GradientDrawing';

export interface GradientStop {
  offset: SvgLength;
  color: ColorToken;
  opacity?: number;
}

export interface RadialGradientProps {
  colorStops: GradientStop[];
  centerX?: SvgLength;
  centerY?: SvgLength;
  radius?: SvgLength;
  /** An ellipse when both radii are given. */
  radiusX?: SvgLength;
  radiusY?: SvgLength;
  gradientId?: string;
  borderRadius?: number;
  opacity?: number;
  style?: StyleProp<ViewStyle>;
}

export const RadialGradient = memo(function RadialGradient({
  colorStops,
  centerX = '50%',
  centerY = '50%',
  radius = '100%',
  radiusX,
  radiusY,
  gradientId = 'radialGrad',
  borderRadius = 20,
  opacity = 1,
  style,
}: RadialGradientProps) {
  const { newTheme } = useZelkTheme();
  // A browser looks an id up in the whole page, so the same id in two drawings would draw one gradient twice.
  const id = `${gradientId}${useId()}`;
  const isEllipse = radiusX !== undefined && radiusY !== undefined;

  return (
    <View style={[StyleSheet.absoluteFill, styles.box, { borderRadius, opacity }, style]}>
      <GradientDrawing
        id={id}
        center={[centerX, centerY]}
        radii={isEllipse ? { rx: radiusX, ry: radiusY } : { r: radius }}
        stops={colorStops.map((stop) => ({
          offset: stop.offset,
          stopColor: newTheme.color[stop.color],
          stopOpacity: stop.opacity ?? 1,
        }))}
      />
    </View>
  );
});

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
