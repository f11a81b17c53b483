import { type ComponentRef, use, useEffect } from 'react';
import type { ScrollView } from 'react-native';
import { scrollTo, useAnimatedRef, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useScrollHandoff } from './scroll-handoff';
import { SheetContext } from './sheet-context';

/** Ties a scrolling view to the sheet around it: whoever of the two the finger moves, the other keeps still. */
export function useSheetScroller(tell?: (offset: number, most: number) => void) {
  const sheet = use(SheetContext);
  if (!sheet) throw new Error('A sheet scroller works inside a sheet only');
  const { scrolled, isHeld } = sheet;
  const scroller = useAnimatedRef<ScrollView>();
  const heldAt = useSharedValue(0);

  // The content of a sheet that opens again starts at its top, without an event.
  useEffect(() => scrolled.set(0), [scrolled]);
  useScrollHandoff(scroller as unknown as { current: ComponentRef<typeof ScrollView> | null }, sheet.canScroll);

  const onScroll = useAnimatedScrollHandler({
    onScroll: (event) => {
      if (isHeld.get()) {
        scrollTo(scroller, 0, heldAt.get(), false);
        return;
      }
      heldAt.set(event.contentOffset.y);
      scrolled.set(event.contentOffset.y);
      if (tell) scheduleOnRN(tell, event.contentOffset.y, event.contentSize.height - event.layoutMeasurement.height);
    },
  });

  return { ...sheet, scroller, onScroll };
}
