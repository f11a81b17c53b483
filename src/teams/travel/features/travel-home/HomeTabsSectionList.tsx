import { TabPageTitle } from '@app/shared/tabs/TabPageTitle';
import { useCurrentPage } from '@app/shared/tabs/use-current-page';
import { useScrollHideTabBar } from '@app/shared/tabs/use-scroll-hide-tab-bar';
import type { TabId } from '@core/features/navigation-tabs/tab-ids';
import { withInteractionSkeleton } from '@kit/controls/skeletons/with-interaction-skeleton';
import { useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { useScrollToTop } from '@react-navigation/native';
import { type ReactElement, useRef } from 'react';
import { SectionList, type SectionListProps, StyleSheet, View } from 'react-native';

interface Props<Item, Section> extends Omit<SectionListProps<Item, Section>, 'ListHeaderComponent'> {
  /** This page among those of its home tab. */
  tabId: TabId;
  showTabHeader?: boolean;
  ListHeaderComponent?: ReactElement;
}

/** The scrolling list of a home tab. The tab bar makes room as it scrolls. */
function TabSectionList<Item, Section>({
  tabId,
  showTabHeader = true,
  ListHeaderComponent,
  onScroll,
  ...list
}: Props<Item, Section>) {
  useCurrentPage(tabId);
  const { headerInset, bottomInset } = useLayoutInsets();
  const signals = useScrollHideTabBar();
  const ref = useRef(null);
  useScrollToTop(ref);
  return (
    <SectionList
      keyboardShouldPersistTaps="handled"
      {...list}
      ref={ref}
      ListHeaderComponent={
        <View style={styles.header}>
          {showTabHeader && (
            <View style={styles.title}>
              <TabPageTitle tabId={tabId} />
            </View>
          )}
          {ListHeaderComponent}
        </View>
      }
      onScroll={(event) => {
        signals.onScroll(event);
        onScroll?.(event);
      }}
      onScrollEndDrag={signals.notifyScrollEnd}
      onMomentumScrollEnd={signals.notifyScrollEnd}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      initialNumToRender={3}
      contentContainerStyle={[styles.content, { paddingTop: headerInset + 8, paddingBottom: bottomInset + 16 }]}
    />
  );
}

export const HomeTabsSectionList = withInteractionSkeleton(TabSectionList) as typeof TabSectionList;

const styles = StyleSheet.create({
  header: { gap: 16 },
  /** The title comes with the navigation content, and the page must not move then. */
  title: { minHeight: 20 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
});
