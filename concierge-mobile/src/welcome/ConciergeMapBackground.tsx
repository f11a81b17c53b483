import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';

const FADE_MS = 300;
/** The widths of the city blocks, street by street; a negative one is a park. */
const STREETS = [
  [3, 2, 4, 2, 3],
  [2, 3, 2, -3, 4],
  [3, 2, 4, 2, 3],
  [2, -3, 2, 3, 4],
  [3, 2, 4, 2, 3],
];

/** A street map drawn from theme colors, so that it suits both modes. */
export function ConciergeMapBackground({ show }: { show: boolean }) {
  const page = useZelkTheme().newTheme.color['element/background/section'];
  const duration = useReducedMotion() ? 0 : FADE_MS;
  const fade = useAnimatedStyle(() => ({ opacity: withTiming(show ? 1 : 0, { duration }) }));
  return (
    <Animated.View style={[styles.layer, fade]}>
      <View style={styles.city}>
        {STREETS.map((blocks, street) => (
          <View key={street} style={styles.street}>
            {blocks.map((width, block) => (
              <Box
                key={block}
                flex={Math.abs(width)}
                radius="radius-xs"
                bg={width < 0 ? 'validation/background/success-container' : 'element/background/container'}
              />
            ))}
          </View>
        ))}
      </View>
      <LinearGradient colors={[page, `${page}00`, page]} locations={[0, 0.35, 1]} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, left: 0, right: 0, height: '48%', overflow: 'hidden', pointerEvents: 'none' },
  city: {
    position: 'absolute',
    top: -70,
    bottom: -70,
    left: -60,
    right: -60,
    gap: 10,
    transform: [{ rotate: '-14deg' }],
  },
  street: { flex: 1, flexDirection: 'row', gap: 10 },
});
