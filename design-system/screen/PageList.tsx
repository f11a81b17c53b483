import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Divider } from '../layout/Divider';
import { usePageEndPadding } from './Page';
import { PullToRefresh } from './PullToRefresh';
import { pageColumn } from './page-layout';

const { paddingHorizontal, ...column } = pageColumn;

interface PageListProps<Item> extends Omit<FlashListProps<Item>, 'onRefresh' | 'refreshing' | 'refreshControl'> {
  /** Turns on pull to refresh. The spinner shows until a returned promise settles. */
  onRefresh?: () => unknown;
  /** Names the search and the filters that stay in place above the list: when it changes, the list returns to its top. */
  contentKey?: string;
}

/** A `FlashList` with a page's margins and dividers between its rows. Put it inside a `PageFrame`. */
export function PageList<Item>({ onRefresh, contentKey, ...list }: PageListProps<Item>) {
  const paddingBottom = usePageEndPadding();
  const scroller = useRef<FlashListRef<Item>>(null);
  useLayoutEffect(() => scroller.current?.scrollToOffset({ offset: 0, animated: false }), [contentKey]);
  return (
    <View style={styles.column}>
      <FlashList
        ref={scroller}
        keyboardShouldPersistTaps="handled"
        // Otherwise rows that a refresh adds at the top would arrive out of view.
        maintainVisibleContentPosition={{ disabled: true }}
        ItemSeparatorComponent={Separator}
        refreshControl={onRefresh && <PullToRefresh onRefresh={onRefresh} />}
        contentContainerStyle={{ paddingHorizontal, paddingBottom }}
        {...list}
      />
    </View>
  );
}

const Separator = () => <Divider />;

const styles = StyleSheet.create({ column: { ...column, flex: 1 } });
