import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

const BUREAUS = ['TransUnion', 'Equifax', 'Experian'];
const TURN_MS = 800;
const STEP = 250;
const SPRING = { stiffness: 120, damping: 20, reduceMotion: ReduceMotion.System };
const FADE = { duration: 500, reduceMotion: ReduceMotion.System };

/** A bureau's mark, in its own words. */
const RentReportingViewImage = ({ name }: { name: string }) => (
  <View style={styles.mark}>
    <Strong.Xs numberOfLines={1} maxFontSizeMultiplier={1}>
      {name}
    </Strong.Xs>
  </View>
);

function CheckBadge({ isActive }: { isActive: boolean }) {
  const { color } = useZelkTheme().newTheme;
  const shown = useSharedValue(0);
  useEffect(() => shown.set(withTiming(isActive ? 1 : 0, FADE)), [isActive, shown]);
  const style = useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: 0.6 + 0.4 * shown.get() }] }));
  return (
    <Animated.View style={[styles.badge, { backgroundColor: color['visual/accent/accent-primary'] }, style]}>
      <Icon token="check-bold" size="content-2xs" color="visual/fixed/neutral/neutral-fixed-white" />
    </Animated.View>
  );
}

function Bureau({ name, place }: { name: string; place: number }) {
  const offset = useSharedValue(1000);
  const opacity = useSharedValue(0);
  useEffect(() => {
    const strength = [1, 0.3][Math.abs(place)] ?? 0;
    offset.set(withSpring(place * STEP, SPRING));
    opacity.set(withTiming(strength, FADE));
  }, [place, offset, opacity]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ translateX: offset.get() }] }));
  return (
    <Animated.View style={[styles.bureau, style]}>
      <RentReportingViewImage name={name} />
      <CheckBadge isActive={place === 0} />
    </Animated.View>
  );
}

/** The bureaus that hear of the payment, one after the other. */
export function AnimatedCreditReporting() {
  const { width } = useWindowDimensions();
  const [active, setActive] = useState(0);
  useEffect(() => {
    if (active >= BUREAUS.length - 1) return;
    const timer = setTimeout(() => setActive(active + 1), TURN_MS);
    return () => clearTimeout(timer);
  }, [active]);
  return (
    <View aria-hidden style={styles.carousel}>
      {width > 0 && BUREAUS.map((name, index) => <Bureau key={name} name={name} place={index - active} />)}
    </View>
  );
}

const styles = StyleSheet.create({
  carousel: { width: '100%', height: 40, alignItems: 'center', justifyContent: 'center' },
  bureau: { position: 'absolute', flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: { width: 110, height: 40, alignItems: 'center', justifyContent: 'center' },
  badge: { borderRadius: 20, padding: 4 },
});
