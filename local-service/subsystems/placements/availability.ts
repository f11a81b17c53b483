import type { CategoryFilters } from '@core/features/categories/types';
import type { RawFitnessClassItem } from '@core/features/fitness/types';
import type { AvailableTime, PlxOffer } from '@core/features/placements/types';
import { DAY_MS, MINUTE_MS } from '../../kit/clock.ts';
import type { World } from '../../kit/world.ts';
import { scheduleOf, studioOf, withMemberDay } from '../fitness/schedule.ts';
import { spotsLeft, toEntry } from '../fitness/views.ts';
import { guestOf } from '../restaurants/booking-links.ts';
import { findMerchant, type Merchant } from '../town/merchants.ts';
import { openDays } from '../town/open-days.ts';
import { noise, pick, range } from '../town/random.ts';
import type { Viewer } from './placement.ts';

const DAYS_AHEAD = 2;
const SLOTS_SHOWN = 3;
const DINNER_TIME = 18 * 60 + 30;
/** In minutes. A table or class that starts sooner can't be booked anymore. */
const NOTICE = { table: 30, class: 10 };

/** What the member is looking for. Without a start, the next free times. */
export interface Wanted {
  now: Date;
  startDateTime?: string;
  endDateTime?: string;
  partySize?: number;
}

function windowOf({ now, startDateTime, endDateTime }: Wanted, noticeMinutes: number) {
  const from = Math.max(now.getTime() + noticeMinutes * MINUTE_MS, Date.parse(startDateTime ?? '') || 0);
  return { from, until: Date.parse(endDateTime ?? '') || from + DAYS_AHEAD * DAY_MS };
}

const isWithin = (time: string, { from, until }: ReturnType<typeof windowOf>) =>
  Date.parse(time) >= from && Date.parse(time) <= until;

/** Where the free table of a time is, which a link to it needn't say. */
export const seatingAt = (merchant: Merchant, time: string) =>
  pick(['Dining room', 'Dining room', 'Bar', 'Counter'], merchant.id, time.slice(0, 16), 'seating');

/** All free tables of the first day that has any, from dinner time on unless another is asked for. */
export function freeTablesOf(merchant: Merchant, wanted: Wanted): AvailableTime[] {
  const window = windowOf(wanted, NOTICE.table);
  const chance = 0.6 - 0.07 * Math.max(0, (wanted.partySize ?? 2) - 2);
  const days = openDays(merchant, window.from, DAYS_AHEAD).map(({ opens, closes, at }) => {
    const lastSeating = closes - 60;
    const first = wanted.startDateTime || lastSeating <= DINNER_TIME ? opens : Math.max(opens, DINNER_TIME);
    return range(0, Math.floor((lastSeating - first) / 15))
      .map((quarter) => at(first + quarter * 15))
      .filter((time) => isWithin(time, window) && noise(merchant.id, time) < chance);
  });
  return (days.find((times) => times.length > 0) ?? []).map((time) => ({
    time,
    available: true,
    location: seatingAt(merchant, time),
  }));
}

/** The free tables that a result has room for. Larger parties find fewer. */
export const tableTimesOf = (merchant: Merchant, wanted: Wanted) =>
  freeTablesOf(merchant, wanted).slice(0, SLOTS_SHOWN);

/** In order of their start. */
export function classesOf(
  world: World,
  merchant: Merchant,
  wanted: Wanted,
): (RawFitnessClassItem & { startDateTime: string })[] {
  const studio = studioOf(merchant);
  if (!studio) return [];
  const { from, until } = windowOf(wanted, NOTICE.class);
  return scheduleOf(studio, from, until).map((published) => {
    const item = withMemberDay(world, published);
    const left = spotsLeft(world, item);
    return {
      zelkClassId: item.zelkClassId,
      brand: studio.brand,
      className: item.title,
      instructorName: item.instructor,
      startDateTime: item.startDateTime,
      durationMinutes: item.durationMinutes,
      locationTimezone: merchant.timeZone,
      canBook: left.regular + left.vellora > 0,
      availableSpots: left.regular,
      ...(item.isVelloraClass && {
        isVelloraClass: true,
        availableVelloraSpots: left.vellora,
        totalVelloraSpots: item.totalVelloraSpots,
      }),
      ...(studio.brand === 'equinox' && { classInstanceDeeplink: toEntry(world, item).classInstanceDeeplink }),
    };
  });
}

type Details = NonNullable<PlxOffer['categoryDetails']>;

function diningDetails({ world, memberId }: Viewer, merchant: Merchant, wanted: Wanted): Details {
  const { id, bookingProvider } = merchant;
  if (!bookingProvider) return {};
  // The app recognizes a provider by the host name in its link.
  const page = `/-/partner/reservations/${bookingProvider}.example/${id}`;
  const bookingUrl = memberId ? `${page}?guest=${guestOf(world, memberId)}` : page;
  return bookingProvider === 'resy' ? { bookingUrl } : { bookingUrl, availableTimes: tableTimesOf(merchant, wanted) };
}

function fitnessDetails(world: World, merchant: Merchant, wanted: Wanted, isItem: boolean): Details {
  const classes = classesOf(world, merchant, wanted);
  const day = classes.find(({ canBook }) => canBook)?.startDateTime.slice(0, 10);
  if (!day) return {};
  const isClub = merchant.brand === 'equinox';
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
  viewer: Viewer,
  request: { entityType?: string; filters?: object },
): PlxOffer {
  const merchant = findMerchant(offer.merchant?.zelkMerchantId ?? '');
  if (!merchant) return offer;
  const { diningFilters: dining, fitnessFilters: fitness } = (request.filters ?? {}) as CategoryFilters;
  const { world } = viewer;
  const now = world.now();
  const isItem = request.entityType === 'ITEM';
  const details =
    merchant.category === 'FITNESS'
      ? fitnessDetails(world, merchant, { now, ...fitness?.classTime }, isItem)
      : diningDetails(viewer, merchant, {
          now,
          ...dining?.reservationTime,
          partySize: dining?.availability?.partySize,
        });
  return {
    ...offer,
    ...(isItem && details.bookingUrl && { item: { name: `${merchant.specialty} dinner` } }),
    categoryDetails: { ...offer.categoryDetails, ...details },
  };
}
