import { HeaderActions } from '@app/shared/tabs/HeaderActions';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { getShadow } from '@kit/shadows/shadow-text';
import { DYNAMIC_TOOLBAR_HEIGHT } from '@kit/surfaces/insets/layout-insets';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { useIsNarrow } from '@kit/typography/larger-text';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { getHeaderOpacity, HEADER_TOUCH_THRESHOLD } from '../rules';

const FADE_BAND_HEIGHT = 120;

interface Props {
  /** The top edge of the highest sheet. */
  sheetPosition: Pick<SharedValue<number>, 'get'>;
  onSearch: () => void;
}

/** Floats over the map, and fades away as a sheet rises to the top. */
export function TabsRedesignHeader({ sheetPosition, onSearch }: Props) {
  const { newTheme, type } = useZelkTheme();
  const { top } = useZelkSafeInsets();
  const isNarrow = useIsNarrow();
  const [isGone, setGone] = useState(false);
  const fade = useAnimatedStyle(() => ({ opacity: getHeaderOpacity(sheetPosition.get(), top, FADE_BAND_HEIGHT) }));
  useAnimatedReaction(
    () => getHeaderOpacity(sheetPosition.get(), top, FADE_BAND_HEIGHT) < HEADER_TOUCH_THRESHOLD,
    (isFaded, wasFaded) => {
      if (isFaded !== wasFaded) scheduleOnRN(setGone, isFaded);
    },
  );
  const surface = {
    borderColor: newTheme.color['element/foreground/contour/divider'],
    backgroundColor: newTheme.color['element/background/surface'],
    boxShadow: getShadow({ mode: type }).large(),
  };

  return (
    <Animated.View pointerEvents="box-none" style={[styles.place, { top: top + 8 }, fade, isGone && styles.gone]}>
      <View style={[styles.bar, surface]}>
        <PressTarget role="button" aria-label="Search places" onPress={onSearch} style={styles.search}>
          <Icon token="magnifying-glass-regular" size="content-sm" />
          <Secondary.Md numberOfLines={1} maxFontSizeMultiplier={1.15} style={styles.hint}>
            {isNarrow ? 'Search' : 'Search places'}
          </Secondary.Md>
        </PressTarget>
        <HeaderActions />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, zIndex: 70, alignItems: 'center' },
  gone: { display: 'none' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    minHeight: DYNAMIC_TOOLBAR_HEIGHT - 4,
    paddingRight: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 999,
  },
  search: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: 10,
    paddingLeft: 16,
    paddingRight: 4,
    borderRadius: 999,
  },
  hint: { flexShrink: 1 },
});
