import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Label } from '@kit/typography/families';
import type { ProposalTabInfo } from '@travel/trips/recommendations-proposal';
import { View } from 'react-native';

const MARKS: Partial<Record<ProposalTabInfo['state'], { icon: IconToken; color: ColorToken }>> = {
  success: { icon: 'check-circle-fill', color: 'validation/foreground/content/success' },
  'warning-partial': { icon: 'warning-circle-fill', color: 'validation/foreground/content/warning' },
  warning: { icon: 'warning-circle-regular', color: 'validation/foreground/content/warning' },
};

interface Props {
  tabs: ProposalTabInfo[];
  selectedId: string;
  /** Under a tab without dates of its own. */
  dates: string;
  onSelect: (id: string) => void;
}

/** The parts of a proposal, each with what the member has decided there. */
export function ProposalTabs({ tabs, selectedId, dates, onSelect }: Props) {
  const styles = useThemedStyles(themedStyles);
  // On the row itself: a tab list may hold nothing but tabs, so the arrows at its ends stay outside.
  return (
    <HorizontalScroller role="tablist" aria-label="Parts of the proposal" contentContainerStyle={styles.tabs}>
      {tabs.map(({ id, label, subtitle, state, statusText }) => {
        const isSelected = id === selectedId;
        const mark = MARKS[state];
        return (
          <PressTarget
            key={id}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(id)}
            style={[styles.tab, isSelected && styles.selected]}
            pressedStyle={styles.pressed}
          >
            <Label.Md maxFontSizeMultiplier={1.5}>{label}</Label.Md>
            <View style={styles.status}>
              {mark && <Icon token={mark.icon} size="content-2xs-h" color={mark.color} />}
              <Secondary.Xs color={mark?.color ?? SECONDARY_COLOR} maxFontSizeMultiplier={1.5}>
                {statusText ?? subtitle ?? dates}
              </Secondary.Xs>
            </View>
          </PressTarget>
        );
      })}
    </HorizontalScroller>
  );
}

const themedStyles = createThemedStyleSheet({
  tabs: { gap: 8, paddingHorizontal: 20, paddingVertical: 8 },
  tab: {
    minWidth: 112,
    minHeight: 56,
    justifyContent: 'center',
    gap: 2,
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
  },
  selected: { borderColor: 'theme:element/foreground/content/on-surface' },
  pressed: { opacity: 0.8 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
