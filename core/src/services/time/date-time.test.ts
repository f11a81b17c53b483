import { addDays } from 'date-fns/addDays';
import { addMinutes } from 'date-fns/addMinutes';
import { startOfDay } from 'date-fns/startOfDay';
import { toRFC3339 } from './date-formats';
import { formatDate } from './date-pattern';
import { parseInTimezone } from './date-time';

const read = (text: string, zone?: string) => {
  const date = parseInTimezone(text, zone);
  return [date.toISOString(), date.offset, date.format('YYYY-MM-DD HH:mm')];
};

test.each<[string, string, string | undefined, string, number, string]>([
  ['winter', '2025-01-15T09:30:00', undefined, '2025-01-15T14:30:00.000Z', -300, '2025-01-15 09:30'],
  ['summer', '2025-07-15 09:30', undefined, '2025-07-15T13:30:00.000Z', -240, '2025-07-15 09:30'],
  ['a date alone', '2025-07-15', undefined, '2025-07-15T04:00:00.000Z', -240, '2025-07-15 00:00'],
  ['before the spring change', '2025-03-09T01:59:59', undefined, '2025-03-09T06:59:59.000Z', -300, '2025-03-09 01:59'],
  ['in the spring gap', '2025-03-09T02:30:00', undefined, '2025-03-09T06:30:00.000Z', -240, '2025-03-09 02:30'],
  ['after the spring change', '2025-03-09T03:00:00', undefined, '2025-03-09T07:00:00.000Z', -240, '2025-03-09 03:00'],
  ['passed twice in autumn', '2025-11-02T01:30:00', undefined, '2025-11-02T05:30:00.000Z', -240, '2025-11-02 01:30'],
  ['after the autumn change', '2025-11-02T02:00:00', undefined, '2025-11-02T07:00:00.000Z', -300, '2025-11-02 02:00'],
  ['elsewhere', '2025-07-15T09:30', 'Asia/Kolkata', '2025-07-15T04:00:00.000Z', 330, '2025-07-15 09:30'],
  ['own offset', '2025-07-15T09:30:00+05:30', undefined, '2025-07-15T04:00:00.000Z', 330, '2025-07-15 09:30'],
  [
    'own offset, no colon',
    '2025-07-15T09:30:00.25-0330',
    undefined,
    '2025-07-15T13:00:00.250Z',
    -210,
    '2025-07-15 09:30',
  ],
  ['UTC', '2025-07-15T09:30:00Z', undefined, '2025-07-15T09:30:00.000Z', 0, '2025-07-15 09:30'],
  ['a date in UTC', '2025-07-15Z', undefined, '2025-07-15T00:00:00.000Z', 0, '2025-07-15 00:00'],
  [
    'UTC seen elsewhere',
    '2025-11-02T06:30:00Z',
    'America/New_York',
    '2025-11-02T06:30:00.000Z',
    -300,
    '2025-11-02 01:30',
  ],
])('reads a time %s', (_, text, zone, iso, offset, shown) => {
  expect(read(text, zone)).toEqual([iso, offset, shown]);
});

test('a date keeps its instant, an unknown zone fails, an unreadable text is no date', () => {
  const date = new Date('2025-07-15T13:30:00Z');
  expect(parseInTimezone(date).offset).toBe(0);
  expect(parseInTimezone(date, 'America/Los_Angeles').format('h:mm A z')).toBe('6:30 AM PDT');
  expect(() => parseInTimezone('2025-07-15', 'America/Atlantis')).toThrow(RangeError);
  expect(parseInTimezone('soon').format('h:mm A')).toBe('');
});

test('date arithmetic follows the clocks of the zone over both changes', () => {
  const beforeSpring = parseInTimezone('2025-03-08T09:00:00');
  expect(addDays(beforeSpring, 1).toISOString()).toBe('2025-03-09T13:00:00.000Z');
  const beforeAutumn = parseInTimezone('2025-11-01T09:00:00');
  expect(addDays(beforeAutumn, 1).toISOString()).toBe('2025-11-02T14:00:00.000Z');
  expect(startOfDay(parseInTimezone('2025-11-02T12:00:00')).toISOString()).toBe('2025-11-02T04:00:00.000Z');
  const lesson = parseInTimezone('2025-03-09T01:30:00');
  expect(addMinutes(lesson, 60).format('h:mm A z')).toBe('3:30 AM EDT');
});

test.each([
  ['ddd, D MMM • h:mm A z', 'Sun, 9 Mar • 2:05 PM EDT'],
  ['dddd MMMM Do, YYYY [at] hh:mma', 'Sunday March 9th, 2025 at 02:05pm'],
  ['M/D/YY H:m', '3/9/25 14:5'],
  ['YYYYMMDD HH:mm:ss.SSS Z ZZ', '20250309 14:05:07.000 -04:00 -0400'],
])('%s writes %s', (pattern, text) => {
  expect(formatDate(parseInTimezone('2025-03-09T14:05:07'), pattern)).toBe(text);
});

test.each([
  ['Europe/Paris', '7:00 PM GMT+1'],
  ['Europe/London', '6:00 PM GMT'],
  ['Asia/Kolkata', '11:30 PM GMT+5:30'],
  ['America/Indiana/Indianapolis', '1:00 PM EST'],
])('an engine that cuts zone names at the sign still names the clocks of %s', (zone, text) => {
  const { formatToParts } = Intl.DateTimeFormat.prototype;
  const spy = jest.spyOn(Intl.DateTimeFormat.prototype, 'formatToParts').mockImplementation(function (
    this: Intl.DateTimeFormat,
    date,
  ) {
    return formatToParts.call(this, date).map((part) => ({ ...part, value: part.value.replace(/^GMT.*/, 'GMT') }));
  });
  expect(formatDate(parseInTimezone('2025-01-10T18:00:00Z', zone), 'h:mm A z')).toBe(text);
  spy.mockRestore();
});

test('RFC 3339 texts carry the offset of their zone on that day', () => {
  expect(toRFC3339(new Date('2025-03-10T18:30:00Z'), 'America/New_York')).toBe('2025-03-10T14:30:00-04:00');
  expect(toRFC3339(Date.parse('2025-01-10T18:30:00Z'), 'America/New_York')).toBe('2025-01-10T13:30:00-05:00');
  expect(toRFC3339('2025-03-10T18:30:00Z', 'Asia/Kolkata')).toBe('2025-03-11T00:00:00+05:30');
});
