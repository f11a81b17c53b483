import { ScrollUpToContext, scrollUpTo } from '@kit/screen/scroll-up-to';
import { Box } from '@kit/styles/Box';
import { useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { useFocusEffect, useScrollToTop } from '@react-navigation/native';
import { type ComponentRef, type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { setNavShrunk } from './bar-motion';
import { useScrollHideTabBar } from './use-scroll-hide-tab-bar';

/** A list that was just opened has not been scrolled, and may be too short to bring the bar back by scrolling. */
const showWholeBar = () => setNavShrunk(false);

/** What a home tab scrolls: clear of its head and of the tab bar, which follows the scrolling. */
export function HomeList({ children }: { children: ReactNode }) {
  const { headerInset, bottomInset } = useLayoutInsets();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // A press on the tab that is open leads back to its top.
  useScrollToTop(list as never);
  useFocusEffect(showWholeBar);
  const { onScroll, notifyScrollEnd } = useScrollHideTabBar();
  return (
    <Box flex={1} bg="element/background/section">
      <ScrollView
        keyboardShouldPersistTaps="handled"
        ref={list as never}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onScrollEndDrag={notifyScrollEnd}
        onMomentumScrollEnd={notifyScrollEnd}
        contentContainerStyle={[styles.content, { paddingTop: headerInset + 8, paddingBottom: bottomInset + 16 }]}
      >
        <ScrollUpToContext value={(view) => scrollUpTo(view, list.current)}>{children}</ScrollUpToContext>
      </ScrollView>
    </Box>
  );
}

const styles = StyleSheet.create({
  content: {
    flexGrow: 1,
    gap: 24,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
});
