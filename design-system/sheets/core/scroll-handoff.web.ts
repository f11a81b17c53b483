import { type ComponentRef, type RefObject, useEffect } from 'react';
import type { ScrollView } from 'react-native';

/**
 * A browser decides when a finger touches down whether it scrolls or the page gets the movement. So a list leaves to the
 * sheet what it can't use: everything while the sheet may still rise, and the pull down from the list's start.
 */
export function useScrollHandoff(scroller: RefObject<ComponentRef<typeof ScrollView> | null>, canScroll: boolean) {
  useEffect(() => {
    const element = scroller.current?.getScrollableNode() as HTMLElement | undefined;
    if (!element) return;
    const decide = () => {
      element.style.touchAction = canScroll ? 'pan-y' : 'none';
      // Browsers that can't tell the directions apart keep the line above.
      if (canScroll && element.scrollTop <= 0) element.style.touchAction = 'pan-down';
    };
    element.style.overscrollBehavior = 'contain';
    decide();
    element.addEventListener('scroll', decide, { passive: true });
    return () => element.removeEventListener('scroll', decide);
  }, [scroller, canScroll]);
}
