import { wordsOf } from '@core/services/text/words';
import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Merchant } from '../town/merchants.ts';

const DAY_MINUTES = 1440;

const texts = z.array(z.string()).nullish();
const timeRange = z
  .strictObject({ startDateTime: z.iso.datetime(), endDateTime: z.iso.datetime().optional() })
  .nullish();

/** The three categories' records have the same fields. Select controls send lists of texts. */
const listingRecord = z.strictObject({
  specialties: texts,
  priceLevels: texts,
  amenities: texts,
  benefits: texts,
  maxMiles: texts,
  minRating: texts,
  openNow: z.boolean().nullish(),
  hasMobileCheckout: z.boolean().nullish(),
  availability: z.strictObject({ partySize: z.int().min(1).optional() }).nullish(),
  reservationTime: timeRange,
  classTime: timeRange,
  timeAvailability: timeRange,
});
export type ListingRecord = z.infer<typeof listingRecord>;

export const categoryFilters = z.strictObject({
  diningFilters: listingRecord.optional(),
  fitnessFilters: listingRecord.optional(),
  experienceFilters: listingRecord.optional(),
  categoryOverrides: z.record(z.string(), z.strictObject({ vectorString: z.string() })).optional(),
  /** The request repeats these as its `campaignIds`. */
  campaignFilters: z.strictObject({ campaignIds: texts }).optional(),
});
type CategoryFilters = z.infer<typeof categoryFilters>;

const clockFormats = new Map<string, Intl.DateTimeFormat>();
const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

/** The day of the week, Sunday first, and the minute of that day on the clocks of a zone. */
export function clockIn(timeZone: string, instant: Date) {
  const format =
    clockFormats.get(timeZone) ??
    new Intl.DateTimeFormat('en-US', {
      timeZone,
      weekday: 'short',
      hour: '2-digit',
      minute: '2-digit',
      hourCycle: 'h23',
    });
  clockFormats.set(timeZone, format);
  const [day = '', time = ''] = format.format(instant).split(/[,\s]+/);
  return { weekday: WEEKDAYS.indexOf(day), minute: toMinutes(time) };
}

const toMinutes = (clock: string) => Number(clock.slice(0, 2)) * 60 + Number(clock.slice(3, 5));

/** The instant at which the zone's clocks show this minute, counted from today's midnight. */
export const atMinute = (timeZone: string, now: Date, minute: number) =>
  new Date((Math.floor(now.getTime() / MINUTE_MS) + minute - clockIn(timeZone, now).minute) * MINUTE_MS);

const HOUR_MS = 60 * MINUTE_MS;

/** Whether it is open at some hour that is left of the range. */
function isOpenDuring(
  merchant: Merchant,
  { startDateTime, endDateTime }: { startDateTime: string; endDateTime?: string },
  now: Date,
) {
  const start = Math.max(Date.parse(startDateTime), now.getTime());
  const hours = endDateTime ? Math.max(1, Math.ceil((Date.parse(endDateTime) - start) / HOUR_MS)) : 1;
  return Array.from({ length: hours }, (_, hour) => new Date(start + hour * HOUR_MS)).some((at) =>
    isOpenAt(merchant, at),
  );
}

/** Counts yesterday's hours when they run past midnight. */
export function isOpenAt({ hours, timeZone }: Merchant, instant: Date) {
  const { weekday, minute } = clockIn(timeZone, instant);
  return [0, 1].some((daysAgo) => {
    const day = hours[(weekday + 7 - daysAgo) % 7];
    if (!day) return false;
    const [opens, closes] = [toMinutes(day.opens), toMinutes(day.closes)];
    const since = minute + daysAgo * DAY_MINUTES;
    return since >= opens && since < (closes > opens ? closes : closes + DAY_MINUTES);
  });
}

const singular = (word: string) => word.replace(/(?<=...)s$/, '');

/** Every word starts a word of the merchant's name, line of business or amenities. */
export function mentions({ name, specialty, kind, blurb, amenities }: Merchant, words: readonly string[]) {
  const own = wordsOf([name, specialty, kind, blurb, ...amenities].join(' '));
  return words.length > 0 && words.every((word) => own.some((candidate) => candidate.startsWith(singular(word))));
}

const BENEFIT_TYPES: Record<string, string> = { ZELK_CASH: 'zelk-cash', MEMBER_PERK: 'perk' };

const hasBenefit = ({ benefits }: Merchant, key: string) =>
  benefits.some((benefit) =>
    key === 'BONUS_POINTS' ? benefit.type === 'points' && benefit.multiplier >= 4 : benefit.type === BENEFIT_TYPES[key],
  );

function largestParty({ kind, amenities, bookingProvider }: Merchant) {
  if (amenities.includes('Good for groups')) return Number.POSITIVE_INFINITY;
  if (bookingProvider) return 6;
  return kind === 'cafe' ? 3 : 4;
}

const anyOf = (wanted: string[] | null | undefined, holds: (value: string) => boolean) =>
  !wanted?.length || wanted.some(holds);

function matchesRecord(merchant: Merchant, miles: number, record: ListingRecord, now: Date) {
  const start = (record.reservationTime ?? record.timeAvailability)?.startDateTime;
  return (
    anyOf(record.specialties, (specialty) => specialty === merchant.specialty) &&
    anyOf(record.priceLevels, (level) => Number(level) === merchant.priceLevel) &&
    anyOf(record.benefits, (key) => hasBenefit(merchant, key)) &&
    anyOf(record.maxMiles, (most) => miles <= Number(most)) &&
    anyOf(record.minRating, (least) => merchant.rating >= Number(least)) &&
    (record.amenities ?? []).every((amenity) => merchant.amenities.includes(amenity)) &&
    (record.availability?.partySize ?? 1) <= largestParty(merchant) &&
    (!record.hasMobileCheckout || Boolean(merchant.bookingProvider)) &&
    (!record.openNow || isOpenAt(merchant, now)) &&
    (!start || isOpenAt(merchant, new Date(start))) &&
    (!record.classTime || isOpenDuring(merchant, record.classTime, now))
  );
}

/** Dining's and fitness's records concern their own merchants; the experiences' stands for any other search. */
export function recordsFor({ category }: Merchant, filters: CategoryFilters = {}): ListingRecord[] {
  const own = category === 'DINING' ? filters.diningFilters : category === 'FITNESS' && filters.fitnessFilters;
  return [own, filters.experienceFilters].flatMap((record) => record || []);
}

export const matchesCategoryFilters = (merchant: Merchant, miles: number, filters: CategoryFilters, now: Date) =>
  recordsFor(merchant, filters).every((record) => matchesRecord(merchant, miles, record, now)) &&
  Object.values(filters.categoryOverrides ?? {}).every((text) => mentions(merchant, wordsOf(text.vectorString)));
