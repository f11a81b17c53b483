import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { Icon } from '@kit/icons/Icon';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Announcement } from '@kit/typography/Announcement';
import { Heading } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import { CONNECTION_STEPS, type ConnectionStepKey } from '../texts';

const TICK_MS = 500;
const CONNECTING_MS = CONNECTION_STEPS['connecting-account'].duration;
const TOTAL_MS = CONNECTING_MS + CONNECTION_STEPS.syncing.duration;

/** A step's duration only paces the bar, which waits at the step's end until the service moves on. */
function useProgress(stepKey: ConnectionStepKey) {
  const [elapsed, setElapsed] = useState(0);
  const { duration } = CONNECTION_STEPS[stepKey];
  const isMoving = stepKey !== 'success' && elapsed < duration * 0.9;
  useEffect(() => {
    if (!isMoving) return;
    const timer = setInterval(() => setElapsed((ms) => ms + TICK_MS), TICK_MS);
    return () => clearInterval(timer);
  }, [isMoving]);
  if (stepKey === 'success') return 1;
  return (elapsed + (stepKey === 'syncing' ? CONNECTING_MS : 0)) / TOTAL_MS;
}

function Step({ stepKey }: { stepKey: ConnectionStepKey }) {
  const { icon, text, subtext } = CONNECTION_STEPS[stepKey];
  const progress = useProgress(stepKey);
  const isStill = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(isStill ? 1 : 0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: 250, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [opacity]);
  const from = (start: number, end: number) => opacity.interpolate({ inputRange: [0, 1], outputRange: [start, end] });

  return (
    <>
      <Animated.View style={{ opacity, transform: [{ translateX: from(24, 0) }, { scale: from(0.6, 1) }] }}>
        <Box bg="element/background/container" radius="radius-max" p="padding-4xl">
          <Icon token={icon} size="icon-lg" />
        </Box>
      </Animated.View>
      <Animated.View style={[styles.texts, { opacity, transform: [{ translateY: from(12, 0) }] }]}>
        <Announcement isNews>{text}</Announcement>
        <Heading.Md style={styles.centered}>{text}</Heading.Md>
        <Secondary.Md style={styles.centered}>{subtext}</Secondary.Md>
      </Animated.View>
      <ProgressBar progress={progress} accessibilityLabel="Connection progress" style={styles.bar} />
    </>
  );
}

export const ConnectionLoader = ({ stepKey }: { stepKey: ConnectionStepKey }) => (
  <Box role="status" flex={1} alignItems="center" justifyContent="center" gap="between-xl">
    <Step key={stepKey} stepKey={stepKey} />
  </Box>
);

const styles = StyleSheet.create({
  texts: { gap: 8, maxWidth: 320 },
  centered: { textAlign: 'center' },
  bar: { width: 160 },
});
