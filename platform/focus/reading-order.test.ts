import { keepReadingOrder } from './reading-order';

const draw = (numbers: number[]) => {
  document.body.innerHTML = `<div>${numbers.map((row) => `<div data-row="${row}"><button></button></div>`).join('')}</div>`;
  return document.body.firstElementChild as HTMLElement;
};
const rowsOf = (list: HTMLElement) => [...list.children] as HTMLElement[];
const numbersOf = (rows: HTMLElement[]) => rows.map(({ dataset }) => Number(dataset.row));

/** Puts the lists in order, and tells which rows were moved. */
function sort(list: HTMLElement) {
  const observer = new MutationObserver(() => {});
  observer.observe(list, { childList: true });
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab' }));
  const moved = observer.takeRecords().flatMap(({ addedNodes }) => [...addedNodes] as HTMLElement[]);
  return numbersOf(moved).sort((one, other) => one - other);
}

let end = () => {};
beforeEach(() => {
  end = keepReadingOrder();
});
afterEach(() => end());

test('a list moves only the rows that it has drawn anew, however many they are', () => {
  const list = draw([0, 1, 2, 3, 4, 5, 6, 7]);
  expect(sort(list)).toEqual([]);
  for (const row of rowsOf(list).slice(0, 6)) row.dataset.row = String(Number(row.dataset.row) + 8);
  expect(sort(list)).toEqual([8, 9, 10, 11, 12, 13]);
  expect(numbersOf(rowsOf(list))).toEqual([6, 7, 8, 9, 10, 11, 12, 13]);
});

test('a row that the focus is left in moves in place of those in sight once it is drawn anew', () => {
  const list = draw([0, 1, 2, 3, 4]);
  sort(list);
  const first = list.firstElementChild as HTMLElement;
  first.querySelector('button')?.focus();
  first.dataset.row = '5';
  expect(sort(list)).toEqual([5]);
  expect(numbersOf(rowsOf(list))).toEqual([1, 2, 3, 4, 5]);
});

test('rows in sight stay when the last one is drawn anew before them, behind a spare one that the list has kept', () => {
  const list = draw([3, 10, 11, 12, 13]);
  sort(list);
  (list.lastElementChild as HTMLElement).dataset.row = '9';
  expect(sort(list)).toEqual([9]);
  expect(numbersOf(rowsOf(list))).toEqual([3, 9, 10, 11, 12]);
});
