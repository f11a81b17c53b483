import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { type SheetControl, useOptionalSheetControl } from './sheet-control';

export function tabBarSignals(control: SheetControl | undefined) {
  const notifyScroll = (offset: number, largestOffset = Number.POSITIVE_INFINITY) => {
    control?.tabBarScrollMaxY.set(largestOffset);
    control?.tabBarScrollY.set(offset);
  };
  return {
    notifyScroll,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
      notifyScroll(contentOffset.y, contentSize.height - layoutMeasurement.height);
    },
    notifyScrollEnd: () => control?.tabBarScrollEnded.set((count) => count + 1),
  };
}

/** What a home tab's list calls so that the tab bar can make room. Outside the home tabs nothing follows. */
export const useScrollHideTabBar = () => tabBarSignals(useOptionalSheetControl());
