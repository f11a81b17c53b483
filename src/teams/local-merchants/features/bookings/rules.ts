import { isTableCanceled, LONGEST_STAY_MS, VisitStatus } from '@core/features/dining/types';
import { describeVisit } from '@core/features/dining/visit-texts';
import { isCalledOff, isEventOver, isTicket } from '@core/features/experiences/rules';
import { getClassStart } from '@core/features/fitness/class-times';
import type { MerchantRecord } from '@core/features/merchants/types';
import { parseInTimezone, parsePlaceTime } from '@core/services/time/date-time';
import { formatStart } from '@core/services/time/day-name';
import { sortBy } from '@core/services/utilities/sort-by';
import type { IconToken } from '@kit/icons/icon-token';
import type { GenericBooking, MerchantBookings, SpecificBookings } from './types';

type BookingOf<Type extends GenericBooking['type']> = Extract<GenericBooking, { type: Type }>;

export const isFitnessBooking = (booking: GenericBooking) => booking.type === 'fitness';
export const isSoulCycleBooking = (booking: GenericBooking) => booking.type === 'soulcycle';
export const isExperienceBooking = (booking: GenericBooking): booking is BookingOf<'experience'> =>
  booking.type === 'experience';
export const isDiningBooking = (booking: GenericBooking): booking is BookingOf<'dining'> => booking.type === 'dining';

/** A visit whose merchant is unknown is left out. */
export function toSpecificBookings(
  { userId, fitness, soulcycle, experience, dining }: MerchantBookings,
  merchants: readonly MerchantRecord[],
): SpecificBookings {
  const byId = new Map(merchants.map((merchant) => [merchant.id, merchant]));
  return {
    userId: userId || '',
    fitness: fitness ?? [],
    soulcycle: soulcycle ?? [],
    experience: experience?.filter((booking) => isTicket(booking) || isCalledOff(booking, experience)) ?? [],
    dining: (dining ?? []).flatMap((visit) => {
      const merchant = byId.get(visit.merchantId);
      return merchant ? { visit, merchant } : [];
    }),
  };
}

/** On the merchant's clock, or the device's if that isn't known. */
function startOf(booking: GenericBooking): Date | undefined {
  if (isDiningBooking(booking)) {
    const { startsAt } = booking.data.visit;
    return startsAt ? parsePlaceTime(startsAt) : undefined;
  }
  if (isExperienceBooking(booking)) {
    const { startsAt, timeZone } = booking.data;
    return timeZone ? parseInTimezone(startsAt, timeZone) : new Date(startsAt);
  }
  return getClassStart(booking.data.class);
}

/** Of a booking that the host called off. */
export const getLostBookingId = (booking: GenericBooking): string | undefined =>
  isExperienceBooking(booking) && !isTicket(booking.data) ? booking.data.id : undefined;

/** False for what is over, which the service may list too. */
export function isCurrentBooking(booking: GenericBooking, now: number): boolean {
  if (isExperienceBooking(booking)) return !isEventOver(booking.data, now);
  if (isDiningBooking(booking)) {
    const { status = '' } = booking.data.visit;
    if (status === VisitStatus.Completed || isTableCanceled(status)) return false;
  }
  const start = startOf(booking);
  return !start || start.getTime() + LONGEST_STAY_MS > now;
}

const orderOf = (booking: GenericBooking) => startOf(booking)?.getTime() ?? Number.MAX_SAFE_INTEGER;

/** One list, the next booking first. */
export function mapSpecificToGenericBookings(bookings: SpecificBookings): GenericBooking[] {
  const { fitness, soulcycle, experience, dining } = bookings;
  const all: GenericBooking[] = [
    ...fitness.map((data) => ({ type: 'fitness' as const, data })),
    ...soulcycle.map((data) => ({ type: 'soulcycle' as const, data })),
    ...experience.map((data) => ({ type: 'experience' as const, data })),
    ...dining.map((data) => ({ type: 'dining' as const, data })),
  ];
  return sortBy(all, orderOf);
}

interface BookingTexts {
  icon: IconToken;
  imageUrl?: string;
  title: string;
  when: string;
  place?: string;
}

export function describeBooking(booking: GenericBooking, now: number): BookingTexts {
  if (isDiningBooking(booking)) {
    const { visit, merchant } = booking.data;
    return {
      icon: 'fork-knife-regular',
      imageUrl: visit.imageUrl,
      title: merchant.name,
      when: describeVisit(visit, now),
      place: merchant.address,
    };
  }
  const when = formatStart(startOf(booking), now);
  if (isExperienceBooking(booking)) {
    const { title, imageUrl, merchant } = booking.data;
    return {
      icon: 'ticket-regular',
      imageUrl,
      title,
      when: isTicket(booking.data) ? when : `Canceled · ${when}`,
      place: merchant.name,
    };
  }
  const { class: item, studioName, imageUrl } = booking.data;
  return { icon: 'barbell-regular', imageUrl, title: item.title ?? 'Your class', when, place: studioName };
}
