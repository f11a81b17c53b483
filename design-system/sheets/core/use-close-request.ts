import { onCloseRequest } from '@platform/close-request';
import { useEffect, useRef } from 'react';

/** While active, the back button, Escape and their like come here before they reach anything opened earlier. */
export function useCloseRequest(isActive: boolean, close: () => void) {
  const latest = useRef(close);
  useEffect(() => {
    latest.current = close;
  });
  // Listening anew at every redraw would put this layer above one that opened later.
  useEffect(() => (isActive ? onCloseRequest(() => latest.current()) : undefined), [isActive]);
}
