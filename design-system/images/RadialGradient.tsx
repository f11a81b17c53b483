import { memo, useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Defs, RadialGradient as Gradient, Rect, Stop } from 'react-native-svg';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';

type SvgLength = string | number;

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
  const extent = isEllipse ? { rx: radiusX, ry: radiusY } : { r: radius };

  return (
    <View style={[StyleSheet.absoluteFill, styles.box, { borderRadius, opacity }, style]}>
      <Svg width="100%" height="100%">
        <Defs>
          <Gradient id={id} cx={centerX} cy={centerY} {...extent}>
            {colorStops.map((stop, index) => (
              <Stop
                key={index}
                offset={stop.offset}
                stopColor={newTheme.color[stop.color]}
                stopOpacity={stop.opacity ?? 1}
              />
            ))}
          </Gradient>
        </Defs>
        <Rect x="0" y="0" width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
