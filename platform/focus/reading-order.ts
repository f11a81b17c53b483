/** How long a list lies still before its rows are put in order. */
const REST_MS = 200;

/** The browser's `View` writes down which row of a long list it is. */
const ROWS = '[data-row]';

const numberOf = (row?: HTMLElement) => Number(row?.dataset.row);

/** Which row each element was when its list was last put in order. */
const known = new WeakMap<HTMLElement, number>();

/**
 * A row that is moved loses the focus, pauses its video and goes back to the start of what was scrolled sideways in it. One
 * that was just drawn anew has none of this yet.
 */
function worthOf(row: HTMLElement) {
  if (row.contains(document.activeElement)) return 1_000_000;
  return known.get(row) === numberOf(row) ? 1000 : 1;
}

interface Run {
  worth: number;
  /** The last one first. */
  rows: HTMLElement[];
}

const findBest = (runs: Run[]) =>
  runs.reduce((one, other) => (other.worth > one.worth ? other : one), { worth: 0, rows: [] });

/** Of the rows that stand in order already, those that are worth most. */
function findFixed(rows: HTMLElement[]) {
  const runs: Run[] = [];
  for (const row of rows) {
    const before = findBest(runs.filter((run) => numberOf(run.rows[0]) < numberOf(row)));
    runs.push({ worth: before.worth + worthOf(row), rows: [row, ...before.rows] });
  }
  return findBest(runs).rows;
}

function sortRows(list: Element) {
  const rows = [...list.querySelectorAll<HTMLElement>(`:scope > ${ROWS}`)];
  const fixed = findFixed(rows);
  rows.sort((one, other) => numberOf(one) - numberOf(other));
  rows.reduceRight<HTMLElement | null>((next, row) => {
    if (!fixed.includes(row)) list.insertBefore(row, next);
    known.set(row, numberOf(row));
    return row;
  }, null);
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
