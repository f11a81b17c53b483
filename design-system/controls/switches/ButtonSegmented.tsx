import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import type { IconToken } from '../../icons/icon-token';
import { Shadow } from '../../shadows/Shadow';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Button } from '../buttons/Button';
import { BUTTON_HEIGHT, type ButtonSize } from '../buttons/vocabulary';
import { moveFocusByArrows } from '../press/arrow-keys';
import { trackColors } from './track-colors';

export interface SegmentContent {
  content: string;
  icon?: IconToken;
  accessibilityLabel?: string;
}

export interface ButtonSegmentedProps {
  choices: 2 | 3 | 4;
  /** The chosen segment, counted from 0. */
  position: number;
  onPositionChange?: (position: number) => void;
  segmentContent: readonly (string | SegmentContent)[];
  size?: Exclude<ButtonSize, 'large'>;
  isDisabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
}

const PADDING = 2;
const GAP = 2;
/** Segments share one line: a word that grew further would lie over the next one. */
const MOST_GROWTH = { 2: 1.7, 3: 1.4, 4: 1.2 };
/** What the page's margins and the segments' own padding take of the line, and the width of a letter. */
const EDGES = 70;
const LETTER_WIDTH = 7.2;
const SLIDE = { duration: 250, easing: Easing.bezier(0.42, 0, 0.58, 1), reduceMotion: ReduceMotion.System };

/** Two or three equal segments with a slider under the chosen one. */
export function ButtonSegmented({
  choices,
  position,
  onPositionChange,
  segmentContent,
  size = 'small',
  isDisabled = false,
  accessibilityLabel,
  accessibilityHint,
  testID,
}: ButtonSegmentedProps) {
  const theme = useZelkTheme();
  const { color, radius, stroke } = theme.newTheme;
  const { track, raised } = trackColors(theme);
  const slider = useSharedValue(position);

  useEffect(() => {
    slider.set(withTiming(position, SLIDE));
    return () => cancelAnimation(slider);
  }, [position, slider]);

  const words = segmentContent.flatMap((segment) =>
    (typeof segment === 'string' ? segment : segment.content).split(' '),
  );
  const longestWord = Math.max(...words.map(({ length }) => length)) * LETTER_WIDTH;
  const unbroken = (useWindowDimensions().width - EDGES) / choices / longestWord;
  // In percent, because a measured width would leave the chosen segment unmarked at first.
  const width = 100 / choices;
  const place = useAnimatedStyle(() => ({ left: `${slider.get() * width}%` }));
  const borderRadius = radius['radius-max'];
  const thumb = (
    <View
      style={[
        styles.fill,
        {
          borderRadius,
          borderWidth: stroke['stroke-xs'],
          borderColor: color['element/foreground/contour/outline-highlight'],
          backgroundColor: raised,
        },
      ]}
    />
  );

  return (
    <View
      {...moveFocusByArrows()}
      role="radiogroup"
      aria-label={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      testID={testID}
      style={[styles.track, { borderRadius, backgroundColor: track }]}
    >
      <View style={styles.rail}>
        <Animated.View style={[styles.slot, { width: `${width}%` }, place]}>
          {isDisabled ? (
            thumb
          ) : (
            <Shadow token="soft" mode="xSmallBottom" borderRadius="radius-max" style={styles.fill}>
              {thumb}
            </Shadow>
          )}
        </Animated.View>
      </View>
      {segmentContent.slice(0, choices).map((segment, index) => {
        const {
          content,
          icon,
          accessibilityLabel: label,
        } = typeof segment === 'string' ? { content: segment } : segment;
        return (
          <View key={index} style={styles.segment}>
            <Button
              role="radio"
              aria-checked={index === position}
              content={content}
              leftIcon={icon}
              accessibilityLabel={label}
              size={size}
              color="secondary"
              treatment="ghost"
              behavior="fill"
              maxFontSizeMultiplier={Math.max(1, Math.min(MOST_GROWTH[choices], unbroken))}
              isDisabled={isDisabled}
              onPress={() => onPositionChange?.(index)}
              style={[styles.button, { minHeight: BUTTON_HEIGHT[size] }]}
            />
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', padding: PADDING, gap: GAP, alignSelf: 'stretch' },
  /** Half a gap wider than the segments on each side, so that equal parts of it match them. */
  rail: { position: 'absolute', top: PADDING, bottom: PADDING, left: PADDING - GAP / 2, right: PADDING - GAP / 2 },
  slot: { position: 'absolute', top: 0, bottom: 0, paddingHorizontal: GAP / 2 },
  fill: { flex: 1 },
  segment: { flex: 1, alignItems: 'stretch', justifyContent: 'center' },
  button: { paddingHorizontal: 4 },
});
