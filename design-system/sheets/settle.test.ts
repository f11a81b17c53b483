import { settle, UNSETTLED } from './settle';

/** Rests one after the other, as [what listeners hear, event]. */
function rests(settled: number[], topIndex: number, closeAtLowestDetent = false) {
  let memory = UNSETTLED;
  return settled.map((index) => {
    const settlement = settle(memory, index, topIndex, closeAtLowestDetent);
    memory = settlement.memory;
    return [settlement.index, settlement.event];
  });
}

test.each([
  [
    'each callback once a change',
    [0, 1, 2, -1, -1, 0],
    3,
    false,
    [[0, 'opened'], [1], [2], [-1, 'closed'], [-1], [0, 'opened']],
  ],
  ['past the top detent', [5], 3, false, [[3, 'opened']]],
  [
    'the lowest detent keeps open until it was left once',
    [0, 0, 1, 0, 0],
    3,
    true,
    [[0, 'opened'], [0], [1], [-1, 'closed'], [-1]],
  ],
  ['the lowest detent does not close unless asked', [1, 0], 3, false, [[1, 'opened'], [0]]],
])('%s', (_, settled, topIndex, closes, expected) => {
  expect(rests(settled, topIndex, closes)).toEqual(expected.map(([index, event]) => [index, event]));
});

test('knows whether it rests below its top detent', () => {
  expect(settle(UNSETTLED, 2, 3, false).isBelowTop).toBe(true);
  expect(settle(UNSETTLED, 3, 3, false).isBelowTop).toBe(false);
  expect(settle(UNSETTLED, -1, 0, false).isBelowTop).toBe(false);
});
