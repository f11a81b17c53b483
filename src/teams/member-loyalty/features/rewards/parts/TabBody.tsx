import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { usePageEndPadding } from '@kit/screen/Page';
import { pageColumn } from '@kit/screen/page-layout';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { COLLAPSE_THRESHOLD, type useRewardsTabScroll } from '../scroll';

interface Props extends ReturnType<typeof useRewardsTabScroll> {
  label: string;
  children: ReactNode;
}

/** The scrolling column of a rewards page. It starts below the part of the tab bar that overlaps it. */
export function TabBody({ label, scrollViewRef, onScroll, children }: Props) {
  const paddingBottom = usePageEndPadding();
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      ref={scrollViewRef}
      role="tabpanel"
      aria-label={label}
      onScroll={onScroll}
      scrollEventThrottle={16}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      <ReachByKeys />
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ content: { ...pageColumn, gap: 24, paddingTop: COLLAPSE_THRESHOLD + 20 } });
