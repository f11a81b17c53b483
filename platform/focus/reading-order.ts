/** How long a list lies still before its rows are put in order. */
const REST_MS = 200;

/** The browser's `View` writes down which row of a long list it is. */
const ROWS = '[data-row]';

const numberOf = (row: HTMLElement) => Number(row.dataset.row);

/** Which row each element was when its list was last put in order. */
const known = new WeakMap<HTMLElement, number>();

const isUnchanged = (row: HTMLElement) => known.get(row) === numberOf(row);

/** Moves only the rows that were drawn anew: one that is moved loses the focus, a selected text and what was scrolled sideways. */
function sortRows(list: Element) {
  const rows = [...list.querySelectorAll<HTMLElement>(`:scope > ${ROWS}`)];
  rows.sort((one, other) => numberOf(one) - numberOf(other));
  const fixed = Math.max(rows.findIndex(isUnchanged), 0);
  rows.slice(0, fixed + 1).reduceRight((next, row) => {
    if (next.previousSibling !== row) next.before(row);
    return row;
  });
  rows.slice(fixed).reduce((last, row) => {
    if (last.nextSibling !== row && !isUnchanged(row)) last.after(row);
    return row;
  });
  for (const row of rows) known.set(row, numberOf(row));
}

function sortLists() {
  const lists = new Set([...document.querySelectorAll(ROWS)].map((row) => row.parentElement));
  for (const list of lists) if (list) sortRows(list);
}

/**
 * For the browser: a long list draws rows that were scrolled away anew at its other end, but leaves them where they stood
 * in the page. Tab and screen readers go by that, and would skip them.
 */
export function keepReadingOrder(): () => void {
  let rest: ReturnType<typeof setTimeout> | undefined;
  const sortBeforeTab = ({ key }: KeyboardEvent) => {
    if (key === 'Tab') sortLists();
  };
  const sortAtRest = () => {
    clearTimeout(rest);
    // A row that is moved during a press would lose it.
    rest = setTimeout(() => (document.querySelector(':active') ? sortAtRest() : sortLists()), REST_MS);
  };
  document.addEventListener('keydown', sortBeforeTab, true);
  document.addEventListener('scroll', sortAtRest, true);
  return () => {
    clearTimeout(rest);
    document.removeEventListener('keydown', sortBeforeTab, true);
    document.removeEventListener('scroll', sortAtRest, true);
  };
}
