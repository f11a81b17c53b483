import { formatDate } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { deviceCalendar } from '@platform/calendar';
import type { CalendarEvent } from '@platform/calendar/types';

interface EventToAdd {
  title: string;
  /** A text without an offset is a time in `timeZone`, else on the device's clock. */
  startTime: string | Date;
  endTime: string | Date;
  locationName?: string;
  timeZone?: string | null;
  geoLocation?: CalendarEvent['geoLocation'];
}

/** Puts an event into the member's own calendar; asks for access first. */
export async function addEventToCalendar({
  title,
  startTime,
  endTime,
  locationName,
  timeZone = null,
  geoLocation = {},
}: EventToAdd): Promise<void> {
  const onDeviceClock = (time: string | Date) =>
    formatDate(new Date(parseInTimezone(time, timeZone ?? getDeviceZone())), 'YYYY-MM-DDTHH:mm:ss');
  const [start, end] = [onDeviceClock(startTime), onDeviceClock(endTime)];

  const permissions = await deviceCalendar.requestPermissions();
  if (permissions.some((access) => access !== 'granted')) throw new Error('Calendar permission not granted');

  try {
    await deviceCalendar.createCalendarEvent({ title, locationName, start, end, timeZone, geoLocation });
  } catch (failure) {
    const reason = (failure as Partial<Error> | undefined)?.message || 'Unknown error occurred';
    throw new Error(`Failed to add event to calendar: ${reason}`);
  }
}
