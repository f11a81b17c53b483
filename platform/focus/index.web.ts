import { ABOVE_LAYERS } from './above-layers';
import type { HoldFocus, KeepOut, LendFocus, ObserveFocusLeaving } from './types';

/** How many layers keep an element out of reach. */
const holds = new Map<Element, number>();

function moveFocus(layer: HTMLElement, first: HTMLElement, outside: Element[]) {
  const opener = document.activeElement;
  for (const element of outside) hold(element);
  if (!layer.contains(document.activeElement)) first.focus({ preventScroll: true });

  return () => {
    for (const element of outside) release(element);
    const focused = document.activeElement;
    const isFree = !focused || focused === document.body || layer.contains(focused);
    if (isFree && opener instanceof HTMLElement && opener.isConnected) opener.focus({ preventScroll: true });
  };
}

export const holdFocus: HoldFocus = (layerView, firstView) => {
  const layer = layerView as unknown as HTMLElement;
  return moveFocus(layer, firstView as unknown as HTMLElement, elementsOutside(layer));
};

export const lendFocus: LendFocus = (view) => {
  const element = view as unknown as HTMLElement;
  return moveFocus(element, element, []);
};

export const keepOut: KeepOut = (view) => {
  const element = view as unknown as HTMLElement;
  hold(element);
  return () => release(element);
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

function hold(element: Element) {
  holds.set(element, (holds.get(element) ?? 0) + 1);
  element.setAttribute('inert', '');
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
