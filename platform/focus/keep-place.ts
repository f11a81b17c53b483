/** By then the app has led on by itself, such as to the title of the next step. */
const SETTLE_MS = 100;

/** Covered, said by itself, or in sight only while it has the focus, when it would cover what a mouse presses next. */
const SKIPPED = '[inert], [aria-hidden="true"], [aria-live], [data-testid="skip-link"]';

/** Has the focus only because its control is gone. */
let standIn: Element | null = null;

let focused: HTMLElement | null = null;
let focusedBefore: HTMLElement | null = null;

/** What opened a layer: the field that a layer begins with may have the focus already. */
export function findOpener(layer: Element): HTMLElement | null {
  const active = document.activeElement as HTMLElement | null;
  const opener = layer.contains(active) && active === focused ? focusedBefore : active;
  // It may have made room for the layer.
  return opener?.isConnected ? opener : null;
}

/** Nobody has chosen where the focus is, and it may be led on. */
export const isFocusFree = () => document.activeElement === document.body || document.activeElement === standIn;

/**
 * The last words before a place on the same screen or sheet. Reading on from there leads to what has come in that place, also
 * if it still loads. But not another control like the one that is gone, such as the "Remove" of the row before: the next
 * press would be one too many.
 */
function findWordsBefore(place: Range, gone: string): HTMLElement | null {
  const screen = (place.startContainer as Element).closest('[tabindex="-1"]');
  if (!screen) return null;
  const texts = document.createTreeWalker(screen, NodeFilter.SHOW_TEXT);
  let words: HTMLElement | null = null;
  while (texts.nextNode()) {
    const text = texts.currentNode;
    if (words && place.comparePoint(text, 0) > 0) break;
    const element = text.parentElement;
    if (!element || !/[^\s\u200b]/.test(text.nodeValue ?? '') || element.closest(SKIPPED)) continue;
    const control = element.closest<HTMLElement>('a[href], button');
    if (control?.textContent !== gone) words = control ?? element;
  }
  return words;
}

function isInSight(element: Element) {
  const { top, bottom } = element.getBoundingClientRect();
  return bottom >= 0 && top <= window.innerHeight;
}

/** Remembers where an element is; the function it returns moves the focus to what stands before that place. */
export function markPlace(element: Element): () => void {
  const place = document.createRange();
  // The page moves the range along, also when the element is removed.
  place.selectNode(element);
  const name = element.textContent;
  return () => {
    const words = findWordsBefore(place, name);
    // A list also lets go of rows that were scrolled away. The reader is elsewhere then.
    if (!words || !isInSight(words)) return;
    if (words.tabIndex < 0) {
      words.tabIndex = -1;
      words.style.outline = 'none';
      words.addEventListener('blur', () => words.removeAttribute('tabindex'), { once: true });
    }
    standIn = words;
    words.focus({ preventScroll: true });
  };
}

/**
 * For the browser: when the control with the focus is removed, such as a row's "Remove" or "Try again", the focus goes to
 * what stands before it. Otherwise a screen reader may start over at the top of the page.
 */
export function keepFocusPlace(): () => void {
  let focusPlace = () => {};
  const follow = ({ target }: FocusEvent) => {
    focusedBefore = focused;
    focused = target as HTMLElement;
    focusPlace = markPlace(focused);
  };
  const observer = new MutationObserver(() => {
    if (!focused || focused.isConnected) return;
    focused = null;
    setTimeout(() => document.activeElement === document.body && focusPlace(), SETTLE_MS);
  });
  document.addEventListener('focusin', follow);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => {
    document.removeEventListener('focusin', follow);
    observer.disconnect();
  };
}
