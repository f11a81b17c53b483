import { maskDateEntry } from './date-entry';

test.each([
  ['12/25/2020', '12/5/2020', '12/152/020', '12/15/2020', 'the 2 of 25 is deleted, then 1 typed'],
  ['12/25/2020', '1/25/2020', '112/52/020', '11/25/2020', 'the 2 of 12 is deleted, then 1 typed'],
  ['12/25/2020', '12/1/2020', '12/152/020', '12/15/2020', '25 is selected, then 15 typed'],
])('%s can be corrected in its middle: %#', (former, first, second, corrected) => {
  expect(maskDateEntry(second, maskDateEntry(first, former))).toBe(corrected);
});

test('a date that is pasted over another one keeps its month and day', () => {
  expect(maskDateEntry('1/5/1990', '01/06/1990')).toBe('01/05/1990');
});

test.each(['17 APR 1991', 'April 17, 1991', 'Apr. 17th, 1991', '1991-04-17', '4/17/1991'])(
  '%s can be pasted, or scanned from a document',
  (text) => {
    expect(maskDateEntry(text)).toBe('04/17/1991');
    expect(maskDateEntry(text, '04/1')).toBe('04/17/1991');
  },
);
