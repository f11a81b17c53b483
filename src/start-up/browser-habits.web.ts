import { moveByKey } from '@kit/controls/press/arrow-keys';
import { keepFocusPlace } from '@platform/focus/keep-place';
import { keepReadingOrder } from '@platform/focus/reading-order';
import { scrollerOf } from '@platform/focus/scroller-of';

/** Whether much of the element is out of sight: below the window, or behind a bar that floats over its page. */
function isHidden(element: Element, scroller: Element): boolean {
  const { left, top, width, height } = element.getBoundingClientRect();
  return [0.25, 0.5, 0.75].some((share) => {
    const y = top + height * share;
    if (y < 0 || y > window.innerHeight) return true;
    const front = document.elementFromPoint(left + width / 2, y);
    return front !== null && !scroller.contains(front) && !front.contains(scroller);
  });
}

function reveal(focused: Element) {
  const scroller = scrollerOf(focused);
  if (!scroller || !isHidden(focused, scroller)) return;
  const view = scroller.getBoundingClientRect();
  const { top, height } = focused.getBoundingClientRect();
  const middle = (Math.max(0, view.top) + Math.min(window.innerHeight, view.bottom)) / 2;
  scroller.scrollTop += top + height / 2 - middle;
}

/**
 * A browser scrolls to what gets the focus, but counts what lies behind the tab bar as seen. Only keys need this: a page
 * that moves under a press loses it, and a closing sheet still covers what it gives the focus back to.
 */
function revealNextFocus({ key }: KeyboardEvent) {
  if (!/^(Tab|Arrow)/.test(key)) return;
  const before = document.activeElement;
  // The browser moves the focus and scrolls only after the event.
  requestAnimationFrame(() => {
    const focused = document.activeElement;
    if (!focused || focused === before) return;
    // In a row of cards, the browser is content with a strip of one.
    if (scrollerOf(focused, 'overflowX')) focused.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    reveal(focused);
  });
}

function moveInGroup(event: KeyboardEvent) {
  const entry = event.target instanceof Element ? event.target.closest('[role="radio"], [role="tab"]') : null;
  const group = entry?.closest('[role="radiogroup"], [role="tablist"]');
  // Some groups move the focus in their own way.
  if (group && !event.defaultPrevented && /^(Arrow|Home|End)/.test(event.key)) moveByKey(group, event);
}

/** By how much of its height a key moves the page. */
const SCROLL_STEPS: Partial<Record<string, number>> = {
  PageDown: 0.9,
  PageUp: -0.9,
  ' ': 0.9,
  ArrowDown: 0.1,
  ArrowUp: -0.1,
};

/** A browser scrolls only what lies around the focus, and the tab bar or a screen that has just opened lies around nothing. */
function scrollByKey(event: KeyboardEvent) {
  const step = SCROLL_STEPS[event.key];
  const isShortcut = event.altKey || event.ctrlKey || event.metaKey || event.shiftKey;
  if (!step || isShortcut || event.defaultPrevented) return;
  const focused = document.activeElement ?? document.body;
  const isControl = !focused.matches('body, [tabindex="-1"]:not(a, button)');
  if (scrollerOf(focused) || (isControl && !event.key.startsWith('Page'))) return;
  const middle = document.elementFromPoint(window.innerWidth / 2, window.innerHeight / 2);
  const page = middle && scrollerOf(middle);
  if (!page) return;
  event.preventDefault();
  page.scrollBy({ top: step * page.clientHeight });
}

function focusLabeledField({ target }: MouseEvent) {
  const id = target instanceof Element && target.closest('[id]')?.id;
  if (!id) return;
  const name = `[aria-labelledby="${CSS.escape(id)}"]`;
  document.querySelector<HTMLElement>(`input${name}, textarea${name}`)?.focus();
}

/** What a page's own labels, radios, tabs and scrolling do for mouse and keyboard, for the app's controls. */
export function startBrowserHabits(): () => void {
  // Before the controls, which may move the focus themselves.
  document.addEventListener('keydown', revealNextFocus, true);
  document.addEventListener('keydown', moveInGroup);
  document.addEventListener('keydown', scrollByKey);
  document.addEventListener('click', focusLabeledField);
  const endings = [keepFocusPlace(), keepReadingOrder()];
  return () => {
    for (const end of endings) end();
    document.removeEventListener('keydown', revealNextFocus, true);
    document.removeEventListener('keydown', moveInGroup);
    document.removeEventListener('keydown', scrollByKey);
    document.removeEventListener('click', focusLabeledField);
  };
}
