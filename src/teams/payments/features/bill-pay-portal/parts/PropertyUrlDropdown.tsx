import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body } from '@kit/typography/families';
import { useHasLargerText, useIsWidestText } from '@kit/typography/larger-text';
import { ScrollView } from 'react-native';
import type { PopularPortal } from '../texts';

interface Props {
  filteredUrls: PopularPortal[];
  selectedIndex: number;
  onUrlSelect: (url: string) => void;
}

export function PropertyUrlDropdown({ filteredUrls, selectedIndex, onUrlSelect }: Props) {
  const styles = useThemedStyles(dropdownStyles);
  const isWidestText = useIsWidestText();
  // With larger text, so few would show that the page had better scroll.
  const maxHeight = useHasLargerText() ? undefined : 240;
  return (
    <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={[styles.list, { maxHeight }]}>
      {filteredUrls.map(({ fullUrl }, index) => (
        <PressTarget
          key={fullUrl}
          role="button"
          aria-pressed={index === selectedIndex}
          onPress={() => onUrlSelect(fullUrl)}
          style={styles.row}
          pressedStyle={styles.pressed}
        >
          {!isWidestText && <Icon token="apartment-building-regular" size="content-sm" />}
          <Body.Sm style={styles.url}>{fullUrl}</Body.Sm>
          {index === selectedIndex && <Icon token="check-fill" size="content-sm" />}
        </PressTarget>
      ))}
    </ScrollView>
  );
}

const dropdownStyles = createThemedStyleSheet({
  list: {
    flexGrow: 0,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 47,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  pressed: { backgroundColor: 'theme:action/background/primary-container' },
  // Lets a long address break.
  url: { flex: 1, minWidth: 0 },
});
