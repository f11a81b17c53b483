import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useZelkTheme } from '../../theme/ThemeProvider';

interface RailsProps {
  height: SharedValue<number>;
  heights: readonly number[];
  bottomInset: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A sheet's actions. They stay in sight at every resting height, also when the sheet's own foot does not. */
export function Rails({ height, heights, bottomInset, style, children }: RailsProps) {
  const { newTheme } = useZelkTheme();
  const lowest = heights[0] ?? 0;
  const tallest = heights.at(-1) ?? 0;
  const rise = useAnimatedStyle(() => {
    const hidden = tallest - Math.max(height.get(), lowest);
    return { transform: [{ translateY: -Math.max(0, hidden) }] };
  });
  return (
    <Animated.View
      style={[
        { backgroundColor: newTheme.color['element/background/surface'], paddingBottom: bottomInset },
        style,
        rise,
      ]}
    >
      {children}
    </Animated.View>
  );
}
