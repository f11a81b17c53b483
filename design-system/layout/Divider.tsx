import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import type { StrokeToken } from '../tokens/sizes';

export interface DividerProps {
  size?: 'XS' | 'small' | 'large' | (string & {});
  orientation?: 'horizontal' | 'vertical';
  color?: ColorToken;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const strokes: Record<string, StrokeToken> = { XS: 'stroke-xs', small: 'stroke-sm', large: 'stroke-lg' };

export function Divider({
  size = 'small',
  orientation = 'horizontal',
  color = 'element/foreground/contour/divider',
  style,
  testID,
}: DividerProps) {
  const { newTheme } = useZelkTheme();
  const stroke = newTheme.stroke[strokes[size] ?? 'stroke-xs'];
  const extent: ViewStyle =
    orientation === 'horizontal' ? { height: stroke, width: '100%' } : { width: stroke, height: '100%' };
  return (
    <View
      accessibilityRole="none"
      style={[extent, { backgroundColor: newTheme.color[color] }, style]}
      testID={testID}
    />
  );
}
