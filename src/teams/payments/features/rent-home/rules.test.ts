import { dueNote } from './rules';

test.each([
  ['2027-01-01', 'Due in 6 days', 'soon'],
  ['2026-12-27', 'Due tomorrow', 'soon'],
  ['2026-12-26', 'Due today', 'soon'],
  ['2026-12-24', '2 days late', 'late'],
  ['2027-02-01', 'Due in 37 days', 'calm'],
])('a charge of %s: %s', (date, text, tone) => {
  const lateInTheEvening = Date.parse('2026-12-26T23:30:00-05:00');
  expect(dueNote([{ date: '2027-03-01' }, { date }, {}], lateInTheEvening)).toEqual({ text, tone });
});

test('rent is late once its day has ended in New York, also on a device further west', () => {
  const charges = [{ date: '2027-01-01' }];
  expect(dueNote(charges, Date.parse('2027-01-01T20:59:00-08:00'))?.text).toBe('Due today');
  expect(dueNote(charges, Date.parse('2027-01-01T21:30:00-08:00'))?.text).toBe('Due yesterday');
});
