import { TimezoneAwareDateUtils } from '@core/services/time/timezone-aware-date';
import { getScheduledRideSubtitle, toListItems } from './texts';

const pickup = (dateTime: string) => new TimezoneAwareDateUtils({ dateTime, timezone: 'America/New_York' });

// A Wednesday, 11:30 PM in New York.
beforeEach(() => jest.useFakeTimers({ now: new Date('2026-03-05T04:30:00Z') }));
afterEach(() => jest.useRealTimers());

test.each([
  ['2026-03-05T04:45:00Z', 'today at 11:45 PM'],
  ['2026-03-05T20:05:00Z', 'tomorrow at 3:05 PM'],
  ['2026-03-06T20:05:00Z', 'on Friday at 3:05 PM'],
  ['2026-03-13T19:05:00Z', 'on Friday Mar 13 at 3:05 PM'],
])('a pickup at %s is announced as “%s”', (dateTime, expected) => {
  expect(getScheduledRideSubtitle({ pickupDate: pickup(dateTime) })).toBe(
    `Zelk Car Service will pick you up ${expected}`,
  );
});

test('a table’s time reads as on the restaurant’s clock, or names its zone', () => {
  const reservation = { merchantName: 'Osteria Lina', reservationTime: '2026-03-07T00:30:00Z' };
  const timeOf = (timeZone?: string) => toListItems({ reservation: { ...reservation, timeZone } })[1]?.title;
  expect(timeOf('America/New_York')).toBe('Fri, March 6 at 7:30 PM');
  expect(timeOf('America/Los_Angeles')).toBe('Fri, March 6 at 4:30 PM');
  expect(timeOf()).toMatch(/at \d+:30 [AP]M \S+$/);
});
