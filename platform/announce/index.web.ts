import { ABOVE_LAYERS } from '../focus/above-layers';

let region: HTMLElement | undefined;

/** Has a screen reader say a text without moving the focus. */
export function announce(text: string) {
  const isNew = !region?.isConnected;
  region = isNew ? addRegion() : region;
  // Readers follow changes of a region they know: one that was added this moment gets its text a little later.
  setTimeout(() => say(text), isNew ? 120 : 0);
}

function say(text: string) {
  if (!region) return;
  // The same text twice would be no change and stay unsaid.
  region.textContent = region.textContent === text ? `${text}\u00a0` : text;
}

function addRegion() {
  const element = document.createElement('div');
  element.setAttribute('role', 'status');
  element.setAttribute(ABOVE_LAYERS, '');
  Object.assign(element.style, {
    position: 'fixed',
    width: '1px',
    height: '1px',
    overflow: 'hidden',
    clipPath: 'inset(50%)',
    whiteSpace: 'nowrap',
  });
  document.body.append(element);
  return element;
}
