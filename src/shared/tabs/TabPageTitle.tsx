import { findTabDataById, selectActiveTabs } from '@core/features/navigation-tabs/state';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

/** The name that the navigation content gives a page of a home tab; nothing for a page that it doesn't list. */
export function TabPageTitle({ tabId = '' }: { tabId?: string }) {
  const tab = findTabDataById(tabId, useSelector(selectActiveTabs));
  if (!tab) return null;
  return (
    <Label.Md
      testID="tab-page-title"
      color={SECONDARY_COLOR}
      numberOfLines={1}
      maxFontSizeMultiplier={1.2}
      style={styles.title}
    >
      {tab.name}
    </Label.Md>
  );
}

const styles = StyleSheet.create({ title: { flexShrink: 1 } });
