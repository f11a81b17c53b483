import { MINUTE_MS } from './durations';

/** Zones change their offset only at quarters of an hour, so one answer serves the whole quarter. */
const QUARTER = 15 * MINUTE_MS;
const MOST_KEPT = 1000;

const wallClocks = new Map<string, Intl.DateTimeFormat>();
const offsets = new Map<string, number>();

function wallClockOf(zone: string): Intl.DateTimeFormat {
  const known = wallClocks.get(zone);
  if (known) return known;
  const made = new Intl.DateTimeFormat('en-US', {
    timeZone: zone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
  wallClocks.set(zone, made);
  return made;
}

/**
 * How many minutes a zone's clocks stand east of UTC at an instant: -300 for Eastern standard time.
 * Throws for a zone that the time-zone database does not know.
 */
export function getZoneOffset(zone: string, instant: number): number {
  const wallClock = wallClockOf(zone);
  if (Number.isNaN(instant)) return 0;
  const quarter = Math.floor(instant / QUARTER) * QUARTER;
  const key = `${zone} ${quarter}`;
  const known = offsets.get(key);
  if (known !== undefined) return known;

  const fields: Record<string, number> = {};
  for (const { type, value } of wallClock.formatToParts(quarter)) fields[type] = Number(value);
  const { year = 0, month = 1, day = 1, hour = 0, minute = 0, second = 0 } = fields;
  // Some engines write midnight as 24.
  const readAsUtc = Date.UTC(year, month - 1, day, hour % 24, minute, second);
  const offset = (readAsUtc - quarter) / MINUTE_MS;
  if (offsets.size >= MOST_KEPT) offsets.clear();
  offsets.set(key, offset);
  return offset;
}

/** Whether the device can read times in this zone. An older one lacks the names that were added since. */
export function isKnownZone(zone: unknown): zone is string {
  try {
    return typeof zone === 'string' && Boolean(wallClockOf(zone));
  } catch {
    return false;
  }
}

const DEVICE_ZONE_LASTS_MS = 1000;
let deviceZone = { name: '', readAt: Number.NEGATIVE_INFINITY };

/** Asking the engine is slow, and long lists ask for each of their times. A journey to another zone shows in a second. */
export function getDeviceZone(): string {
  const now = performance.now();
  if (now - deviceZone.readAt > DEVICE_ZONE_LASTS_MS)
    deviceZone = { name: Intl.DateTimeFormat().resolvedOptions().timeZone, readAt: now };
  return deviceZone.name;
}
