import { scrollerOf } from '@platform/focus/scroller-of';
import type { HostInstance } from 'react-native';

const CONTROLS = 'a[href], button, input, select, textarea, [tabindex="0"]';
/** Controls that are left before the view when its content is asked for: it takes a moment to appear. */
const LEAD = 4;
/** A section that has just mounted still loads. */
const SETTLE_MS = 300;

/** Calls `onNear` when Tab has nearly reached the view: it would leave the page at its last control. */
export function observeFocusNear(view: HostInstance, onNear: () => void): () => void {
  const mark = view as unknown as Element;
  const isBefore = (control: Element) =>
    Boolean(control.compareDocumentPosition(mark) & Node.DOCUMENT_POSITION_FOLLOWING);

  function check() {
    const focused = document.activeElement;
    const scroller = scrollerOf(mark);
    // A press of the mouse moves the focus too, and whoever uses one scrolls.
    if (!focused?.matches(':focus-visible') || !scroller?.contains(focused) || !isBefore(focused)) return;
    const before = [...scroller.querySelectorAll(CONTROLS)].filter(isBefore);
    if (before.slice(-LEAD).includes(focused)) onNear();
  }

  const timer = setTimeout(check, SETTLE_MS);
  document.addEventListener('focusin', check);
  return () => {
    clearTimeout(timer);
    document.removeEventListener('focusin', check);
  };
}

export const observeFocusBeforeRoom = observeFocusNear;
