import { type RefObject, useEffect } from 'react';
import { addNode, attachListeners, removeNode } from 'react-native-web/dist/modules/useResponderEvents/ResponderSystem';
import { doNothing, NO, NO_VALUE, YES } from './idle';

type Config = Partial<Record<string, unknown>>;

const ids = new WeakMap<Element, number>();
let lastId = 0;

function idOf(node: Element): number {
  const id = ids.get(node) ?? ++lastId;
  ids.set(node, id);
  return id;
}

/** A view takes part in gestures when it may ask for them; the other handlers only follow from that. */
const asksForGestures = (config: Config) =>
  config.onStartShouldSetResponder != null ||
  config.onStartShouldSetResponderCapture != null ||
  config.onMoveShouldSetResponder != null ||
  config.onMoveShouldSetResponderCapture != null ||
  config.onScrollShouldSetResponder != null ||
  config.onScrollShouldSetResponderCapture != null ||
  config.onSelectionChangeShouldSetResponder != null ||
  config.onSelectionChangeShouldSetResponderCapture != null;

/** Registers the element with the gesture responder system for as long as it has handlers for it. */
export default function useResponderEvents(ref: RefObject<Element | null>, config: Config = {}) {
  'use no memo';
  const takesPart = asksForGestures(config);

  function register() {
    if (!ref.current) return;
    attachListeners();
    addNode(idOf(ref.current), ref.current, config);
  }
  useEffect(takesPart ? register : doNothing, takesPart ? [config] : NO_VALUE);

  function leaveAtTheEnd() {
    const node = ref.current;
    return () => void (node && removeNode(idOf(node)));
  }
  // Apart from the handlers: whoever leaves loses the gesture that is going on.
  useEffect(takesPart ? leaveAtTheEnd : doNothing, takesPart ? YES : NO);
}
