import { type ComponentRef, type Ref, useRef } from 'react';
import { type ScrollView, type ScrollViewProps, TextInput } from 'react-native';

/** Leaves room for the message under the field. */
const MARGIN = 48;

/** Props for a scroll view that keep the focused field in view when the keyboard makes the view shorter. */
export function useRevealFocusedField(): ScrollViewProps & { ref?: Ref<ComponentRef<typeof ScrollView>> } {
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef(0);
  return {
    ref: scrollView,
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }) => {
      offset.current = nativeEvent.contentOffset.y;
    },
    onLayout: ({ nativeEvent }) => {
      const visibleHeight = nativeEvent.layout.height;
      const content = scrollView.current?.getInnerViewRef();
      if (!content) return;
      TextInput.State.currentlyFocusedInput()?.measureLayout(
        content,
        (_left, top, _width, height) => {
          const y = top + height + MARGIN - visibleHeight;
          if (y > offset.current) scrollView.current?.scrollTo({ y });
        },
        // Measuring fails for a field on another screen or in a sheet, which isn't ours to reveal.
        () => {},
      );
    },
  };
}
