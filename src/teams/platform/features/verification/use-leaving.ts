import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

const STEPS_BACK = ['GO_BACK', 'POP', 'POP_TO_TOP'];

/**
 * Tells a screen that it is being left before it has done its work. `leave` ends what waits, and may name a better
 * way out than one step back. Whatever else takes the screen away, such as a leap through the browser's history, goes
 * ahead: then `leave` hears that it was no such step.
 */
export function useLeaving(leave: (isStepBack: boolean) => (() => void) | undefined) {
  const navigation = useNavigation();
  /** Set once the screen has done its work, or leaves by a way of its own. */
  const isDone = useRef(false);
  const tell = useEffectEvent(leave);

  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (isDone.current) return;
        isDone.current = true;
        const isStepBack = STEPS_BACK.includes(event.data.action.type);
        const instead = tell(isStepBack);
        if (!instead || !isStepBack) return;
        event.preventDefault();
        instead();
      }),
    [navigation],
  );

  return {
    markDone: () => {
      isDone.current = true;
    },
  };
}
