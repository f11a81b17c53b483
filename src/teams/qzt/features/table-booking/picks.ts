import type { DiningVisit } from '@app/shared/tabs/params';
import type { MerchantEntityData } from '@core/features/merchants/types';
import { DEFAULT_PARTY_SIZE } from '@core/features/placements/booking-providers';
import { getDefaultTimeId } from '@core/features/restaurants/reservation-times';
import { pluralizeUnit } from '@core/services/text/words';
import { formatClockTime, formatDate } from '@core/services/time/date-pattern';
import { parseAsWritten, parseInTimezone } from '@core/services/time/date-time';
import { addDays } from 'date-fns/addDays';

/** The ids of the three pickers. Dates and times are on the restaurant's clock. */
export interface TablePicks {
  partySize: string;
  /** "2026-12-17" */
  date: string;
  /** "19:30" */
  time: string;
}

/** What led to the restaurant may already say who comes when. */
export interface VisitParams extends DiningVisit {
  /** What the member was looking for, on the device's clock. Beside it, the rest is a link's. */
  visit?: DiningVisit;
  /** The member has chosen a table, and the page begins with the free ones. */
  showsTables?: boolean;
}

const MAX_PARTY_SIZE = 20;
const DAYS = 15;
const DINNER = '18:30';
/** Too late to look for a table today. */
const LAST_HOUR = 21;

export const DAY_ID = 'YYYY-MM-DD';
const twoDigits = (value: number) => String(value).padStart(2, '0');

export const PARTY_OPTIONS = Array.from({ length: MAX_PARTY_SIZE }, (_, index) => ({
  id: String(index + 1),
  label: pluralizeUnit({ count: index + 1, singularUnitName: 'guest', showCount: true }),
}));

/** Every half hour of the day. */
export const TIME_OPTIONS = Array.from({ length: 48 }, (_, index) => {
  const id = `${twoDigits(Math.floor(index / 2))}:${index % 2 ? '30' : '00'}`;
  return { id, label: formatClockTime(id) };
});

const toDateOption = (day: Date, label = formatDate(day, 'MMM D')) => ({ id: formatDate(day, DAY_ID), label });

/**
 * Today and the two weeks after it, and a later day that was asked for on the way to the restaurant. Where the device's day
 * is another one, members would take "today" for their own.
 */
export function getDateOptions(now: Date, asked = '', deviceDay = formatDate(now, DAY_ID)) {
  const names = formatDate(now, DAY_ID) === deviceDay ? ['Today', 'Tomorrow'] : [];
  const options = Array.from({ length: DAYS }, (_, ahead) => toDateOption(addDays(now, ahead), names[ahead]));
  const isLater = asked > (options.at(-1)?.id ?? '');
  return isLater ? [...options, toDateOption(parseAsWritten(asked))] : options;
}

/** Whether a day exists and hasn't passed. */
function isUpcomingDay(day: string, today: string): boolean {
  const parsed = parseAsWritten(day);
  return day >= today && !Number.isNaN(parsed.getTime()) && formatDate(parsed, DAY_ID) === day;
}

/** Listings keep the time of their filters on the device's clock; a restaurant reads it on its own. */
export function toPlaceClock(visit: DiningVisit, timeZone: string): DiningVisit {
  const { diningReservationDate: date, diningReservationTime: time } = visit;
  // Browsers read "undefined:00" as a midnight.
  if (!date || !time) return visit;
  const start = new Date(`${date}T${time.padStart(5, '0')}:00`);
  if (Number.isNaN(start.getTime())) return visit;
  const there = parseInTimezone(start, timeZone);
  return {
    ...visit,
    diningReservationDate: formatDate(there, DAY_ID),
    diningReservationTime: formatDate(there, 'HH:mm'),
  };
}

/** "7:30PM" becomes "19:30". */
function toTimeId(slotTime = ''): string | undefined {
  const [, hour, minute, half] = /^(\d+):(\d\d)\s*([AP])M$/i.exec(slotTime) ?? [];
  return hour && `${twoDigits((Number(hour) % 12) + (half?.toUpperCase() === 'P' ? 12 : 0))}:${minute}`;
}

const toHours = (time = '') => Number(time.slice(0, 2)) + Number(time.slice(3, 5)) / 60;

/** When a free table is that a search for `datetime` found. A slot names no day, and after a late search it may be the next. */
export function toTableVisit(datetime = '', slotTime?: string) {
  const [date, searched] = [datetime.slice(0, 10), datetime.slice(11, 16)];
  const time = toTimeId(slotTime) ?? searched;
  const isNextDay = toHours(searched) - toHours(time) > 12;
  return {
    diningReservationDate: isNextDay ? formatDate(addDays(parseAsWritten(date), 1), DAY_ID) : date,
    diningReservationTime: time,
  };
}

/** Dinner at the next chance, or now when it is dinner time, unless the member has said more. */
export function getDefaultPicks(now: Date, hours: MerchantEntityData['hours'], visit: DiningVisit = {}): TablePicks {
  const dates = getDateOptions(now);
  const today = dates[0]?.id ?? '';
  const isOpenOn = (ahead: number) => !hours || Boolean(hours[addDays(now, ahead).getDay()]);
  const nextDay = dates.find((_, ahead) => isOpenOn(ahead) && (ahead > 0 || now.getHours() < LAST_HOUR))?.id ?? today;
  const { diningReservationDate: asked = '' } = visit;
  const date = isUpcomingDay(asked, today) ? asked : nextDay;
  const current = getDefaultTimeId(now);
  const [, hour = '', minute = ''] = /^(\d+):(\d+)$/.exec(visit.diningReservationTime ?? '') ?? [];
  const halfHour = `${hour.padStart(2, '0')}:${Number(minute) < 30 ? '00' : '30'}`;
  const usual = date === today && current > DINNER ? current : DINNER;
  return {
    partySize: PARTY_OPTIONS.find(({ id }) => id === String(visit.diningPartySize))?.id ?? String(DEFAULT_PARTY_SIZE),
    date,
    time: (hour && TIME_OPTIONS.find(({ id }) => id === halfHour)?.id) || usual,
  };
}

/** Once the chosen day has passed, on a page that stayed open, the next chance takes its place. */
export const keepPicksCurrent = (picks: TablePicks, today: string, hours: MerchantEntityData['hours']): TablePicks =>
  picks.date < today ? { ...getDefaultPicks(parseAsWritten(today), hours), partySize: picks.partySize } : picks;
