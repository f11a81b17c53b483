import {
  Extrapolation,
  interpolate,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';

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

/**
 * Turns a list's scroll offset into the motion of an expanded and a collapsed header, on the UI thread. Give an
 * `Animated.ScrollView` the `scrollHandler`; a FlashList takes `ListScroller`, inside a
 * `HeaderScrollContext` with the `scrollY`.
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
