import { useScrollHideTabBar } from '@app/shared/tabs/use-scroll-hide-tab-bar';
import { FilterProvider } from '@core/features/categories/filter-state';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ZelkSheetFlatList, type ZelkSheetFlatListProps } from '@kit/sheets/ZelkSheetFlatList';
import { useKeyboardHeight } from '@platform/keyboard';
import { useEffect, useImperativeHandle, useRef } from 'react';

interface SheetListProps<Item> extends ZelkSheetFlatListProps<Item> {
  /** Rises to the top detent while the keyboard is shown, and returns afterwards. */
  risesWithKeyboard?: boolean;
}

export function NativeSheetFlatList<Item>({ ref, risesWithKeyboard, onChange, ...props }: SheetListProps<Item>) {
  const sheet = useRef<SheetHandle>(null);
  const restingIndex = useRef(props.index ?? -1);
  const isKeyboardShown = useKeyboardHeight() > 0 && risesWithKeyboard;
  const topIndex = (props.snapPoints?.length ?? 1) - 1;
  useImperativeHandle(ref, () => sheet.current as SheetHandle);

  useEffect(() => {
    const before = restingIndex.current;
    if (!isKeyboardShown || before < 0 || before >= topIndex) return;
    sheet.current?.snapToIndex(topIndex);
    return () => sheet.current?.snapToIndex(before);
  }, [isKeyboardShown, topIndex]);

  return (
    <ZelkSheetFlatList
      {...props}
      ref={sheet}
      inline
      onChange={(index) => {
        restingIndex.current = index;
        onChange?.(index);
      }}
    />
  );
}

/** A sheet list of the Nearby tab: it has filter state of its own, and its scrolling shrinks the tab bar. */
export function InlineNeighborhoodSheet<Item>(props: SheetListProps<Item>) {
  const { notifyScroll, notifyScrollEnd } = useScrollHideTabBar();
  return (
    <FilterProvider>
      <NativeSheetFlatList {...props} notifyScroll={notifyScroll} notifyScrollEnd={notifyScrollEnd} />
    </FilterProvider>
  );
}
