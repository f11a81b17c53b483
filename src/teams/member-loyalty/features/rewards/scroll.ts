import { type ComponentRef, createContext, type RefObject, use, useEffect, useRef } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView } from 'react-native';
import type { RewardsTabRouteKey } from './tabs';

/** The header is collapsed at this scroll offset. It is also the height of the part that slides away. */
export const COLLAPSE_THRESHOLD = 50;

type ScrollViewHandle = ComponentRef<typeof ScrollView>;

interface RewardsScroll {
  /** The offset of whichever body was scrolled last. */
  scrollY: Animated.Value;
  scrollRefs: RefObject<Map<RewardsTabRouteKey, ScrollViewHandle | null>>;
}

export const createRewardsScroll = (): RewardsScroll => ({
  scrollY: new Animated.Value(0),
  scrollRefs: { current: new Map() },
});

export const RewardsScrollContext = createContext(createRewardsScroll());

/** Connects a tab body's scroll view to the header. */
export function useRewardsTabScroll(routeKey: RewardsTabRouteKey) {
  const { scrollY, scrollRefs } = use(RewardsScrollContext);
  const scrollViewRef = useRef<ScrollViewHandle>(null);

  useEffect(() => {
    const scrollViews = scrollRefs.current;
    scrollViews.set(routeKey, scrollViewRef.current);
    return () => void scrollViews.delete(routeKey);
  }, [routeKey, scrollRefs]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    scrollY.setValue(nativeEvent.contentOffset.y);
  return { scrollViewRef, onScroll };
}
