import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { ChromeOverlay, type ChromeOverlayFrost, type ChromeOverlayVariant } from '../../chrome/ChromeOverlay';
import { useClosingPress } from '../../controls/press/double-press';

interface ScrimProps {
  height: SharedValue<number>;
  /** The sheet's heights between which the scrim comes up. */
  from: number;
  to: number;
  frost?: ChromeOverlayFrost;
  variant?: ChromeOverlayVariant;
  /** In place of the usual veil. */
  color?: string;
  /** The sheet rests, or is heading, above the height where the scrim begins. */
  isUp: boolean;
  onPress: () => void;
}

/** What lies between the screen and a sheet. It follows the sheet's height, so it fades under the finger too. */
export function Scrim({ height, from, to, frost, variant, color, isUp, onPress }: ScrimProps) {
  const press = useClosingPress(isUp, onPress);
  const fade = useAnimatedStyle(() => {
    const way = to > from ? (height.get() - from) / (to - from) : 0;
    return { opacity: Math.max(0, Math.min(1, way)) };
  });
  return (
    <Animated.View pointerEvents={isUp ? 'auto' : 'none'} style={[StyleSheet.absoluteFill, fade]}>
      {color ? (
        <View style={[StyleSheet.absoluteFill, { backgroundColor: color }]} />
      ) : (
        <ChromeOverlay frost={frost} variant={variant} />
      )}
      {/* Escape, the back button and the sheet's own controls close it for everybody else. */}
      <Pressable onPress={press} aria-hidden tabIndex={-1} testID="sheet-scrim" style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}
