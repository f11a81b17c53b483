import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { getShadow } from '@kit/shadows/shadow-text';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useNavBarScaleStyle } from '../scroll-shrink';
import { HOME_TABS, type HomeTab, TAB_BAR_HEIGHT } from '../tabs';

interface Props {
  selectedRoute: string | undefined;
  /** Where the mark behind the selected tab stands; it moves on the UI thread. */
  selectedPlace: SharedValue<number>;
  onPress(route: string): void;
}

/** One by one, so that a press draws the two tabs that change and not the whole bar. */
function Tab({ tab, isSelected, onPress }: { tab: HomeTab; isSelected: boolean; onPress(route: string): void }) {
  const { route, label, icon, selectedIcon } = tab;
  const colour = isSelected
    ? 'element/foreground/content/on-surface'
    : 'element/foreground/content/on-surface-alternate';
  return (
    <PressTarget
      testID={`tab-${route}`}
      role="tab"
      aria-selected={isSelected}
      aria-label={label}
      onPress={() => onPress(route)}
      style={styles.tab}
      pressedStyle={styles.pressed}
    >
      <Icon token={isSelected ? selectedIcon : icon} size="content-sm" color={colour} />
      <Label.Xs color={colour} numberOfLines={1}>
        {label}
      </Label.Xs>
    </PressTarget>
  );
}

/** The floating bar of the home tabs. */
export function ChromeTabBar({ selectedRoute, selectedPlace, onPress }: Props) {
  const { newTheme, type } = useZelkTheme();
  const { bottom } = useZelkSafeInsets();
  const scale = useNavBarScaleStyle();
  const mark = useAnimatedStyle(() => ({ transform: [{ translateX: `${selectedPlace.get() * 100}%` }] }));

  return (
    <View pointerEvents="box-none" style={[styles.place, { bottom: Math.max(bottom, 16) }]}>
      <Animated.View
        role="tablist"
        aria-label="Home"
        style={[
          styles.bar,
          {
            backgroundColor: newTheme.color['element/background/surface'],
            borderColor: newTheme.color['element/foreground/contour/divider'],
            boxShadow: getShadow({ mode: type }).large(),
          },
          scale,
        ]}
      >
        <View style={styles.tabs}>
          <Animated.View style={[styles.markPlace, mark]}>
            <View style={[styles.mark, { backgroundColor: newTheme.color['element/background/container'] }]} />
          </Animated.View>
          {HOME_TABS.map((tab) => (
            <Tab key={tab.route} tab={tab} isSelected={tab.route === selectedRoute} onPress={onPress} />
          ))}
        </View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, alignItems: 'center' },
  bar: {
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    height: TAB_BAR_HEIGHT,
    paddingHorizontal: 6,
    borderRadius: TAB_BAR_HEIGHT / 2,
    borderWidth: StyleSheet.hairlineWidth,
    transformOrigin: 'bottom',
  },
  tabs: { flex: 1, flexDirection: 'row' },
  markPlace: { position: 'absolute', top: 5, bottom: 5, left: 0, width: '20%', paddingHorizontal: 5 },
  mark: { flex: 1, borderRadius: 26 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4, borderRadius: 26 },
  pressed: { opacity: 0.6 },
});
