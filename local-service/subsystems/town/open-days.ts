import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { Merchant } from './merchants.ts';
import { range } from './random.ts';

const offsetFormats = new Map<string, Intl.DateTimeFormat>();

/** "-05:00" */
function offsetAt(timeZone: string, instant: number): string {
  const format =
    offsetFormats.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' });
  offsetFormats.set(timeZone, format);
  return format.format(instant).split('GMT')[1] || '+00:00';
}

const toMinutes = (clock: string) => Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3, 5));

/** The merchant's open days from an instant on. `at` writes a minute of that day on the merchant's own clock. */
export function openDays({ timeZone, hours }: Merchant, from: number, days: number) {
  const sinceEpoch = from - Date.parse(`1970-01-01T00:00${offsetAt(timeZone, from)}`);
  return range(0, days).flatMap((ahead) => {
    const midnight = (Math.floor(sinceEpoch / DAY_MS) + ahead) * DAY_MS;
    const today = hours[new Date(midnight).getUTCDay()];
    if (!today) return [];
    const offset = offsetAt(timeZone, midnight + 0.75 * DAY_MS);
    const at = (minute: number) => `${new Date(midnight + minute * MINUTE_MS).toISOString().slice(0, 19)}${offset}`;
    const opens = toMinutes(today.opens);
    const closes = toMinutes(today.closes);
    return { opens, closes: closes > opens ? closes : 1440, at };
  });
}

/** The instant at which the merchant's clock shows "2026-12-17T19:30:00". */
export const clockToInstant = ({ timeZone }: Pick<Merchant, 'timeZone'>, clock: string) =>
  new Date(`${clock}${offsetAt(timeZone, Date.parse(`${clock}Z`))}`);

/** The instant as the merchant's clock shows it, with its offset. */
export function onClockOf({ timeZone }: Merchant, instant: Date) {
  const offset = offsetAt(timeZone, instant.getTime());
  const shown = 2 * instant.getTime() - Date.parse(`${instant.toISOString().slice(0, 19)}${offset}`);
  return `${new Date(shown).toISOString().slice(0, 19)}${offset}`;
}
