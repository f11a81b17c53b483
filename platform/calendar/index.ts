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

const isSameTime = (written: string | Date, time: Date) => Number(new Date(written)) === Number(time);

export const deviceCalendar: DeviceCalendar = {
  requestPermissions,

  async createCalendarEvent({ title, locationName, start, end, timeZone }) {
    const calendar = await writableCalendar();
    const [startDate, endDate] = [new Date(start), new Date(end)];
    // They can't be read where the member only lets the app add some.
    const known = await calendar.listEvents(startDate, endDate).catch(() => []);
    const written = known.find((event) => event.title === title && isSameTime(event.startDate, startDate));
    if (written) {
      // A stay that was changed may end on another day.
      if (!isSameTime(written.endDate, endDate)) await written.update({ endDate });
      return;
    }
    await calendar.createEvent({
      title,
      location: locationName ?? null,
      startDate,
      endDate,
      ...(timeZone ? { timeZone } : {}),
    });
  },
};
