import type { SpaPractitioner } from '@core/features/spa/types';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { addDays, DAY_MS } from '../../kit/clock.ts';
import { noise, range } from '../town/random.ts';

const PRACTITIONERS = [
  { id: 'maya', name: 'Maya Lindgren', daysOff: [0, 1], treats: ['Massage', 'Body'] },
  { id: 'theo', name: 'Theo Barnes', daysOff: [1, 4], treats: ['Massage'] },
  { id: 'ines', name: 'Ines Duarte', daysOff: [1, 2], treats: ['Skin care', 'Body'] },
  { id: 'priya', name: 'Priya Anand', daysOff: [1, 5], treats: ['Massage', 'Skin care'] },
  { id: 'jonah', name: 'Jonah Reyes', daysOff: [1, 3], treats: ['Massage', 'Skin care', 'Body'] },
];

const DAYS_AHEAD = 35;
const CLOSES = 20 * 60;
const STARTS = range(0, 18).map((count) => 10 * 60 + count * 30);
/** Between two guests. */
const BREAK_MINUTES = 10;

export interface BookedTime {
  locationId: string;
  practitionerId: string;
  date: CalendarDate;
  time: string;
  minutes: number;
}

interface Wanted {
  locationId: string;
  category: string;
  minutes: number;
  date: CalendarDate;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');
const toTime = (minutes: number) => `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;
const toMinutes = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));

/** "2026-12-28 09:15", as the club's clock shows it. */
const clockAt = (now: Date, timeZone: string) => now.toLocaleString('sv-SE', { timeZone }).slice(0, 16);

export const endsBefore = (one: Pick<BookedTime, 'time' | 'minutes'>, other: Pick<BookedTime, 'time'>) =>
  toMinutes(one.time) + one.minutes <= toMinutes(other.time);

/** The practitioners who have time that day. The nearer the day, the fewer times are left; on some there are none. */
export function freeTimes(
  { locationId, category, minutes, date }: Wanted,
  booked: readonly BookedTime[],
  now: Date,
  timeZone: string,
): SpaPractitioner[] {
  const [today = '', clock = ''] = clockAt(now, timeZone).split(' ');
  if (date < today || date > addDays(today, DAYS_AHEAD)) return [];
  const day = new Date(`${date}T00:00:00Z`);
  const weekday = day.getUTCDay();
  const daysAhead = (day.getTime() - Date.parse(today)) / DAY_MS;
  const isPopularDay = noise(locationId, date, 'popular') < 0.15;
  const shareTaken = isPopularDay ? 1 : Math.max(0.35, 0.8 - 0.08 * daysAhead);

  return PRACTITIONERS.filter(({ daysOff, treats }) => !daysOff.includes(weekday) && treats.includes(category)).flatMap(
    ({ id, name }) => {
      const own = booked.filter(
        (other) => other.locationId === locationId && other.practitionerId === id && other.date === date,
      );
      const isFree = (start: number) =>
        start + minutes <= CLOSES &&
        (date > today || toTime(start) > clock) &&
        noise(locationId, id, date, start) >= shareTaken &&
        own.every((other) => {
          const otherStart = toMinutes(other.time);
          return start + minutes + BREAK_MINUTES <= otherStart || otherStart + other.minutes + BREAK_MINUTES <= start;
        });
      const timeSlots = STARTS.filter(isFree).map(toTime);
      return timeSlots.length > 0 ? { id, name, timeSlots } : [];
    },
  );
}
