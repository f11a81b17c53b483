import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Body } from '../../typography/families';
import { marqueeAt } from './marquee';
import { TextMeasure } from './TextMeasure';

export interface AiMarqueeTextProps {
  message: string;
  /** Width of the part of the button that the message shows in. */
  viewportWidth: number;
  /** Goes from 0 to 1 once a cycle. */
  cycle: SharedValue<number>;
  cycleMs: number;
}

/** A message that runs once across the button. It is measured first, so that its end leaves on time. */
export function AiMarqueeText({ message, viewportWidth, cycle, cycleMs }: AiMarqueeTextProps) {
  const [messageWidth, setMessageWidth] = useState(0);
  const measured = (width: number) => {
    if (width !== 0 && Math.abs(width - messageWidth) > 0.5) setMessageWidth(width);
  };
  const motion = useAnimatedStyle(() => {
    const { opacity, offset } = marqueeAt(cycle.get() * cycleMs, viewportWidth, messageWidth);
    return { opacity, transform: [{ translateX: offset }] };
  });

  return (
    <>
      <View style={styles.measure} aria-hidden>
        <TextMeasure text={message} onMeasure={measured} />
      </View>
      <Animated.View style={[styles.layer, motion]} aria-hidden>
        <Body.Xs behavior="hug" style={[styles.message, messageWidth > 0 && { width: messageWidth }]}>
          {message}
        </Body.Xs>
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  measure: { position: 'absolute', left: -9999, top: -9999, width: 10000, opacity: 0, flexDirection: 'row' },
  layer: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    justifyContent: 'center',
    zIndex: 2,
    pointerEvents: 'none',
  },
  message: { flexShrink: 0 },
});
