import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Icon } from '../../icons/Icon';
import { Label } from '../../typography/families';
import { AiMarqueeText } from './AiMarqueeText';
import { BorderGlow } from './BorderGlow';
import type { NavigationButtonProps } from './ButtonNavigation';
import { AI_CYCLE_MS, marqueeAt } from './marquee';
import { NavigationSurface } from './NavigationSurface';

/** It lies over the page, of which it must leave enough in sight. */
const MOST_GROWTH = 1.75;

export interface ButtonNavigationAiProps extends NavigationButtonProps {
  content?: string;
  message?: string;
  messageAnimationKey?: string | number;
  showBorderAnim?: boolean;
}

/** The concierge's button: its name, across which a message runs now and then. */
export function ButtonNavigationAi({
  icon,
  content,
  message,
  messageAnimationKey,
  showBorderAnim = false,
  accessibilityLabel = content,
  ...button
}: ButtonNavigationAiProps) {
  const still = useReducedMotion();
  const runs = Boolean(message) && !still;
  const [viewportWidth, setViewportWidth] = useState(0);
  const cycle = useSharedValue(0);

  useEffect(() => {
    cycle.set(0);
    if (!runs) return;
    cycle.set(withRepeat(withTiming(1, { duration: AI_CYCLE_MS, easing: Easing.linear }), -1));
    return () => cancelAnimation(cycle);
  }, [runs, messageAnimationKey, cycle]);

  /** The name makes room while the message is on its way. */
  const name = useAnimatedStyle(() => ({
    opacity: runs ? 1 - marqueeAt(cycle.get() * AI_CYCLE_MS, 1, 1).opacity : 1,
  }));

  return (
    <NavigationSurface
      {...button}
      accessibilityLabel={accessibilityLabel}
      rim={showBorderAnim && !still && <BorderGlow />}
      style={styles.button}
    >
      <Icon token={icon} size="content-sm" />
      <View style={styles.viewport} onLayout={({ nativeEvent }) => setViewportWidth(nativeEvent.layout.width)}>
        <Animated.View style={name}>
          <Label.Md weight="emphasis" maxFontSizeMultiplier={MOST_GROWTH} numberOfLines={runs ? 1 : 2}>
            {content}
          </Label.Md>
        </Animated.View>
        {runs && message && (
          <AiMarqueeText message={message} viewportWidth={viewportWidth} cycle={cycle} cycleMs={AI_CYCLE_MS} />
        )}
      </View>
    </NavigationSurface>
  );
}

const styles = StyleSheet.create({
  button: { paddingLeft: 16, paddingRight: 20 },
  viewport: { flexShrink: 1, overflow: 'hidden', justifyContent: 'center', minHeight: 20 },
});
