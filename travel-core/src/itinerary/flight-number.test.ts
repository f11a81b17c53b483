import { formatScheduledTime, parseFlightNumber } from './flight-number';

test.each([
  ['UA 1234', ['UA', '1234']],
  [' ba117 ', ['BA', '117']],
  ['B6-0915', ['B6', '915']],
  ['B6915', ['B6', '915']],
  ['3U 88', ['3U', '88']],
  ['Flight UA 1234', ['UA', '1234']],
  ['Flight no. B6 915', ['B6', '915']],
  ['Flight number: BA117', ['BA', '117']],
  ['Flight 1234', undefined],
  ['   ', undefined],
  ['1234', undefined],
  ['UA', undefined],
  ['UA 000', undefined],
  ['UA 12345', undefined],
  ['United 12', undefined],
])('the flight number %j', (text, expected) => {
  const parsed = parseFlightNumber(text);
  expect(parsed && [parsed.airline, parsed.flightNumber]).toEqual(expected);
});

test.each([
  ['2026-03-05T21:05:00', '9:05 PM'],
  ['2026-03-05T21:05:00-05:00', '9:05 PM'],
  ['2026-03-05', undefined],
  ['soon', undefined],
  [undefined, undefined],
])('the scheduled time %s', (time, expected) => {
  expect(formatScheduledTime(time)).toBe(expected);
});
