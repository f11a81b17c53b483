import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { getStarFills } from '../rules';

const SIZES = { small: { token: 'content-xs', points: 16 }, large: { token: 'content-xl', points: 36 } } as const;
const SPRING = { stiffness: 300, damping: 10, mass: 1 };
const HIGHLIGHT = { duration: 250 };

interface StarProps {
  ratingValue: number;
  fillPercentage: number;
  size: keyof typeof SIZES;
  color: ColorToken;
  /** Whether it is the rating that was given. */
  isChosen?: boolean;
  onPress?: () => void;
  /** Called when a finger or the mouse comes to the star, and when it leaves. */
  onPoint?: (isPointed: boolean) => void;
}

function StarShape({ fillPercentage, size, color }: StarProps) {
  const { token, points } = SIZES[size];
  return (
    <View>
      <Icon token="star-regular" size={token} color={color} />
      <View style={[styles.fill, { width: (points * fillPercentage) / 100 }]}>
        <View style={{ width: points }}>
          <Icon token="star-fill" size={token} color={color} />
        </View>
      </View>
    </View>
  );
}

function PressableStar(star: StarProps) {
  const scale = useSharedValue(1);
  const highlight = useSharedValue(0);
  const style = useAnimatedStyle(() => ({ opacity: 1 - 0.3 * highlight.get(), transform: [{ scale: scale.get() }] }));
  function press() {
    scale.set(withSequence(withTiming(0.85, { duration: 60 }), withSpring(1, SPRING)));
    highlight.set(withSequence(withTiming(1, HIGHLIGHT), withTiming(0, HIGHLIGHT)));
    star.onPress?.();
  }
  const point = () => star.onPoint?.(true);
  const leave = () => star.onPoint?.(false);
  return (
    <View onPointerEnter={point} onPointerLeave={leave} onTouchStart={point} onTouchEnd={leave} onTouchCancel={leave}>
      <PressTarget
        role="button"
        aria-label={`Rate ${star.ratingValue} of 5`}
        aria-pressed={star.isChosen}
        style={styles.target}
        onPress={press}
      >
        <Animated.View style={style}>
          <StarShape {...star} />
        </Animated.View>
      </PressTarget>
    </View>
  );
}

export const Star = (star: StarProps) => (star.onPress ? <PressableStar {...star} /> : <StarShape {...star} />);

interface StarIconsProps {
  score?: number;
  size?: keyof typeof SIZES;
  iconColor?: ColorToken;
  /** Makes the stars pressable. */
  onRate?: (rating: number) => void;
  onStarPress?: (index: number) => void;
  noMargin?: boolean;
}

export function StarIcons({
  score,
  size = 'large',
  iconColor = 'element/foreground/content/on-surface',
  onRate,
  onStarPress,
  noMargin = false,
}: StarIconsProps) {
  const [hoveredStar, setHoveredStar] = useState<number | null>(null);
  const fills = getStarFills(score, hoveredStar);
  function press(index: number) {
    onStarPress?.(index);
    onRate?.(index + 1);
  }
  return (
    <Box
      accessible={!onRate}
      role={onRate ? 'group' : 'img'}
      aria-label={`${score ?? 0} out of 5 stars`}
      flexDirection="row"
      gap={size === 'small' ? 'between-xs' : 'between-sm'}
      mr={noMargin ? undefined : 'between-lg'}
    >
      {[1, 2, 3, 4, 5].map((ratingValue, index) => (
        <Star
          key={ratingValue}
          ratingValue={ratingValue}
          fillPercentage={fills[index] ?? 0}
          size={size}
          color={iconColor}
          isChosen={ratingValue === score}
          onPress={onRate && (() => press(index))}
          onPoint={(isPointed) => setHoveredStar(isPointed ? index : null)}
        />
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  fill: { position: 'absolute', top: 0, bottom: 0, left: 0, overflow: 'hidden' },
  target: { minWidth: 40, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
