import { Platform } from 'react-native';
import { requestPermissions } from './permissions';
import type { DeviceCalendar } from './types';

const kit = () => import('expo-calendar');

async function writableCalendar() {
  const { EntityTypes, getCalendars, getDefaultCalendarSync } = await kit();
  if (Platform.OS === 'ios') return getDefaultCalendarSync();
  const writable = (await getCalendars(EntityTypes.EVENT)).filter(
    // A member who has hidden a calendar would never see the event.
    ({ allowsModifications, isVisible }) => allowsModifications && isVisible,
  );
  const calendar = writable.find(({ isPrimary }) => isPrimary) ?? writable[0];
  if (!calendar) throw new Error('This device has no calendar to write to');
  return calendar;
}

const DAY_MS = 24 * 60 * 60 * 1000;
/** A stay that begins on another day is another room's. */
const isWithinDay = (written: string | Date, start: Date) =>
  Math.abs(Number(new Date(written)) - Number(start)) < DAY_MS;

export const deviceCalendar: DeviceCalendar = {
  requestPermissions,

  async createCalendarEvent({ title, locationName, start, end, timeZone }) {
    const calendar = await writableCalendar();
    const [startDate, endDate] = [new Date(start), new Date(end)];
    // They can't be read where the member only lets the app add some.
    const known = await calendar.listEvents(startDate, endDate).catch(() => []);
    const written = known.find((event) => event.title === title && isWithinDay(event.startDate, startDate));
    const place = { location: locationName ?? null };
    // The airline may have moved a flight since, a stay may be longer, and a class may be at another club.
    if (written) return written.update({ ...place, startDate, endDate });
    await calendar.createEvent({
      title,
      ...place,
      startDate,
      endDate,
      ...(timeZone ? { timeZone } : {}),
    });
  },
};
