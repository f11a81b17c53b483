import { groupByTerminal, sanitizeSearchInput } from './rules';
import type { Lounge } from './types';

test.each([
  ["  <John> 'Kennedy' ", 'John Kennedy'],
  ['" JFK"', 'JFK'],
  [7, ''],
])('the search text %j is sent as "%s"', (typed, sent) => {
  expect(sanitizeSearchInput(typed)).toBe(sent);
});

test('each terminal has one header, whatever the order of the lounges', () => {
  const lounges = ['Terminal 4', 'Terminal 8', 'Terminal 4'].map(
    (terminal, id) => ({ id: `${id}`, terminal }) as Lounge,
  );
  const labels = groupByTerminal(lounges).map((item) => (item.type === 'terminal' ? item.terminal : item.lounge.id));
  expect(labels).toEqual(['Terminal 4', '0', '2', 'Terminal 8', '1']);
});
