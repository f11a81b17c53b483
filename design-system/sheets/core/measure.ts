import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

/** Reports a view's height before it is first drawn and whenever it changes. */
export function useMeasuredHeight(report: (height: number) => void) {
  const ref = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    if (ref.current) report(ref.current.getBoundingClientRect().height);
  }, []);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => report(nativeEvent.layout.height);
  return { ref, onLayout };
}
