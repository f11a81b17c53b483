import { useReducedMotion } from '@kit/motion/reduced-motion';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useEffect, useEffectEvent, useState } from 'react';
import { Dimensions, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { SundrelLogo, TOOLBAR_LOGO_WIDTH } from './SundrelLogo';

const ASPECT_RATIO = 1.52;
const FADE = { duration: 300 };
const SETTLE = { duration: 500, easing: Easing.bezier(0.65, 0, 0.35, 1) };
const HOLD = 700;
const INTRO_SCALE = 2.2;

/** The box that the logo settles in, at the top of the screen. */
export function getLogoBox(screenWidth: number) {
  const width = (screenWidth * 100) / 393;
  return { width, height: width / ASPECT_RATIO, left: (screenWidth - width) / 2 };
}

const { width: screenWidth, height: screenHeight } = Dimensions.get('window');
const box = getLogoBox(screenWidth);

interface Props {
  visible: boolean;
  onIntroComplete: () => void;
}

/** The logo appears in the middle of a black screen, then makes room for the game and stays at the top. */
export function SundrelPersistentLogo({ visible, onIntroComplete }: Props) {
  const isMotionReduced = useReducedMotion();
  const { top } = useZelkSafeInsets();
  const [isSettled, setSettled] = useState(isMotionReduced);
  const offsetY = useSharedValue(isSettled ? 0 : screenHeight / 2 - box.height / 2 - top);
  const scale = useSharedValue(isSettled ? 1 : INTRO_SCALE);
  const overlay = useSharedValue(isSettled ? 0 : 1);
  const opacity = useSharedValue(0);

  const settle = useEffectEvent(() => {
    setSettled(true);
    onIntroComplete();
  });

  useEffect(() => {
    opacity.set(withTiming(visible ? 1 : 0, FADE));
  }, [opacity, visible]);

  const start = useEffectEvent(() => {
    if (isSettled) {
      onIntroComplete();
      return;
    }
    const finish = () => settle();
    scale.set(withSequence(withTiming(INTRO_SCALE * 1.08, { duration: HOLD }), withTiming(1, SETTLE)));
    offsetY.set(
      withDelay(
        HOLD,
        withTiming(0, SETTLE, (isFinished) => {
          'worklet';
          if (isFinished) scheduleOnRN(finish);
        }),
      ),
    );
    overlay.set(withDelay(HOLD, withTiming(0, SETTLE)));
  });
  useEffect(() => start(), []);

  const logoStyle = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offsetY.get() }, { scale: scale.get() }],
  }));
  const overlayStyle = useAnimatedStyle(() => ({ opacity: overlay.get() }));

  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]}>
      {!isSettled && <Animated.View style={[StyleSheet.absoluteFill, styles.overlay, overlayStyle]} />}
      <Animated.View aria-hidden={!visible} style={[styles.logo, box, { top }, logoStyle]}>
        <View style={{ transform: [{ scale: box.width / TOOLBAR_LOGO_WIDTH }] }}>
          <SundrelLogo />
        </View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { pointerEvents: 'none' },
  overlay: { backgroundColor: '#000000' },
  logo: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});
