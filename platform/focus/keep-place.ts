/** By then the app has led on by itself, such as to the title of the next step. */
const SETTLE_MS = 100;

/** Covered, said by itself, or in sight only while it has the focus, when it would cover what a mouse presses next. */
const SKIPPED = '[inert], [aria-hidden="true"], [aria-live], [data-testid="skip-link"]';

/** Has the focus only because its control is gone. */
let standIn: Element | null = null;

let focused: HTMLElement | null = null;
let focusedBefore: HTMLElement | null = null;

/** Leads to what stands before the control that had the focus last. */
let focusLastPlace = () => {};

/** The function it returns gives the focus back to what opened a layer, or to what stands before its place. */
export function findWayBack(layer: Element): () => void {
  const active = document.activeElement as HTMLElement | null;
  // What was pressed has just gone, such as the button of a booking that can't be made any more.
  if (active === document.body) return focusLastPlace;
  // The field that a layer begins with may have the focus already.
  const opener = layer.contains(active) && active === focused ? focusedBefore : active;
  // It may have made room for the layer.
  if (!opener?.isConnected) return () => {};
  const focusPlace = markPlace(opener);
  // What was pressed may be gone by then, such as the row of an account that was removed.
  return () => (opener.isConnected ? opener.focus({ preventScroll: true }) : focusPlace());
}

/** Nobody has chosen where the focus is, and it may be led on. */
export const isFocusFree = () => document.activeElement === document.body || document.activeElement === standIn;

/** What holds the texts of a screen or sheet, from its top; with `end`, of those before that element. */
function findTexts(screen: Element, end?: Element): HTMLElement[] {
  const found: HTMLElement[] = [];
  const texts = document.createTreeWalker(screen, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const text = texts.currentNode;
    if (end && end.compareDocumentPosition(text) !== Node.DOCUMENT_POSITION_PRECEDING) break;
    if (text.parentElement && /[^\s\u200b]/.test(text.nodeValue ?? '')) found.push(text.parentElement);
  }
  return found;
}

/** What isn't drawn, such as another tab's form, measures 0. */
function isInSight(element: Element) {
  const { top, bottom } = element.getBoundingClientRect();
  return bottom > 0 && top <= window.innerHeight;
}

const controlAround = (text: Element) => text.closest<HTMLElement>('a[href], button');

/**
 * Remembers where an element is; the function it returns moves the focus to the last words before it that are still there,
 * or to the first ones if all are new. Reading on from them leads to what has come in that place, also if it still loads.
 * But not to another control like the one that is gone, such as the "Remove" of the row before: the next press would be one
 * too many.
 */
export function markPlace(element: Element): () => void {
  const name = element.textContent;
  const screen = element.parentElement?.closest('[tabindex="-1"]');
  if (!screen) return () => {};
  const before = findTexts(screen, element);
  const canLead = (text: HTMLElement) =>
    text.isConnected && !text.closest(SKIPPED) && controlAround(text)?.textContent !== name && isInSight(text);
  return () => {
    const text = before.findLast(canLead) ?? findTexts(screen).find(canLead);
    if (!text) return;
    const words = controlAround(text) ?? text;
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
  let isSeen = true;
  const sight = new IntersectionObserver((changes) => {
    isSeen = changes.at(-1)?.isIntersecting ?? isSeen;
  });
  const follow = ({ target }: FocusEvent) => {
    focusedBefore = focused;
    focused = target as HTMLElement;
    focusLastPlace = markPlace(focused);
    isSeen = true;
    sight.disconnect();
    sight.observe(focused);
  };
  const observer = new MutationObserver(() => {
    if (!focused || focused.isConnected) return;
    focused = null;
    // A list also lets go of rows that were scrolled away. The reader is elsewhere then.
    if (isSeen) setTimeout(() => document.activeElement === document.body && focusLastPlace(), SETTLE_MS);
  });
  document.addEventListener('focusin', follow);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => {
    document.removeEventListener('focusin', follow);
    observer.disconnect();
    sight.disconnect();
  };
}
