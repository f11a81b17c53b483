import { type ReactNode, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { GROWTH_BESIDE_BUTTON, TextGrowthContext } from '../../typography/text-growth';
import { NestedScroll } from '../NestedScroll';

interface RailsProps {
  height: SharedValue<number>;
  heights: readonly number[];
  /** The height that the whole sheet may have. */
  room?: number;
  bottomInset: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** With large text on a small phone the actions scroll instead of crowding out the content, as a page's footer does. */
const MOST_OF_ROOM = 0.5;

/** A sheet's actions. They stay in sight at every resting height, also when the sheet's own foot does not. */
export function Rails({ height, heights, room, bottomInset, style, children }: RailsProps) {
  const { newTheme } = useZelkTheme();
  const lowest = heights[0] ?? 0;
  const tallest = heights.at(-1) ?? 0;
  const maxHeight = room && room * MOST_OF_ROOM;
  const [ownHeight, setOwnHeight] = useState(0);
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
      <NestedScroll isNeeded={maxHeight !== undefined && ownHeight > maxHeight}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          alwaysBounceVertical={false}
          onContentSizeChange={(_, contentHeight) => setOwnHeight(contentHeight)}
          style={[styles.scroller, { maxHeight }]}
        >
          <TextGrowthContext value={GROWTH_BESIDE_BUTTON}>{children}</TextGrowthContext>
        </ScrollView>
      </NestedScroll>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ scroller: { flexGrow: 0 } });
