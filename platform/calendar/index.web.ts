import type { CalendarEvent, DeviceCalendar } from './types';

const utc = (localTime: string) => new Date(localTime).toISOString().replace(/[-:]|\.\d+/g, '');

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

export function toCalendarFile({ title, locationName, start, end, geoLocation }: CalendarEvent): string {
  const { lat, long } = geoLocation;
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Zelk Rewards//EN',
    'BEGIN:VEVENT',
    `UID:${crypto.randomUUID()}`,
    `DTSTAMP:${utc(new Date().toISOString())}`,
    `DTSTART:${utc(start)}`,
    `DTEND:${utc(end)}`,
    `SUMMARY:${escaped(title)}`,
    ...(locationName ? [`LOCATION:${escaped(locationName)}`] : []),
    ...(lat !== undefined && long !== undefined ? [`GEO:${lat};${long}`] : []),
    'END:VEVENT',
    'END:VCALENDAR',
    '',
  ].join('\r\n');
}

/** A browser reaches no calendar; it hands over a file that every calendar program opens. */
export const deviceCalendar: DeviceCalendar = {
  requestPermissions: async () => ['granted'],
  async createCalendarEvent(event) {
    const address = URL.createObjectURL(new Blob([toCalendarFile(event)], { type: 'text/calendar' }));
    const link = document.createElement('a');
    link.href = address;
    link.download = `${event.title.replace(/[^\w -]/g, '').trim() || 'event'}.ics`;
    link.click();
    // The download has to have begun before the address goes.
    setTimeout(() => URL.revokeObjectURL(address), 10_000);
  },
};
