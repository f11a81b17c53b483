/*
 * Draws a floating tab bar near the bottom of its parent, with the tab named by the caller shown
 * as selected. It keeps no state and its presses do nothing, so the selection moves only when the
 * caller passes another name. The tab list feeds both the exported name type and the rendering,
 * and the styles are tokens resolved through a hook.
 */
import { View } from 'react-native';
import { PressTarget } from '../../../controls/press/PressTarget';
import { Icon } from '../../../icons/Icon';
import { Shadow } from '../../../shadows/Shadow';
import { createThemedStyleSheet, useThemedStyles } from '../../../styles/themed-style-sheet';
import { Label } from '../../../typography/families';

/**
 * `as const` keeps names and icons as literals, which the name type and the icon tokens rely on.
 * Each icon needs two variants: `wallet` becomes `wallet-fill` when selected and `wallet-regular`
 * otherwise.
 */
const tabs = [
  { name: 'For you', icon: 'sparkle' },
  { name: 'Nearby', icon: 'map-trifold' },
  { name: 'Travel', icon: 'airplane-tilt' },
  { name: 'Rent', icon: 'house-line' },
  { name: 'Wallet', icon: 'wallet' },
] as const;

export type TabName = (typeof tabs)[number]['name'];

export function TabBar({ selected }: { selected: TabName }) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.place}>
      <Shadow token="soft" mode="largeBottom" borderRadius="radius-max" style={styles.shadow}>
        <View role="tablist" aria-label="Home" style={styles.bar}>
          {tabs.map(({ name, icon }) => {
            const isSelected = name === selected;
            const color = isSelected
              ? 'element/foreground/content/on-surface'
              : 'element/foreground/content/on-surface-alternate';
            return (
              <PressTarget
                key={name}
                role="tab"
                aria-selected={isSelected}
                aria-label={name}
                onPress={() => {}}
                style={[styles.tab, isSelected && styles.selected]}
              >
                <Icon token={`${icon}-${isSelected ? 'fill' : 'regular'}`} size="content-sm" color={color} />
                <Label.Xs color={color} numberOfLines={1} maxFontSizeMultiplier={1.35}>
                  {name}
                </Label.Xs>
              </PressTarget>
            );
          })}
        </View>
      </Shadow>
    </View>
  );
}

/**
 * `box-none` lets touches beside the bar reach the content below, while the tabs still take
 * theirs. `flex: 1` with `minWidth: 0` gives the tabs equal widths, so a long label is cut to its
 * one line instead of widening its tab.
 */
const sheet = createThemedStyleSheet({
  place: { position: 'absolute', left: 16, right: 16, bottom: 22, alignItems: 'center', pointerEvents: 'box-none' },
  shadow: { width: '100%', maxWidth: 'layout:maxWidth/compact' },
  bar: {
    flexDirection: 'row',
    padding: 'sm',
    borderRadius: 'max',
    backgroundColor: 'theme:element/background/surface',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/divider',
  },
  tab: {
    flex: 1,
    minWidth: 0,
    minHeight: 52,
    gap: 'between-2xs',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 'max',
  },
  selected: { backgroundColor: 'theme:element/background/container' },
});
