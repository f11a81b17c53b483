import { View } from 'react-native';
import type { DrawingProps } from './Drawing';

/** The browser draws paths by itself; the first screen needs no drawing library for its icons. */
export function Drawing({ path, size, color, style, testID }: DrawingProps) {
  return (
    <View style={[{ width: size, height: size }, style]} testID={testID} aria-hidden>
      <svg viewBox="0 0 256 256" width="100%" height="100%" fill={color} aria-hidden="true">
        {path && <path d={path} />}
      </svg>
    </View>
  );
}
