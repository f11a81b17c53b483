import { getPhoneStatus, toSupportHours } from './rules';
import type { SupportHours } from './types';

test('hours are whole hours on this device', () => {
  const at = (hour: number, minute: number) => new Date(2026, 0, 5, hour, minute).toISOString();
  expect(toSupportHours({ openTime: at(9, 30), closeTime: at(21, 0) })).toEqual({
    openingHour: 9,
    closingHour: 21,
    contactMethods: [],
  });
});

const day: SupportHours = { openingHour: 9, closingHour: 21, contactMethods: ['PHONE'] };
/** The same office, seen from the other side of the world. */
const night: SupportHours = { ...day, openingHour: 22, closingHour: 10 };

test.each<[SupportHours | undefined, number, string]>([
  [day, 9, 'Online'],
  [day, 21, 'Open from 9:00 AM to 9:00 PM'],
  [night, 23, 'Online'],
  [night, 3, 'Online'],
  [night, 12, 'Open from 10:00 PM to 10:00 AM'],
  [{ ...day, openingHour: 0, closingHour: 0 }, 3, 'Online'],
  [{ ...day, contactMethods: [] }, 12, 'Currently unavailable'],
  [undefined, 12, 'None'],
])('%j at %i o’clock: %s', (hours, hour, status) =>
  expect(getPhoneStatus(hours, new Date(2026, 0, 5, hour))).toBe(status),
);
