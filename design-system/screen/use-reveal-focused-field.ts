import { type ComponentRef, type RefObject, useRef } from 'react';
import { type ScrollView, type ScrollViewProps, TextInput } from 'react-native';

/** Leaves room for the message under the field. */
const MARGIN = 48;

type Scroller = ComponentRef<typeof ScrollView>;

/** Call it when the keyboard has made the scroll view shorter. */
export function revealFocusedField(scrollView: Scroller | null, offset: number, visibleHeight: number) {
  const content = scrollView?.getInnerViewRef();
  if (!content) return;
  TextInput.State.currentlyFocusedInput()?.measureLayout(
    content,
    (_left, top, _width, height) => {
      const y = top + height + MARGIN - visibleHeight;
      if (y > offset) scrollView?.scrollTo({ y });
    },
    // Measuring fails for a field on another screen or in a sheet, which isn't ours to reveal.
    () => {},
  );
}

/** Props for a scroll view that keep the focused field in view when the keyboard makes the view shorter. */
export function useRevealFocusedField(): ScrollViewProps & { ref: RefObject<Scroller | null> } {
  const scrollView = useRef<Scroller>(null);
  const offset = useRef(0);
  return {
    ref: scrollView,
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }) => {
      offset.current = nativeEvent.contentOffset.y;
    },
    onLayout: ({ nativeEvent }) => revealFocusedField(scrollView.current, offset.current, nativeEvent.layout.height),
  };
}
