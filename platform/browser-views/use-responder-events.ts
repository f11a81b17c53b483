import { type RefObject, useEffect } from 'react';
import { doNothing, NO, NO_VALUE, YES } from './idle';
import { asksForGestures, joinGestures, leaveGestures, type ResponderProps } from './responders';

export default function useResponderEvents(ref: RefObject<Element | null>, handlers: ResponderProps = {}) {
  'use no memo';
  const takesPart = asksForGestures(handlers);
  useEffect(
    takesPart ? () => void (ref.current && joinGestures(ref.current, handlers)) : doNothing,
    takesPart ? [handlers] : NO_VALUE,
  );

  function leaveAtTheEnd() {
    const node = ref.current;
    return () => void (node && leaveGestures(node));
  }
  // Apart from the handlers: whoever leaves loses the gesture that is going on.
  useEffect(takesPart ? leaveAtTheEnd : doNothing, takesPart ? YES : NO);
}
