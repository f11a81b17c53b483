import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const RESIZE = { duration: 300, easing: Easing.out(Easing.ease) };

function Bullet({ isActive }: { isActive: boolean }) {
  const { color } = useZelkTheme().newTheme;
  const target = isActive ? 48 : 24;
  const width = useSharedValue(target);
  useEffect(() => width.set(withTiming(target, RESIZE)), [width, target]);
  const animated = useAnimatedStyle(() => ({ width: width.get() }));
  const backgroundColor =
    color[isActive ? 'element/foreground/content/on-surface' : 'action/foreground/content/inverse/inverse-context'];
  return <Animated.View style={[styles.bullet, { backgroundColor }, animated]} />;
}

export function PaginationBullets({ count, activeIndex }: { count: number; activeIndex: number }) {
  const [indexes] = useState(() => Array.from({ length: count }, (_, index) => index));
  return (
    <View aria-hidden style={styles.row}>
      {indexes.map((index) => (
        <Bullet key={index} isActive={index === activeIndex} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  bullet: { height: 6, borderRadius: 3, marginHorizontal: 3 },
});
