import { useAppState } from '@core/services/utilities/use-app-state';
import { usePrevious } from '@core/services/utilities/use-previous';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** The home tabs stay mounted while the member pays, or a restaurant adds to their check, elsewhere. */
export function useRefetchOnReturn(refetch: () => unknown) {
  const isFocused = useIsFocused();
  const wasFocused = usePrevious(isFocused);
  const onReturn = useEffectEvent(refetch);
  useEffect(() => {
    if (isFocused && wasFocused === false) onReturn();
  }, [isFocused, wasFocused]);
}

/** The same also for a member who returns to the app with this page in front. For what stays on screen meanwhile. */
export function useRefetchOnAnyReturn(refetch: () => unknown) {
  const isFocused = useIsFocused();
  useRefetchOnReturn(refetch);
  useAppState(() => isFocused && void refetch());
}
