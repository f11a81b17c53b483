import { parseInTimezone } from '@core/services/time/date-time';
import {
  applyDefaultDiningTime,
  formatTime,
  getDefaultDiningTime,
  getDefaultTimeId,
  getTimeWindow,
} from './reservation-times';

const ZONES = ['America/Los_Angeles', 'Asia/Tokyo'];

test.each([
  ['18:07:59', '18:00', '18:00', '22:00'],
  ['18:08:00', '18:00', '18:15', '22:15'],
  ['18:44:00', '18:30', '18:45', '22:45'],
  ['10:15:00', '10:30', '10:15', '14:15'],
  ['10:45:00', '11:00', '10:45', '14:45'],
  ['23:50:00', '00:00', '23:45', '03:45'],
  ['23:58:00', '00:00', '23:45', '03:45'],
])('at %s the time picker starts at %s and a listing searches from %s to %s', (clock, timeId, start, end) => {
  for (const zone of ZONES) {
    const now = parseInTimezone(`2026-12-17T${clock}`, zone);
    const range = getDefaultDiningTime(now);
    const onClock = (time = '') => parseInTimezone(time, zone).format('HH:mm');
    expect([getDefaultTimeId(now), onClock(range.startDateTime), onClock(range.endDateTime)]).toEqual([
      timeId,
      start,
      end,
    ]);
    expect(range.startDateTime).toMatch(/:00\.000Z$/);
  }
});

test.each(['2026-03-08', '2026-11-01'])('on %s, when the clocks change, the window isn’t an hour off', (day) => {
  const now = parseInTimezone(`${day}T18:08`, 'America/New_York');
  const { startDateTime } = getDefaultDiningTime(now);
  expect(parseInTimezone(startDateTime, 'America/New_York').format('YYYY-MM-DD HH:mm')).toBe(`${day} 18:15`);
});

test('only a listing’s window that is off the quarter hour is replaced, and it keeps its length', () => {
  const filtersAt = (startDateTime: string, endDateTime?: string) => ({
    campaignIds: [1],
    diningFilters: { benefits: ['a'], reservationTime: { startDateTime, endDateTime } },
  });
  const onQuarter = filtersAt('2026-12-17T19:30:20.000Z', '2026-12-17T21:00:00.000Z');
  expect(applyDefaultDiningTime(onQuarter, true)).toBe(onQuarter);
  expect(applyDefaultDiningTime(filtersAt('2026-12-17T19:37:00Z', '2026-12-17T21:07:00Z'), true)).toEqual(
    filtersAt('2026-12-17T19:30:00.000Z', '2026-12-17T21:00:00.000Z'),
  );
  expect(applyDefaultDiningTime(filtersAt('2026-12-17T19:38:00Z'), true)).toEqual(
    filtersAt('2026-12-17T19:45:00.000Z', '2026-12-17T23:45:00.000Z'),
  );
  const none: { campaignIds: number[]; diningFilters?: object } = { campaignIds: [1] };
  expect(applyDefaultDiningTime(none, false)).toBe(none);
  expect(applyDefaultDiningTime(none, true)).toEqual({
    campaignIds: [1],
    diningFilters: { reservationTime: getDefaultDiningTime() },
  });
});

test.each([
  ['2026-12-17', '19:30', '2026-12-17T19:30:00', '2026-12-17T22:30:00'],
  ['2026-12-17', '22:30', '2026-12-17T22:30:00', '2026-12-18T01:30:00'],
  // The hour that clocks skip on this day is no matter for a time without a zone.
  ['2026-03-08', '02:30', '2026-03-08T02:30:00', '2026-03-08T05:30:00'],
  ['2026-12-17', '19', '2026-12-17T00:00:00', '2026-12-17T03:00:00'],
  [undefined, '19:30', '2026-12-20T19:30:05', '2026-12-20T22:30:05'],
  ['soon', '19:30', '2026-12-20T08:10:05', '2026-12-20T11:10:05'],
  ['2026-12-17', 'x:y', '2026-12-20T08:10:05', '2026-12-20T11:10:05'],
])('date %s and time %s search tables from %s to %s', (date, time, startTime, endTime) => {
  for (const zone of ZONES) {
    const now = parseInTimezone('2026-12-20T08:10:05', zone);
    expect(getTimeWindow(date, time, undefined, now)).toEqual({ startTime, endTime });
  }
});

test('a table’s time reads as on the restaurant’s clock', () => {
  expect(['2026-12-17T19:30:00-05:00', '2026-12-17T00:05:00+09:00'].map(formatTime)).toEqual(['7:30 PM', '12:05 AM']);
});
