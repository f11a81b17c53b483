import { parseInTimezone } from '@core/services/time/date-time';
import { getDeviceZone } from '@core/services/time/zone-offset';

const format = (instant: number, pattern: string, zone = getDeviceZone()) =>
  parseInTimezone(new Date(instant), zone).format(pattern);

export const formatClock = (instant: number, zone?: string) => format(instant, 'h:mm A', zone);
export const formatDay = (instant: number, zone?: string, pattern = 'ddd, MMM D') => format(instant, pattern, zone);
export const zoneNameAt = (instant: number, zone?: string) => format(instant, 'z', zone);

/** Names the zone when the member's clock shows another time, as on a trip. */
export function formatStart(start: number, zone?: string) {
  const time = formatClock(start, zone);
  return `${formatDay(start, zone)} · ${time}${time === formatClock(start) ? '' : ` ${zoneNameAt(start, zone)}`}`;
}

/** Names the zone when the member's clock shows another time, or when clocks change in between. */
export function formatTimeRange(start: number, end: number, zone?: string) {
  const [from, to] = [formatClock(start, zone), formatClock(end, zone)];
  const [fromZone, toZone] = [zoneNameAt(start, zone), zoneNameAt(end, zone)];
  if (fromZone !== toZone) return `${from} ${fromZone} – ${to} ${toZone}`;
  return from === formatClock(start) ? `${from} – ${to}` : `${from} – ${to} ${toZone}`;
}

export function formatBookingDateTime(startsAt: string, endsAt: string, zone?: string, dayPattern?: string) {
  const start = Date.parse(startsAt);
  return `${formatDay(start, zone, dayPattern)} · ${formatTimeRange(start, Date.parse(endsAt), zone)}`;
}

export const formatParty = (guests: number) => (guests === 1 ? '1 person' : `${guests} people`);
