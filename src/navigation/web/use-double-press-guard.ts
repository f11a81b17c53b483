import { useEffect } from 'react';

/** The attribute of the page elements that hold one screen each. */
export const SCREEN = 'data-screen-layer';

/**
 * The second press of a double press is meant for the screen that the first one hit. By then another may lie under the
 * finger, and whoever presses "Save" twice would open what is beneath it.
 */
export function useDoublePressGuard() {
  useEffect(() => {
    let pressed: Element | null = null;
    const guard = (event: MouseEvent) => {
      const screen = (event.target as Element).closest(`[${SCREEN}]`);
      if (event.detail > 1 && screen !== pressed) {
        event.preventDefault();
        event.stopPropagation();
        return;
      }
      pressed = screen;
    };
    window.addEventListener('click', guard, { capture: true });
    return () => window.removeEventListener('click', guard, { capture: true });
  }, []);
}
