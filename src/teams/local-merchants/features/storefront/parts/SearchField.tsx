import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

/** Looks like a search field and opens the search. */
export function SearchField() {
  const { navigateTo } = useZelkNavigation();
  const { color } = useZelkTheme().newTheme;
  return (
    <PressTarget
      onPress={() => navigateTo('StorefrontSearch')}
      style={[
        styles.field,
        {
          backgroundColor: color['element/background/surface'],
          borderColor: color['element/foreground/contour/outline-alternate'],
        },
      ]}
    >
      <Icon token="magnifying-glass-regular" size="content-sm" color={SECONDARY_COLOR} />
      <Body.Md color={SECONDARY_COLOR} style={styles.text}>
        Search the store
      </Body.Md>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 999,
    borderWidth: StyleSheet.hairlineWidth,
  },
  text: { flexShrink: 1 },
});
