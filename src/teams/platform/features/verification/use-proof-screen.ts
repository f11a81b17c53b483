import { off, on } from '@core/services/events/event-bus';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';

interface Options {
  /** Whether something still waits for this screen's answer. */
  isAwaited: () => boolean;
  /** Ends what waits, when the member leaves without an answer. */
  giveUp: () => void;
}

/**
 * A screen that something waits for. However it is left, nothing goes on waiting; and when nothing waits any more,
 * because another request took its place or the member signed out, the screen goes.
 */
export function useProofScreen({ isAwaited, giveUp }: Options) {
  const navigation = useNavigation();
  const goBack = useNavigationGoBack();
  const hasLeft = useRef(false);

  const leave = useEffectEvent(() => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    giveUp();
  });
  const closeIfForgotten = useEffectEvent(() => {
    if (!hasLeft.current && !isAwaited()) close();
  });

  function close() {
    hasLeft.current = true;
    goBack();
  }

  useEffect(() => {
    // A step of the screen may keep it, and its listener may be called after this one.
    const stop = navigation.addListener('beforeRemove', (event) =>
      queueMicrotask(() => {
        if (!event.defaultPrevented) leave();
      }),
    );
    const id = on('onSessionEnded', () => closeIfForgotten());
    return () => {
      stop();
      off(id);
      leave();
    };
  }, [navigation]);

  useFocusEffect(useCallback(() => closeIfForgotten(), []));

  return {
    /** Closes the screen after its answer: the removal that follows gives nothing up. */
    close,
  };
}
