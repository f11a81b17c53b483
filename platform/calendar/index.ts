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

export const deviceCalendar: DeviceCalendar = {
  requestPermissions,

  async createCalendarEvent({ title, locationName, start, end, timeZone }) {
    const calendar = await writableCalendar();
    const [startDate, endDate] = [new Date(start), new Date(end)];
    // They can't be read where the member only lets the app add some.
    const known = await calendar.listEvents(startDate, endDate).catch(() => []);
    if (known.some((event) => event.title === title && Number(new Date(event.startDate)) === Number(startDate))) return;
    await calendar.createEvent({
      title,
      location: locationName ?? null,
      startDate,
      endDate,
      ...(timeZone ? { timeZone } : {}),
    });
  },
};
