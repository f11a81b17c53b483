import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { getDateOptions, getDefaultPicks, keepPicksCurrent, toPlaceClock, toTableVisit } from './picks';

const OPEN = { opens: '12:00', closes: '23:00' };
/** Closed on Fridays. */
const HOURS = [OPEN, OPEN, OPEN, OPEN, OPEN, null, OPEN];

// December 17, 2026 is a Thursday.
test.each([
  ['2026-12-17T09:10', {}, '2 2026-12-17 18:30'],
  ['2026-12-17T19:50', {}, '2 2026-12-17 20:00'],
  ['2026-12-17T22:10', {}, '2 2026-12-19 18:30'],
  ['2026-12-17T22:10', { diningPartySize: '4', diningReservationDate: '2026-12-20' }, '4 2026-12-20 18:30'],
  ['2026-12-17T09:10', { diningReservationDate: '2027-02-14' }, '2 2027-02-14 18:30'],
  ['2026-12-17T09:10', { diningReservationDate: '2027-02-31' }, '2 2026-12-17 18:30'],
  ['2026-12-17T09:10', { diningReservationTime: '9:45', diningPartySize: 99 }, '2 2026-12-17 09:30'],
  ['2026-12-17T09:10', { diningReservationDate: '2025-01-01', diningReservationTime: '77:00' }, '2 2026-12-17 18:30'],
])('at %s, after a choice of %p, the pickers start at %s', (clock, visit, picks) => {
  const now = parseInTimezone(clock, 'America/Chicago');
  expect(Object.values(getDefaultPicks(now, HOURS, visit)).join(' ')).toBe(picks);
});

test('a day that has passed on an open page gives way to the next chance', () => {
  const picks = { partySize: '4', date: '2026-12-17', time: '20:00' };
  expect(keepPicksCurrent(picks, '2026-12-17', HOURS)).toBe(picks);
  // Closed that Friday.
  expect(keepPicksCurrent(picks, '2026-12-18', HOURS)).toEqual({ partySize: '4', date: '2026-12-19', time: '18:30' });
});

test('the days on offer are the restaurant’s own, over two weeks and a change of clocks', () => {
  const days = getDateOptions(parseInTimezone('2026-10-25T23:30', 'America/New_York'));
  expect(days).toHaveLength(15);
  expect(days.slice(0, 3)).toEqual([
    { id: '2026-10-25', label: 'Today' },
    { id: '2026-10-26', label: 'Tomorrow' },
    { id: '2026-10-27', label: 'Oct 27' },
  ]);
  expect(days.at(-1)?.id).toBe('2026-11-08');
  const withLater = getDateOptions(parseInTimezone('2026-10-25T23:30', 'America/New_York'), '2026-11-26');
  expect(withLater).toEqual([...days, { id: '2026-11-26', label: 'Nov 26' }]);
  const seenFromAfar = getDateOptions(parseInTimezone('2026-10-25T23:30', 'America/New_York'), '', '2026-10-26');
  expect(seenFromAfar.slice(0, 2).map(({ label }) => label)).toEqual(['Oct 25', 'Oct 26']);
});

test('a time from Nearby moves to the restaurant’s clock', () => {
  const start = parseInTimezone('2026-12-17T22:30', 'America/New_York');
  const onDevice = new Date(start.getTime());
  const visit = {
    diningReservationDate: formatDate(onDevice, 'YYYY-MM-DD'),
    diningReservationTime: formatDate(onDevice, 'HH:mm'),
  };
  expect(toPlaceClock(visit, 'Asia/Tokyo')).toEqual({
    diningReservationDate: '2026-12-18',
    diningReservationTime: '12:30',
  });
});

test.each([{}, { diningReservationDate: '2026-12-17' }, { diningPartySize: 4 }])(
  'without a time from Nearby, %p stays as it is',
  (visit) => expect(toPlaceClock(visit, 'Asia/Tokyo')).toEqual(visit),
);

test.each([
  ['19:30', '7:15PM', '2026-12-31 19:15'],
  ['11:00', '12:00PM', '2026-12-31 12:00'],
  ['11:00', '11:30PM', '2026-12-31 23:30'],
  ['22:30', '12:15AM', '2027-01-01 00:15'],
  ['22:30', 'later', '2026-12-31 22:30'],
  ['22:30', undefined, '2026-12-31 22:30'],
])('of a search for %s, the free table at %s is on %s', (searched, slot, visit) =>
  expect(Object.values(toTableVisit(`2026-12-31T${searched}-05:00`, slot)).join(' ')).toBe(visit),
);
