/** For the browser: the closest part of the page around an element that scrolls up and down, or sideways. */
export function scrollerOf(element: Element, direction: 'overflowY' | 'overflowX' = 'overflowY'): Element | null {
  let parent = element.parentElement;
  while (parent && !/auto|scroll/.test(getComputedStyle(parent)[direction])) parent = parent.parentElement;
  return parent;
}
