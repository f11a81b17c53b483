import type { CategoryFilters } from '@core/features/categories/types';
import type { RawFitnessClassItem } from '@core/features/fitness/types';
import type { AvailableTime, PlxOffer } from '@core/features/placements/types';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import { cycle, noise, pick, range } from '../town/random.ts';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;
const DAYS_AHEAD = 2;
const SLOTS_SHOWN = 3;
const DINNER_TIME = 18 * 60 + 30;

/** What the member is looking for. Without a start, the next free times. */
export interface Wanted {
  now: Date;
  startDateTime?: string;
  endDateTime?: string;
  partySize?: number;
}

const offsetFormats = new Map<string, Intl.DateTimeFormat>();

/** "-05:00" */
function offsetAt(timeZone: string, instant: number): string {
  const format =
    offsetFormats.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' });
  offsetFormats.set(timeZone, format);
  return format.format(instant).split('GMT')[1] || '+00:00';
}

const toMinutes = (clock: string) => Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3, 5));

function windowOf({ now, startDateTime, endDateTime }: Wanted) {
  const from = Math.max(now.getTime() + 30 * MINUTE, Date.parse(startDateTime ?? '') || 0);
  return { from, until: Date.parse(endDateTime ?? '') || from + DAYS_AHEAD * DAY };
}

/** The merchant's open days from an instant on. `at` writes a minute of that day on the merchant's own clock. */
function openDays({ timeZone, hours }: Merchant, from: number) {
  const sinceEpoch = from - Date.parse(`1970-01-01T00:00${offsetAt(timeZone, from)}`);
  return range(0, DAYS_AHEAD).flatMap((ahead) => {
    const midnight = (Math.floor(sinceEpoch / DAY) + ahead) * DAY;
    const today = hours[new Date(midnight).getUTCDay()];
    if (!today) return [];
    const offset = offsetAt(timeZone, midnight + 0.75 * DAY);
    const at = (minute: number) => `${new Date(midnight + minute * MINUTE).toISOString().slice(0, 19)}${offset}`;
    const opens = toMinutes(today.opens);
    const closes = toMinutes(today.closes);
    return { opens, closes: closes > opens ? closes : 1440, at };
  });
}

const isWithin = (time: string, { from, until }: ReturnType<typeof windowOf>) =>
  Date.parse(time) >= from && Date.parse(time) <= until;

/** The first day's free tables, at dinner time unless another is asked for. Larger parties find fewer. */
export function tableTimesOf(merchant: Merchant, wanted: Wanted): AvailableTime[] {
  const window = windowOf(wanted);
  const chance = 0.6 - 0.07 * Math.max(0, (wanted.partySize ?? 2) - 2);
  const days = openDays(merchant, window.from).map(({ opens, closes, at }) => {
    const lastSeating = closes - 60;
    const first = wanted.startDateTime || lastSeating <= DINNER_TIME ? opens : Math.max(opens, DINNER_TIME);
    return range(0, Math.floor((lastSeating - first) / 15))
      .map((quarter) => at(first + quarter * 15))
      .filter((time) => isWithin(time, window) && noise(merchant.id, time) < chance);
  });
  return (days.find((times) => times.length > 0) ?? []).slice(0, SLOTS_SHOWN).map((time) => ({
    time,
    available: true,
    location: pick(['Dining room', 'Dining room', 'Bar', 'Counter'], merchant.id, time, 'seating'),
  }));
}

const CLASS_NAMES: Record<string, string[]> = {
  Pilates: ['Reformer Flow', 'Core & Restore', 'Jumpboard', 'Reformer Basics'],
  Yoga: ['Vinyasa', 'Slow Flow', 'Power Hour', 'Deep Stretch'],
  Cycling: ['Rhythm Ride', 'Climb 45', 'Throwback Ride', 'Intervals'],
  Boxing: ['Bag Work', 'Boxing Basics', 'Ten Rounds', 'Footwork'],
  Barre: ['Barre Classic', 'Barre Cardio', 'Sculpt', 'Barre Express'],
  Running: ['Tempo Run', 'Track Intervals', 'Hill Repeats', 'Easy Miles'],
  Gym: ['Full-Body Strength', 'Kettlebells', 'Conditioning', 'Mobility'],
};
const INSTRUCTORS = ['Maya R.', 'Theo K.', 'Priya S.', 'Jordan L.', 'Camille D.', 'Marcus W.', 'Noor H.', 'Elena V.'];
const CLASS_HOURS = [7, 9, 12, 16, 17, 18, 19];

/** In order of their start. Cycling classes on the 1st are member-day classes. */
export function classesOf(merchant: Merchant, wanted: Wanted): (RawFitnessClassItem & { startDateTime: string })[] {
  const { id, specialty, timeZone } = merchant;
  const names = CLASS_NAMES[specialty];
  if (!names) return [];
  const window = windowOf(wanted);
  // "pure-barre" is the brand "purebarre"; an independent studio is a brand of its own.
  const brand = id.replaceAll('-', '');
  const starts = openDays(merchant, window.from).flatMap(({ opens, closes, at }) =>
    CLASS_HOURS.map((hour) => hour * 60 + pick([0, 15, 30], id, hour))
      .filter((minute) => minute >= opens && minute < closes && noise(id, minute, 'runs') < 0.75)
      .map(at),
  );
  return starts
    .filter((start) => isWithin(start, window))
    .map((start) => {
      const availableSpots = Math.max(0, Math.floor(noise(id, start, 'spots') * 14) - 1);
      const isVelloraClass = specialty === 'Cycling' && start.slice(8, 10) === '01';
      return {
        zelkClassId: `${brand}=${id}=${Date.parse(start) / MINUTE}`,
        brand,
        className: cycle(names, Number(start.slice(11, 13)) + id.length),
        instructorName: pick(INSTRUCTORS, id, start, 'instructor'),
        startDateTime: start,
        durationMinutes: specialty === 'Yoga' ? 60 : 45,
        locationTimezone: timeZone,
        canBook: availableSpots > 0,
        availableSpots,
        ...(isVelloraClass && { isVelloraClass, availableVelloraSpots: availableSpots % 5, totalVelloraSpots: 12 }),
      };
    });
}

type Details = NonNullable<PlxOffer['categoryDetails']>;

function diningDetails(merchant: Merchant, wanted: Wanted): Details {
  const { id, bookingProvider } = merchant;
  if (!bookingProvider) return {};
  // The app recognizes a provider by the host name in its link.
  const bookingUrl = `/-/partner/reservations/${bookingProvider}.example/${id}`;
  return bookingProvider === 'resy' ? { bookingUrl } : { bookingUrl, availableTimes: tableTimesOf(merchant, wanted) };
}

function fitnessDetails(merchant: Merchant, wanted: Wanted, isItem: boolean): Details {
  const classes = classesOf(merchant, wanted);
  const day = classes.find(({ canBook }) => canBook)?.startDateTime.slice(0, 10);
  if (!day) return {};
  const isClub = merchant.id === 'equinox';
  // A list of classes takes each studio's next one; the club also shows one whose booking hasn't opened.
  if (isItem) return { fitness: [...classes.slice(0, 1), ...(isClub ? classes.slice(1).slice(-1) : [])] };
  const fitness = classes.filter((item) => item.canBook && item.startDateTime.startsWith(day)).slice(0, SLOTS_SHOWN);
  // The club's classes are booked in its own app, so it has no slots here.
  if (isClub) return { fitness };
  return { fitness, availableTimes: fitness.map(({ startDateTime: time }) => ({ time, available: true })) };
}

/** Adds a restaurant's free tables and booking page, or a studio's next classes, for the time that the filters ask about. */
export function withAvailability(
  offer: PlxOffer,
  now: Date,
  request: { entityType?: string; filters?: object },
): PlxOffer {
  const merchant = findMerchant(offer.merchant?.zelkMerchantId ?? '');
  if (!merchant) return offer;
  const { diningFilters: dining, fitnessFilters: fitness } = (request.filters ?? {}) as CategoryFilters;
  const isItem = request.entityType === 'ITEM';
  const details =
    merchant.category === 'FITNESS'
      ? fitnessDetails(merchant, { now, ...fitness?.classTime }, isItem)
      : diningDetails(merchant, { now, ...dining?.reservationTime, partySize: dining?.availability?.partySize });
  return {
    ...offer,
    ...(isItem && details.bookingUrl && { item: { name: `${merchant.specialty} dinner` } }),
    categoryDetails: { ...offer.categoryDetails, ...details },
  };
}
