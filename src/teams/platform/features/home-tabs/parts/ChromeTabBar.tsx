/*
 * Draws the floating tab bar at the bottom of the home tabs, with a gradient behind it that hides
 * the content scrolling under it. The selected route comes in from the parent and a press only
 * reports a route back, so no selection is stored here. That route decides both which tab is
 * highlighted and where the mark behind the tabs stands. The distance from the bottom edge is
 * worked out once and shared by the bar and the fade, which must agree on it.
 */
import { BarView, useMarkStyle, useNavBarScaleStyle } from '@app/shared/tabs/bar-motion';
import { type HomeTab, TAB_BAR_HEIGHT, TAB_BAR_ITEMS } from '@app/shared/tabs/tabs';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { getShadow } from '@kit/shadows/shadow-text';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  /**
   * While this is undefined or matches no tab, none is highlighted.
   */
  selectedRoute: string | undefined;
  onPress(route: string): void;
}

/** One by one, so that a press draws the two tabs that change and not the whole bar. */
function Tab({ tab, isSelected, onPress }: { tab: HomeTab; isSelected: boolean; onPress(route: string): void }) {
  const { route, label, icon, selectedIcon } = tab;
  // The icon and the label share this color, so the two change together when the selection does.
  const color = isSelected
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
      <Icon token={isSelected ? selectedIcon : icon} size="content-sm" color={color} />
      {/* Five names share the width: larger than this, they would run into one another. */}
      <Label.Xs color={color} numberOfLines={1} maxFontSizeMultiplier={1.4}>
        {label}
      </Label.Xs>
    </PressTarget>
  );
}

/** How far above the bar content begins to fade. */
const FADE_REACH = 24;

/** Content dissolves into the page on its way under the bar, and is gone just past the bar's top edge. */
function ContentFade({ barOffset }: { barOffset: number }) {
  const page = useZelkTheme().newTheme.color['element/background/section'];
  // Measured from the bottom of the screen: the gap under the bar, the bar itself and the reach
  // above it.
  const height = barOffset + TAB_BAR_HEIGHT + FADE_REACH;
  // The gradient is solid 28 points below its top, which is 24 above the bar and 4 inside it. For
  // a height of 112 that is 100 * 28 / 112, so 25%.
  const solidFrom = Math.round((100 * (FADE_REACH + 4)) / height);
  // Adding 00 gives the page color with zero alpha, which works only while the theme gives it as a
  // six-digit hex value. Fading from the same color keeps a foreign tint out of the gradient.
  const backgroundImage = `linear-gradient(to bottom, ${page}00, ${page} ${solidFrom}%)`;
  // It covers the end of the list, so it must let touches through.
  return <View pointerEvents="none" style={[styles.fade, { height, backgroundImage }]} />;
}

/** The floating bar of the home tabs. */
export function ChromeTabBar({ selectedRoute, onPress }: Props) {
  const { newTheme, type } = useZelkTheme();
  // At least 16 points stay free below the bar: an inset of 0 gives 16, an inset of 34 gives 34.
  const bottom = Math.max(useZelkSafeInsets().bottom, 16);
  const scale = useNavBarScaleStyle();
  // The index is -1 when no tab matches the selected route, and the mark's style has to cope with
  // that.
  const mark = useMarkStyle(TAB_BAR_ITEMS.findIndex(({ route }) => route === selectedRoute));

  // With box-none the strip beside the bar passes touches on to the content, while the tabs still
  // take theirs. The fade comes first so that the bar is drawn over it.
  return (
    <View pointerEvents="box-none" style={[styles.place, { paddingBottom: bottom }]}>
      <ContentFade barOffset={bottom} />
      <BarView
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
          <BarView style={[styles.markPlace, mark]}>
            <View style={[styles.mark, { backgroundColor: newTheme.color['element/background/container'] }]} />
          </BarView>
          {TAB_BAR_ITEMS.map((tab) => (
            <Tab key={tab.route} tab={tab} isSelected={tab.route === selectedRoute} onPress={onPress} />
          ))}
        </View>
      </BarView>
    </View>
  );
}

/**
 * The mark's 20% is one of five equal tabs, so it has to change with the number of tabs. In a row
 * 350 wide its place is 70, and 60 remain after the padding. Scaling starts from the bottom edge,
 * which keeps the bar's distance from the screen's edge.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 16, alignItems: 'center' },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0 },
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
