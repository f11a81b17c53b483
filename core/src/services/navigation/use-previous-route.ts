import { useState } from 'react';
import { useZelkNavigation } from './use-zelk-navigation';

/** The route that led here; nothing on a navigator's first one. Read once, when the screen is first drawn. */
export function usePreviousRoute() {
  const { navigation } = useZelkNavigation();
  const [previous] = useState(() => navigation.getState().routes.at(-2));
  return previous;
}
