import type { CalendarEvent, DeviceCalendar } from './types';

const utc = (localTime: string) => new Date(localTime).toISOString().replace(/[-:]|\.\d+/g, '');

const escaped = (text: string) => text.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');

const toEntry = ({ title, locationName, start, end, geoLocation: { lat, long } }: CalendarEvent): string[] => [
  'BEGIN:VEVENT',
  `UID:${crypto.randomUUID()}`,
  `DTSTAMP:${utc(new Date().toISOString())}`,
  `DTSTART:${utc(start)}`,
  `DTEND:${utc(end)}`,
  `SUMMARY:${escaped(title)}`,
  ...(locationName ? [`LOCATION:${escaped(locationName)}`] : []),
  ...(lat !== undefined && long !== undefined ? [`GEO:${lat};${long}`] : []),
  'END:VEVENT',
];

const toCalendarFile = (events: CalendarEvent[]): string =>
  [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Zelk Rewards//EN',
    ...events.flatMap(toEntry),
    'END:VCALENDAR',
    '',
  ].join('\r\n');

let collected: CalendarEvent[] = [];

function download() {
  const events = collected;
  collected = [];
  const name = events.length > 1 ? `${events.length} events` : events[0]?.title.replace(/[^\w -]/g, '').trim();
  const address = URL.createObjectURL(new Blob([toCalendarFile(events)], { type: 'text/calendar' }));
  const link = document.createElement('a');
  link.href = address;
  link.download = `${name || 'event'}.ics`;
  link.click();
  // The download has to have begun before the address goes.
  setTimeout(() => URL.revokeObjectURL(address), 10_000);
}

/**
 * A browser reaches no calendar; it hands over a file that every calendar program opens. Events that are written one
 * right after another share a file, because browsers ask or refuse when a page downloads several.
 */
export const deviceCalendar: DeviceCalendar = {
  requestPermissions: async () => ['granted'],
  async createCalendarEvent(event) {
    collected.push(event);
    if (collected.length === 1) setTimeout(download, 0);
  },
};
