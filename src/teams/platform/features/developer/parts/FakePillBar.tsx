import { PressTarget } from '@kit/controls/press/PressTarget';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { useWindowDimensions } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { pillLook } from '../pill-look';

const tabs = ['Home', 'Rent', 'Hood', 'Card', 'Me'];
const nothing = () => {};

/** A tab bar that only looks like one. */
export function FakePillBar({ sheetPosition }: { sheetPosition: SharedValue<number> }) {
  const styles = useThemedStyles(sheet);
  const { height } = useWindowDimensions();
  const look = useAnimatedStyle(() => {
    const { opacity, offset } = pillLook(sheetPosition.get(), height);
    return { opacity, transform: [{ translateY: offset }] };
  });
  return (
    <Animated.View pointerEvents="box-none" style={[styles.bar, look]}>
      {tabs.map((tab) => (
        <PressTarget key={tab} onPress={nothing} style={styles.tab}>
          <Label.Sm maxFontSizeMultiplier={2}>{tab}</Label.Sm>
        </PressTarget>
      ))}
    </Animated.View>
  );
}

const sheet = createThemedStyleSheet({
  bar: {
    position: 'absolute',
    bottom: 24,
    alignSelf: 'center',
    flexDirection: 'row',
    paddingHorizontal: 'md',
    borderRadius: 'max',
    backgroundColor: 'theme:element/background/surface',
    boxShadow: '0 6px 20px rgba(0, 0, 0, 0.18)',
  },
  tab: { minHeight: 52, minWidth: 60, alignItems: 'center', justifyContent: 'center' },
});
