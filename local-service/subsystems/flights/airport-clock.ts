import { HOUR_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Airport } from '../airports/directory.ts';

const formats = new Map<string, Intl.DateTimeFormat>();
const offsets = new Map<string, number>();

function readOffset(timeZone: string, instant: number): number {
  const format = formats.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' });
  formats.set(timeZone, format);
  const [, sign, hours, minutes] = /GMT(?:([+-])(\d+):(\d+))?/.exec(format.format(instant)) ?? [];
  return (Number(hours ?? 0) * HOUR_MS + Number(minutes ?? 0) * MINUTE_MS) * (sign === '-' ? -1 : 1);
}

/** Milliseconds that a zone's clocks are ahead of UTC. */
function offsetAt(timeZone: string, instant: number): number {
  const hour = Math.floor(instant / HOUR_MS);
  const key = `${timeZone} ${hour}`;
  const known = offsets.get(key);
  if (known !== undefined) return known;
  const offset = readOffset(timeZone, hour * HOUR_MS);
  offsets.set(key, offset);
  return offset;
}

/** The instant at which an airport's clocks show a minute of a day. */
export function fromAirportClock({ timeZone }: Airport, day: string, minuteOfDay: number): number {
  const asUtc = Date.parse(`${day}T00:00:00Z`) + minuteOfDay * MINUTE_MS;
  return asUtc - offsetAt(timeZone, asUtc - offsetAt(timeZone, asUtc));
}

/** What the clocks at an airport show, without an offset: 2026-03-05T09:05:00. */
export const onAirportClock = ({ timeZone }: Airport, instant: number): string =>
  new Date(instant + offsetAt(timeZone, instant)).toISOString().slice(0, 19);
