/*
 * Paints path layers as one native SVG, in array order, so a later layer covers an earlier one.
 * Each path is also its React key, so a drawing must not hold the same path twice.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export interface Layer {
  path: string;
  color?: string;
}

export interface DrawingProps {
  layers: readonly Layer[];
  width: number;
  height?: number;
  /** Within the 256-point box that all drawings share. */
  viewBox?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function Drawing({ layers, width, height = width, viewBox = '0 0 256 256', ...rest }: DrawingProps) {
  return (
    <Svg width={width} height={height} viewBox={viewBox} accessible={false} {...rest}>
      {layers.map(({ path, color }) => (
        <Path key={path} d={path} fill={color} />
      ))}
    </Svg>
  );
}
