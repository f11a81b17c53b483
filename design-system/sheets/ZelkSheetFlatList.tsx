import { type ReactNode, useEffect, useRef } from 'react';
import { FlatList, type FlatListProps, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import { useReturnToFilters } from '../screen/use-return-to-filters';
import { useZelkSafeInsets } from '../surfaces/insets/safe-insets';
import { ScrollGesture } from './core/ScrollGesture';
import { SheetCore } from './core/SheetCore';
import type { SheetProps } from './core/types';
import { useSheetScroller } from './core/use-sheet-scroller';
import { type SettleMemory, settle, UNSETTLED } from './settle';

type ListProps<Item> = Pick<
  FlatListProps<Item>,
  | 'data'
  | 'renderItem'
  | 'keyExtractor'
  | 'stickyHeaderIndices'
  | 'extraData'
  | 'removeClippedSubviews'
  | 'contentContainerStyle'
  | 'ListHeaderComponent'
  | 'ListFooterComponent'
  | 'ListEmptyComponent'
  | 'onEndReached'
>;

export interface ZelkSheetFlatListProps<Item>
  extends ListProps<Item>,
    Omit<SheetProps, 'children' | 'contentContainerStyle' | 'enableScroll'> {
  /** Lies in its screen, as over a map; otherwise it floats above the screen. */
  inline?: boolean;
  /** In place of the toolbar. */
  head?: ReactNode;
  /** Receives how far the sheet's top edge is from the window's, on the UI thread. */
  animatedPosition?: SharedValue<number>;
  /** Seconds that the sheet's spring takes to answer the finger. */
  springResponseTime?: number;
  /** Keeps the list, and where it was scrolled to, while the sheet is closed for the moment. */
  keepsContent?: boolean;
  /** Scrolling the list carries the sheet to its top detent first. */
  scrollDrivenTopDetent?: boolean;
  /** Once it has been higher, the lowest detent counts as closed. */
  closeAtLowestDetent?: boolean;
  /** Names what the list shows, such as a filter: when it changes, the list returns to its top. */
  contentKey?: string;
  /** Names what is chosen in the sticky row: when it changes, the list returns to that row. */
  filterKey?: string;
  /** Hears how far the list is scrolled and how far it can be; 0 whenever the sheet rests below its top. */
  notifyScroll?: (offset: number, most?: number) => void;
  notifyScrollEnd?: () => void;
}

/** A list in a sheet with several resting heights. */
export function ZelkSheetFlatList<Item>({
  inline = false,
  snapPoints = ['50%', '99%'],
  index,
  closeAtLowestDetent = false,
  scrollDrivenTopDetent = true,
  notifyScroll,
  notifyScrollEnd,
  onOpened,
  onClosed,
  onChange,
  ref,
  dismissible,
  toolbar,
  head,
  actionRails,
  railsContainerStyle,
  chromeOverlayFrost,
  chromeOverlayVariant,
  usePortal,
  grabber,
  accessibilityLabel,
  testID,
  animatedPosition,
  springResponseTime,
  keepsContent,
  ...list
}: ZelkSheetFlatListProps<Item>) {
  const memory = useRef<SettleMemory>(UNSETTLED);

  function rested(at: number) {
    const topIndex = snapPoints.length - 1;
    const settlement = settle(memory.current, at, topIndex, closeAtLowestDetent);
    memory.current = settlement.memory;
    if (settlement.event === 'opened') onOpened?.();
    if (settlement.event === 'closed') onClosed?.();
    if (settlement.isBelowTop) notifyScroll?.(0);
    onChange?.(settlement.index);
  }

  return (
    <SheetCore
      ref={ref}
      isInline={inline}
      snapPoints={snapPoints}
      index={index}
      dismissible={dismissible}
      toolbar={toolbar}
      head={head}
      actionRails={actionRails}
      railsContainerStyle={railsContainerStyle}
      chromeOverlayFrost={chromeOverlayFrost}
      chromeOverlayVariant={chromeOverlayVariant}
      usePortal={usePortal}
      grabber={grabber}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      animatedPosition={animatedPosition}
      springResponseTime={springResponseTime}
      keepsContent={keepsContent}
      onChange={rested}
      isContentDraggable={scrollDrivenTopDetent}
      scroller={<SheetList {...list} notifyScroll={notifyScroll} notifyScrollEnd={notifyScrollEnd} />}
    />
  );
}

const AnimatedList = Animated.createAnimatedComponent(FlatList<unknown>);

interface SheetListProps<Item> extends ListProps<Item> {
  contentKey?: string;
  filterKey?: string;
  notifyScroll?: (offset: number, most?: number) => void;
  notifyScrollEnd?: () => void;
}

function SheetList<Item>({
  contentKey,
  filterKey,
  notifyScroll,
  notifyScrollEnd,
  contentContainerStyle,
  stickyHeaderIndices,
  ...list
}: SheetListProps<Item>) {
  const { pan, scroller, onScroll, hiddenFoot } = useSheetScroller(notifyScroll);
  const { bottom } = useZelkSafeInsets();
  const noteRows = useReturnToFilters(scroller as never, filterKey, stickyHeaderIndices?.[0]);
  const shownKey = useRef(contentKey);
  useEffect(() => {
    if (shownKey.current === contentKey) return;
    shownKey.current = contentKey;
    const shown = scroller.current as unknown as FlatList<unknown> | null;
    shown?.scrollToOffset({ offset: 0, animated: false });
  }, [contentKey, scroller]);
  return (
    <ScrollGesture pan={pan}>
      <AnimatedList
        {...(list as FlatListProps<unknown>)}
        // Rows of `data`, as in a `FlashList`. A `FlatList` counts its header too.
        stickyHeaderIndices={stickyHeaderIndices?.map((row) => (list.ListHeaderComponent ? row + 1 : row))}
        ref={scroller as never}
        onViewableItemsChanged={noteRows}
        onScroll={onScroll}
        onScrollEndDrag={notifyScrollEnd}
        onMomentumScrollEnd={notifyScrollEnd}
        scrollEventThrottle={16}
        bounces={false}
        overScrollMode="never"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        style={styles.list}
        contentContainerStyle={[contentContainerStyle, { paddingBottom: bottom + 24 + hiddenFoot }]}
      />
    </ScrollGesture>
  );
}

/** As on phones: when other results load, a browser would keep their end in sight. */
const UNANCHORED = { overflowAnchor: 'none' } as ViewStyle;

const styles = StyleSheet.create({ list: { flex: 1, ...UNANCHORED } });
