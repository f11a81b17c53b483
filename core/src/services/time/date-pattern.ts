import { getDeviceZone } from './zone-offset';

const MONTHS = 'January February March April May June July August September October November December'.split(' ');
const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');

const twoDigits = (value: number) => String(value).padStart(2, '0');

function ordinal(day: number) {
  const isTeen = day >= 11 && day <= 13;
  return `${day}${(isTeen ? undefined : ['th', 'st', 'nd', 'rd'][day % 10]) ?? 'th'}`;
}

function offsetText(date: Date, separator: string) {
  const minutes = -date.getTimezoneOffset();
  const distance = Math.abs(minutes);
  return `${minutes < 0 ? '-' : '+'}${twoDigits(Math.floor(distance / 60))}${separator}${twoDigits(distance % 60)}`;
}

/** "+1", "-3" or "+5:30"; nothing for no offset. */
const shortOffsetText = (date: Date) =>
  date.getTimezoneOffset() === 0 ? '' : offsetText(date, ':').replace(/^(.)0/, '$1').replace(':00', '');

/** Standard and summer names; phones often know no more than "GMT-5". */
const US_ZONES: Record<string, readonly [offset: number, standard: string, summer: string]> = {
  'America/New_York': [-300, 'EST', 'EDT'],
  'America/Detroit': [-300, 'EST', 'EDT'],
  'America/Chicago': [-360, 'CST', 'CDT'],
  'America/Denver': [-420, 'MST', 'MDT'],
  'America/Phoenix': [-420, 'MST', 'MDT'],
  'America/Los_Angeles': [-480, 'PST', 'PDT'],
  'America/Anchorage': [-540, 'AKST', 'AKDT'],
  'Pacific/Honolulu': [-600, 'HST', 'HDT'],
};

function zoneName(date: Date & { zone?: string; offset?: number }) {
  const zone = date.zone ?? (date.offset === undefined ? getDeviceZone() : undefined);
  const usZone = zone ? US_ZONES[zone] : undefined;
  if (usZone) return -date.getTimezoneOffset() === usZone[0] ? usZone[1] : usZone[2];
  if (!zone) return date.offset === 0 ? 'UTC' : `GMT${offsetText(date, ':')}`;
  const parts = new Intl.DateTimeFormat('en-US', { timeZone: zone, timeZoneName: 'short' }).formatToParts(
    date.getTime(),
  );
  const name = parts.find(({ type }) => type === 'timeZoneName')?.value ?? 'GMT';
  // iPhones cut "GMT+1" off after the letters.
  return name.startsWith('GMT') ? `GMT${shortOffsetText(date)}` : name;
}

const hourOf12 = (date: Date) => date.getHours() % 12 || 12;
const half = (date: Date) => (date.getHours() < 12 ? 'AM' : 'PM');

const TOKENS: Record<string, (date: Date) => string | number> = {
  YYYY: (date) => String(date.getFullYear()).padStart(4, '0'),
  YY: (date) => twoDigits(date.getFullYear() % 100),
  MMMM: (date) => MONTHS[date.getMonth()] as string,
  MMM: (date) => (MONTHS[date.getMonth()] as string).slice(0, 3),
  MM: (date) => twoDigits(date.getMonth() + 1),
  M: (date) => date.getMonth() + 1,
  Do: (date) => ordinal(date.getDate()),
  DD: (date) => twoDigits(date.getDate()),
  D: (date) => date.getDate(),
  dddd: (date) => WEEKDAYS[date.getDay()] as string,
  ddd: (date) => (WEEKDAYS[date.getDay()] as string).slice(0, 3),
  dd: (date) => (WEEKDAYS[date.getDay()] as string).slice(0, 2),
  d: (date) => date.getDay(),
  HH: (date) => twoDigits(date.getHours()),
  H: (date) => date.getHours(),
  hh: (date) => twoDigits(hourOf12(date)),
  h: hourOf12,
  mm: (date) => twoDigits(date.getMinutes()),
  m: (date) => date.getMinutes(),
  ss: (date) => twoDigits(date.getSeconds()),
  s: (date) => date.getSeconds(),
  SSS: (date) => String(date.getMilliseconds()).padStart(3, '0'),
  A: half,
  a: (date) => half(date).toLowerCase(),
  ZZ: (date) => offsetText(date, ''),
  Z: (date) => offsetText(date, ':'),
  z: zoneName,
};

const TOKEN = /\[([^\]]*)\]|YYYY|YY|M{1,4}|Do|D{1,2}|d{1,4}|H{1,2}|h{1,2}|m{1,2}|s{1,2}|SSS|A|a|Z{1,2}|z/g;

/** "Fri, Jan 2, 6:30 PM": a day with its time, wherever a screen has no pattern of its own. */
export const DAY_AND_TIME = 'ddd, MMM D, h:mm A';

/**
 * Writes a date with a pattern such as "ddd, MMM D [at] h:mm A". A plain date reads as on the device's clock, one that
 * is bound to a zone as on the clocks there. Nothing for an invalid date.
 */
export function formatDate(date: Date, pattern: string): string {
  if (Number.isNaN(date.getTime())) return '';
  return pattern.replace(
    TOKEN,
    (token, literal: string | undefined) => literal ?? String(TOKENS[token]?.(date) ?? token),
  );
}

/** A clock time without a day, such as "15:00", as "3:00 PM"; nothing for what is none. */
export function formatClockTime(time: string | undefined, pattern = 'h:mm A'): string {
  const match = /^(\d{1,2}):(\d{2})(?::\d{2})?$/.exec(time ?? '');
  return match ? formatDate(new Date(2000, 0, 1, Number(match[1]), Number(match[2])), pattern) : '';
}
