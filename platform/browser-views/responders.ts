import { addNode, attachListeners, removeNode } from 'react-native-web/dist/modules/useResponderEvents/ResponderSystem';

export type ResponderProps = Partial<Record<string, unknown>>;

const ids = new WeakMap<Element, number>();
let lastId = 0;

/** A view takes part in gestures when it may ask for them; the other handlers only follow from that. */
export const asksForGestures = (props: ResponderProps) =>
  props.onStartShouldSetResponder != null ||
  props.onStartShouldSetResponderCapture != null ||
  props.onMoveShouldSetResponder != null ||
  props.onMoveShouldSetResponderCapture != null ||
  props.onScrollShouldSetResponder != null ||
  props.onScrollShouldSetResponderCapture != null ||
  props.onSelectionChangeShouldSetResponder != null ||
  props.onSelectionChangeShouldSetResponderCapture != null;

/** Registers the element with the gesture responder system, or brings its handlers up to date. */
export function joinGestures(node: Element, handlers: ResponderProps) {
  const id = ids.get(node) ?? ++lastId;
  ids.set(node, id);
  attachListeners();
  addNode(id, node, handlers);
}

/** Ends the gesture that the element holds, too. */
export function leaveGestures(node: Element) {
  const id = ids.get(node);
  if (id !== undefined) removeNode(id);
  ids.delete(node);
}
