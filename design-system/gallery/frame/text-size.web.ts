import { useLayoutEffect } from 'react';

export const canSetTextSize = true;

/** Does what the reader's own text size does in a browser. */
export function useTextSize(times: number) {
  useLayoutEffect(() => {
    document.documentElement.style.fontSize = times === 1 ? '' : `${times * 100}%`;
  }, [times]);
}
