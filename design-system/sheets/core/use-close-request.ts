import { onCloseRequest } from '@platform/close-request';
import { useEffect, useRef } from 'react';
import { useScreenInFront } from './use-screen-in-front';

/**
 * While active, the back button, Escape and their like come here before they reach anything opened earlier. A screen that
 * opened above this one, as from a notification, has them first.
 */
export function useCloseRequest(isActive: boolean, close: () => void) {
  const latest = useRef(close);
  useEffect(() => {
    latest.current = close;
  });
  const isListening = useScreenInFront() && isActive;
  // Listening anew at every redraw would put this layer above one that opened later.
  useEffect(() => (isListening ? onCloseRequest(() => latest.current()) : undefined), [isListening]);
}
