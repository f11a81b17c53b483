/*
 * Stacks the mark's courses over each other in one square and loops a drop on each, started 130 ms
 * apart, so that the mark builds upward from its lowest course. The box is held within the window,
 * and with reduced motion the whole mark stands still.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { type CSSAnimationKeyframes, useReducedMotion } from 'react-native-reanimated';
import { useZelkTheme } from '../theme/ThemeProvider';
import { markCourses } from './brand-paths';
import { Drawing } from './Drawing';

/**
 * In milliseconds: the drop takes the first 308 (22%), and the fade begins at 1092 (78%).
 */
const LOOP = 1400;

/** Each course drops into its place, rests, and makes way for the next round. */
const drop: CSSAnimationKeyframes = {
  '0%': { opacity: 0, transform: [{ translateY: '-18%' }] },
  '22%': { opacity: 1, transform: [{ translateY: '0%' }] },
  '78%': { opacity: 1, transform: [{ translateY: '0%' }] },
  '100%': { opacity: 0, transform: [{ translateY: '0%' }] },
};

/**
 * The paths are listed from top to bottom. `reverse` works in place, so a copy is turned and the
 * shared list keeps its order.
 */
const coursesFromBelow = [...markCourses].reverse();

/** The program's mark, laid brick by brick for as long as something loads. */
export function BrickLoading({ width = 36, height = 36 }: { width?: number; height?: number }) {
  const window = useWindowDimensions();
  const { type, contentPrimary, contentAccent } = useZelkTheme();
  const isStill = useReducedMotion();
  const box = { width: Math.min(width, window.width), height: Math.min(height, window.height) };
  // A 500 by 36 loader in a 390-wide window gets a 390 by 36 box with a 36-point mark centered in
  // it.
  const side = Math.min(box.width, box.height);
  const color = type === 'dark' ? contentPrimary : contentAccent;

  // The `backwards` fill holds a delayed course at its unseen 0% frame; without it the upper two
  // would show before their first drop.
  return (
    <View style={[styles.box, box]} role="progressbar" aria-label="Loading">
      <View style={{ width: side, height: side }}>
        {coursesFromBelow.map((path, course) => (
          <Animated.View
            key={path}
            style={[
              StyleSheet.absoluteFill,
              !isStill && {
                animationName: drop,
                animationDuration: LOOP,
                animationDelay: course * 130,
                animationIterationCount: 'infinite',
                animationTimingFunction: 'ease-out',
                animationFillMode: 'backwards',
              },
            ]}
          >
            <Drawing layers={[{ path, color }]} width={side} />
          </Animated.View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' } });
