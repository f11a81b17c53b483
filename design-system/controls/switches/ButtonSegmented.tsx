import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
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
  const [width, setWidth] = useState(0);
  const slider = useSharedValue(position);
  const segmentWidth = Math.max(0, (width - 2 * PADDING - GAP * (choices - 1)) / choices);

  useEffect(() => {
    slider.set(withTiming(position, SLIDE));
    return () => cancelAnimation(slider);
  }, [position, slider]);

  const place = useAnimatedStyle(() => ({
    width: segmentWidth,
    transform: [{ translateX: PADDING + slider.get() * (segmentWidth + GAP) }],
  }));
  const borderRadius = radius['radius-max'];

  return (
    <View
      {...moveFocusByArrows()}
      role="radiogroup"
      aria-label={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      testID={testID}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.track, { borderRadius, backgroundColor: track }]}
    >
      {!isDisabled && (
        <Animated.View style={[styles.layer, styles.shadow, place]}>
          <Shadow token="soft" mode="xSmallBottom" borderRadius="radius-max" style={styles.fill} />
        </Animated.View>
      )}
      <Animated.View
        style={[
          styles.layer,
          styles.slider,
          {
            borderRadius,
            borderWidth: stroke['stroke-xs'],
            borderColor: color['element/foreground/contour/outline-highlight'],
            backgroundColor: raised,
          },
          place,
        ]}
      />
      {segmentContent.slice(0, choices).map((segment, index) => {
        const {
          content,
          icon,
          accessibilityLabel: label,
        } = typeof segment === 'string' ? { content: segment } : segment;
        return (
          <View key={content} style={styles.segment}>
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
              maxFontSizeMultiplier={MOST_GROWTH[choices]}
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
  layer: { position: 'absolute', left: 0, top: PADDING, bottom: PADDING },
  shadow: { zIndex: 0 },
  slider: { zIndex: 1, overflow: 'hidden' },
  fill: { flex: 1 },
  segment: { flex: 1, alignItems: 'stretch', justifyContent: 'center', zIndex: 2 },
  button: { paddingHorizontal: 4 },
});
