import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';

const controls = 'a[href], button, input, select, textarea, [tabindex="0"]';

/** Stands in the content of a scroll view. A text without any control in it could not be scrolled from the keyboard. */
export function ReachByKeys() {
  const mark = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    const content = (mark.current as unknown as HTMLElement).parentElement;
    const scroller = content?.parentElement;
    if (!content || !scroller) return;
    const decide = () => {
      const isOutOfReach = scroller.scrollHeight > scroller.clientHeight && !content.querySelector(controls);
      if (isOutOfReach) scroller.tabIndex = 0;
      else scroller.removeAttribute('tabindex');
    };
    const observer = new ResizeObserver(decide);
    observer.observe(content);
    observer.observe(scroller);
    return () => observer.disconnect();
  }, []);
  return <View ref={mark} style={{ position: 'absolute' }} />;
}
