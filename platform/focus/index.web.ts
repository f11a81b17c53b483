import { ABOVE_LAYERS } from './above-layers';
import { findWayBack, isFocusFree } from './keep-place';
import type { HoldFocus, KeepOut, LendFocus, ObserveFocusLeaving, ReadFrom, ReadStep } from './types';

/** How many layers keep an element out of reach. */
const holds = new Map<Element, number>();

interface OpenLayer {
  view: Element;
  /** What it keeps out of reach. */
  held: Set<Element>;
  takeFocus: () => void;
  giveFocusBack: () => void;
}

/** In the order in which they opened. */
const openLayers = new Set<OpenLayer>();

function moveFocus(layer: HTMLElement, first: HTMLElement, outside: Element[]) {
  const wayBack = findWayBack(layer);
  const below = [...openLayers].at(-1);
  const own: OpenLayer = {
    view: layer,
    held: new Set(outside.filter(hold)),
    takeFocus: () => first.focus({ preventScroll: true }),
    giveFocusBack() {
      // Both layers may close at once, such as a search and the map that confirms its result.
      if (below && !openLayers.has(below)) below.giveFocusBack();
      else wayBack();
    },
  };
  openLayers.add(own);
  if (!layer.contains(document.activeElement)) own.takeFocus();

  return () => {
    const top = [...openLayers].at(-1);
    openLayers.delete(own);
    for (const element of own.held) release(element);
    const focused = document.activeElement as HTMLElement | null;
    if (!isFocusFree() && !layer.contains(focused)) return;
    // If nothing can take it yet, the next layer that closes gives it back.
    focused?.blur();
    // One that opened over this one, such as the message that a payment failed, was out of reach until now.
    if (top !== own) top?.takeFocus();
    if (isFocusFree()) own.giveFocusBack();
  };
}

/** Layers are drawn in the order in which they stand on the page. */
const isAbove = (view: Element, layer: Element) =>
  (layer.compareDocumentPosition(view) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;

export const holdFocus: HoldFocus = (layerView, firstView) => {
  const layer = layerView as unknown as HTMLElement;
  let outside = elementsOutside(layer);
  // Several may open at once, such as two sheets that come back from beneath another screen. If each kept the other out of
  // reach, the member could press nothing: only the one on top may.
  for (const { view, held } of openLayers) {
    if (isAbove(view, layer)) outside = outside.filter((element) => !element.contains(view));
    else for (const element of held) if (element.contains(layer) && held.delete(element)) release(element);
  }
  return moveFocus(layer, firstView as unknown as HTMLElement, outside);
};

export const lendFocus: LendFocus = (view) => {
  const element = view as unknown as HTMLElement;
  return moveFocus(element, element, []);
};

export const keepOut: KeepOut = (view) => {
  const element = view as unknown as HTMLElement;
  const isHeld = hold(element);
  return () => {
    if (isHeld) release(element);
  };
};

export const readFrom: ReadFrom = (start) => {
  if (!isFocusFree()) return;
  const element = start as unknown as HTMLElement;
  element.tabIndex = -1;
  element.style.outline = 'none';
  element.focus({ preventScroll: true });
};

export const readStep: ReadStep = (start) => {
  const focused = document.activeElement as HTMLElement | null;
  // A field may be the new step's own, and has begun to take what is typed.
  if (focused?.matches('button')) focused.blur();
  readFrom(start);
};

export const observeFocusLeaving: ObserveFocusLeaving = (view, onLeave) => {
  const element = view as unknown as HTMLElement;
  const check = () => {
    const focused = document.activeElement;
    if (focused?.matches(':focus-visible') && !element.contains(focused)) onLeave();
  };
  document.addEventListener('focusin', check);
  return () => document.removeEventListener('focusin', check);
};

/** Everything on the page that neither holds the layer nor lies in it. */
function elementsOutside(layer: HTMLElement): Element[] {
  const outside: Element[] = [];
  for (let inner: Element = layer; inner.parentElement; inner = inner.parentElement) {
    if (inner === document.body) break;
    for (const sibling of inner.parentElement.children) {
      if (sibling !== inner && !sibling.hasAttribute(ABOVE_LAYERS)) outside.push(sibling);
    }
  }
  return outside;
}

/** False for what is out of reach already, such as a covered screen, and must stay so afterwards. */
function hold(element: Element): boolean {
  if (!holds.has(element) && element.hasAttribute('inert')) return false;
  holds.set(element, (holds.get(element) ?? 0) + 1);
  element.setAttribute('inert', '');
  return true;
}

function release(element: Element) {
  const left = (holds.get(element) ?? 1) - 1;
  if (left > 0) {
    holds.set(element, left);
    return;
  }
  holds.delete(element);
  element.removeAttribute('inert');
}
