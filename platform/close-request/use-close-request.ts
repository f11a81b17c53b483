import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useRef } from 'react';
import { onCloseRequest } from './index';

/**
 * While active, the back button, Escape and their like come here before they reach anything opened earlier. A screen that
 * opened above this one, as from a notification, has them first.
 */
export function useCloseRequest(isActive: boolean, close: () => void) {
  const navigation = use(NavigationContext);
  const latest = useRef((): boolean => false);
  useEffect(() => {
    latest.current = () => {
      if (navigation && !navigation.isFocused()) return false;
      close();
      return true;
    };
  });
  // Listening anew, at a redraw or when the member is back on the screen, would put this layer above one that opened later.
  useEffect(() => (isActive ? onCloseRequest(() => latest.current()) : undefined), [isActive]);
}
