import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useChosenPlace } from '@kit/layout/use-chosen-place';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { LAYOUT } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Tab<Id extends string> {
  id: Id;
  label: string;
  icon?: IconToken;
}

interface Props<Id extends string> {
  label: string;
  tabs: readonly Tab<Id>[];
  selected: Id;
  onSelect: (id: Id) => void;
  /** The space before the first tab; the page's margin by default. */
  inset?: number;
}

/** Underlined tabs that scroll sideways when they don't fit. */
export function TravelTabBar<Id extends string>({
  label,
  tabs,
  selected,
  onSelect,
  inset = LAYOUT.body['margin-standard'],
}: Props<Id>) {
  const styles = useThemedStyles(themedStyles);
  const { chosenPlace, placeOf } = useChosenPlace(selected);
  return (
    <View style={styles.bar}>
      {/* On the row itself: a tab list may hold nothing but tabs, so the arrows at its ends stay outside. */}
      <HorizontalScroller
        role="tablist"
        aria-label={label}
        chosenPlace={chosenPlace}
        contentContainerStyle={[styles.tabs, { paddingHorizontal: inset }]}
      >
        {tabs.map((tab) => {
          const isSelected = tab.id === selected;
          const color = isSelected ? undefined : SECONDARY_COLOR;
          return (
            <PressTarget
              key={tab.id}
              role="tab"
              aria-selected={isSelected}
              aria-label={tab.label}
              onPress={() => onSelect(tab.id)}
              onLayout={placeOf(tab.id)}
              style={[styles.tab, isSelected && styles.selectedTab]}
              pressedStyle={styles.pressed}
            >
              {tab.icon && <Icon token={tab.icon} size="content-xs-h" color={color} />}
              <Label.Md color={color} maxFontSizeMultiplier={1.5}>
                {tab.label}
              </Label.Md>
            </PressTarget>
          );
        })}
      </HorizontalScroller>
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  bar: { borderBottomWidth: 1, borderBottomColor: 'theme:element/foreground/contour/divider' },
  tabs: { gap: 20 },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
    outlineOffset: -2,
  },
  selectedTab: { borderBottomColor: 'theme:visual/accent/accent-context' },
  pressed: { opacity: 0.7 },
});
