const format = (instant: number, options: Intl.DateTimeFormatOptions) =>
  new Intl.DateTimeFormat('en-US', options).format(instant).replace(/\s/g, ' ');

export const formatClock = (instant: number, timeZone?: string) =>
  format(instant, { hour: 'numeric', minute: '2-digit', timeZone });
export const formatDay = (instant: number, timeZone?: string) =>
  format(instant, { weekday: 'short', month: 'short', day: 'numeric', timeZone });
export const zoneNameAt = (instant: number, timeZone?: string) =>
  format(instant, { hour: 'numeric', timeZoneName: 'short', timeZone }).split(' ').at(-1);

/** Names the zone when the member's clock shows another time, or when clocks change in between. */
export function formatTimeRange(start: number, end: number, zone?: string) {
  const [from, to] = [formatClock(start, zone), formatClock(end, zone)];
  const [fromZone, toZone] = [zoneNameAt(start, zone), zoneNameAt(end, zone)];
  if (fromZone !== toZone) return `${from} ${fromZone} – ${to} ${toZone}`;
  return from === formatClock(start) ? `${from} – ${to}` : `${from} – ${to} ${toZone}`;
}

export function formatBookingDateTime(startsAt: string, endsAt: string, zone?: string) {
  const start = Date.parse(startsAt);
  return `${formatDay(start, zone)} · ${formatTimeRange(start, Date.parse(endsAt), zone)}`;
}

export const formatParty = (guests: number) => (guests === 1 ? '1 person' : `${guests} people`);
