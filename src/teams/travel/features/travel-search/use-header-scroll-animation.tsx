import { createContext, type Ref, use, useEffect } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** The share of the expanded header's height over which the two headers cross-fade. */
const OPACITY_RATIO = 0.6;

export function getHeaderValues(scrollY: number, expandedHeaderHeight: number) {
  'worklet';
  const over = (distance: number, from: number, to: number) =>
    interpolate(scrollY, [0, distance], [from, to], Extrapolation.CLAMP);
  return {
    translateY: over(expandedHeaderHeight, 0, -expandedHeaderHeight),
    expandedOpacity: over(expandedHeaderHeight * OPACITY_RATIO, 1, 0),
    collapsedOpacity: over(expandedHeaderHeight * OPACITY_RATIO, 0, 1),
  };
}

/** The `scrollY` of `useHeaderScrollAnimation`, provided around a FlashList whose scroll view is a `ListScroller`. */
export const HeaderScrollContext = createContext<SharedValue<number> | null>(null);

/** A FlashList calls `onScroll` as a plain function, so its scroll view has to write the offset itself. */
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
  return <Animated.ScrollView {...props} ref={ref} onScroll={handler} scrollEventThrottle={16} />;
}

/**
 * Turns a list's scroll offset into the motion of an expanded and a collapsed header, on the UI thread. Give an
 * `Animated.ScrollView` the `scrollHandler`; a FlashList takes `ListScroller` as its `renderScrollComponent`.
 */
export function useHeaderScrollAnimation(expandedHeaderHeight: number) {
  const scrollY = useSharedValue(0);
  const scrollHandler = useAnimatedScrollHandler((event) => {
    scrollY.set(event.contentOffset.y);
  });
  const translateStyles = useAnimatedStyle(() => ({
    transform: [{ translateY: getHeaderValues(scrollY.get(), expandedHeaderHeight).translateY }],
  }));
  const expandedOpacityStyles = useAnimatedStyle(() => ({
    opacity: getHeaderValues(scrollY.get(), expandedHeaderHeight).expandedOpacity,
  }));
  const collapsedOpacityStyles = useAnimatedStyle(() => ({
    opacity: getHeaderValues(scrollY.get(), expandedHeaderHeight).collapsedOpacity,
  }));
  return { scrollY, scrollHandler, translateStyles, expandedOpacityStyles, collapsedOpacityStyles };
}
