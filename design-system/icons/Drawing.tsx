import type { StyleProp, ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export interface DrawingProps {
  path?: string;
  size: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** One path in the icons' 256-point box. */
export function Drawing({ path, size, color, style, testID }: DrawingProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 256 256" style={style} testID={testID} accessible={false}>
      {path && <Path d={path} fill={color} />}
    </Svg>
  );
}
