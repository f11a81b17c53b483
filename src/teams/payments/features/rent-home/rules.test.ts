import { dueNote } from './rules';

test.each([
  ['2027-01-01', 'Due in 6 days', 'soon'],
  ['2026-12-27', 'Due tomorrow', 'soon'],
  ['2026-12-26', 'Due today', 'soon'],
  ['2026-12-24', '2 days late', 'late'],
  ['2027-02-01', 'Due in 37 days', 'calm'],
])('a charge of %s: %s', (date, text, tone) => {
  const lateInTheEvening = new Date(2026, 11, 26, 23, 30).getTime();
  expect(dueNote([{ date: '2027-03-01' }, { date }, {}], lateInTheEvening)).toEqual({ text, tone });
});
