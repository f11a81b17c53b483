import { createContext, type Ref, use, useEffect } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native';
import Animated, { type SharedValue, useAnimatedScrollHandler } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** The value that a `ListScroller` below writes its offset to. */
export const HeaderScrollContext = createContext<SharedValue<number> | null>(null);

/**
 * A FlashList's `renderScrollComponent` under a header that moves with it: the list calls `onScroll` as a plain
 * function, so its scroll view has to write the offset itself.
 */
export function ListScroller({ onScroll, ref, ...props }: ScrollViewProps & { ref?: Ref<Animated.ScrollView> }) {
  const scrollY = use(HeaderScrollContext);
  const tellList = (nativeEvent: NativeScrollEvent) =>
    onScroll?.({ nativeEvent } as NativeSyntheticEvent<NativeScrollEvent>);
  const handler = useAnimatedScrollHandler((event) => {
    scrollY?.set(event.contentOffset.y);
    scheduleOnRN(tellList, event as unknown as NativeScrollEvent);
  });
  // A list that takes another's place starts at its top, without an event.
  useEffect(() => scrollY?.set(0), [scrollY]);
  return (
    <Animated.ScrollView
      keyboardShouldPersistTaps="handled"
      {...props}
      ref={ref}
      onScroll={handler}
      scrollEventThrottle={16}
    />
  );
}
