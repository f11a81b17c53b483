import { View } from 'react-native';
import type { DrawingProps } from './Drawing';

/** The browser draws paths by itself; the first screen needs no drawing library for its icons. */
export function Drawing({ layers, width, height = width, viewBox = '0 0 256 256', style, ...rest }: DrawingProps) {
  return (
    <View style={[{ width, height }, style]} aria-hidden {...rest}>
      <svg viewBox={viewBox} width="100%" height="100%" aria-hidden="true">
        {layers.map(({ path, color }) => (
          <path key={path} d={path} fill={color} />
        ))}
      </svg>
    </View>
  );
}
