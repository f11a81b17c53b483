import { type RefObject, useEffect } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** Lets a mouse move a page that is wider than its frame. Until then the mouse selects text. */
export function useMousePan(scroller: RefObject<ScrollViewInstance | null>) {
  useEffect(() => {
    const node = scroller.current as unknown as HTMLElement | null;
    if (!node) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    let isPanning = false;
    const stop = () => {
      isPanning = false;
    };
    node.addEventListener(
      'pointerdown',
      ({ pointerType, button }) => {
        isPanning = pointerType === 'mouse' && button === 0 && node.scrollWidth > node.clientWidth;
      },
      { signal },
    );
    node.addEventListener('selectstart', (event) => isPanning && event.preventDefault(), { signal });
    window.addEventListener(
      'pointermove',
      ({ movementX, movementY }) => isPanning && node.scrollBy({ left: -movementX, top: -movementY }),
      { signal },
    );
    window.addEventListener('pointerup', stop, { signal });
    window.addEventListener('pointercancel', stop, { signal });
    return () => listeners.abort();
  }, [scroller]);
}
