import { usePrevious } from '@core/services/utilities/use-previous';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** The wallet tab stays mounted while the member pays with the card elsewhere in the app. */
export function useRefetchOnReturn(refetch: () => unknown) {
  const isFocused = useIsFocused();
  const wasFocused = usePrevious(isFocused);
  const onReturn = useEffectEvent(refetch);
  useEffect(() => {
    if (isFocused && wasFocused === false) onReturn();
  }, [isFocused, wasFocused]);
}
