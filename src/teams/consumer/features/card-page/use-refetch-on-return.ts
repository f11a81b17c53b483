import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

/** The wallet tab stays mounted while the member pays with the card elsewhere in the app. */
export function useRefetchOnReturn(refetch: () => unknown) {
  const isFocused = useIsFocused();
  const wasFocused = useRef(isFocused);
  const onReturn = useEffectEvent(refetch);
  useEffect(() => {
    if (isFocused && !wasFocused.current) onReturn();
    wasFocused.current = isFocused;
  }, [isFocused]);
}
