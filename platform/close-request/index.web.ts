const listeners: Array<() => boolean> = [];

/** The part of the browser's navigation interface that is used here. Some browsers lack it; Escape still works there. */
interface BrowserNavigation extends EventTarget {
  currentEntry: { index: number } | null;
}

interface NavigateEvent extends Event {
  navigationType: string;
  userInitiated: boolean;
  destination: { index: number };
}

/**
 * Hears the member's wish to leave what lies on top: Escape, or the browser's back button. The newest is asked first; one
 * that gives false leaves it to those before.
 */
export function onCloseRequest(close: () => boolean): () => void {
  if (listeners.length === 0) listen();
  listeners.push(close);
  return () => {
    const place = listeners.lastIndexOf(close);
    if (place >= 0) listeners.splice(place, 1);
    if (listeners.length === 0) stopListening();
  };
}

function navigation() {
  return (globalThis as { navigation?: BrowserNavigation }).navigation;
}

const isTaken = () => [...listeners].reverse().some((close) => close());

/** On the way down: text fields keep the keys that were pressed in them from whatever lies around. */
const onTheWayDown = { capture: true };

function listen() {
  document.addEventListener('keydown', onKeyDown, onTheWayDown);
  navigation()?.addEventListener('navigate', onNavigate);
}

function stopListening() {
  document.removeEventListener('keydown', onKeyDown, onTheWayDown);
  navigation()?.removeEventListener('navigate', onNavigate);
}

function onKeyDown(event: KeyboardEvent) {
  if (event.key !== 'Escape') return;
  // Here the key belongs to somebody else: to words that are being put together, or to the browser's own dialog.
  if (event.isComposing || (event.target as Element | null)?.closest?.('dialog[open]')) return;
  if (isTaken()) event.preventDefault();
}

function onNavigate(event: Event) {
  const { navigationType, userInitiated, destination, cancelable } = event as NavigateEvent;
  const isBack = navigationType === 'traverse' && destination.index < (navigation()?.currentEntry?.index ?? 0);
  // The app's own steps back go through: they leave the whole screen on purpose.
  if (!isBack || !userInitiated || !cancelable) return;
  if (isTaken()) event.preventDefault();
}
