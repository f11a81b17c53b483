import { getCountryName } from '@core/services/format/shared-formatters';
import { pluralizeUnit } from '@core/services/text/words';
import { type CalendarDate, formatCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatClockTime, formatDate } from '@core/services/time/date-pattern';
import { sortBy } from '@core/services/utilities/sort-by';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { getBookingStatusUIDetails, isInactiveBookingStatus } from '../bookings/status';
import type { HotelAddress, HotelBookingRecord } from './types';

/** A day as a text is the same day everywhere; a `Date` is read on the device's clock. */
export type StayDate = CalendarDate | string | Date;

const SHORT = 'ddd, MMM D';
const WITH_YEAR = 'ddd, MMM D, YYYY';
const MINIMAL = 'MMM D';
const MINIMAL_WITH_YEAR = 'MMM D, YYYY';

/** Whole days, also across a change of the clocks. */
export const getNumberOfNights = (checkIn: StayDate, checkOut: StayDate): number =>
  differenceInCalendarDays(toLocalDay(checkOut), toLocalDay(checkIn)) || 0;

/** "Mar 3 - 7, 2026", "Mar 30 - Apr 2, 2026" or "Dec 30, 2026 - Jan 2, 2027". */
export function formatDateInterval(start: StayDate, end: StayDate, hasYear = true): string {
  const [from, to] = [toLocalDay(start), toLocalDay(end)];
  const isSameYear = from.getFullYear() === to.getFullYear();
  const isSameMonth = isSameYear && from.getMonth() === to.getMonth();
  const toPattern = isSameMonth ? 'D' : MINIMAL;
  const startText = formatDate(from, hasYear && !isSameYear ? MINIMAL_WITH_YEAR : MINIMAL);
  return `${startText} - ${formatDate(to, hasYear ? `${toPattern}, YYYY` : toPattern)}`;
}

export const getHotelBookingDetails = (checkIn: StayDate, checkOut: StayDate) => ({
  datesText: formatDateInterval(checkIn, checkOut, false),
  nightsText: pluralizeUnit({
    count: getNumberOfNights(checkIn, checkOut),
    singularUnitName: 'night',
    showCount: true,
  }),
});

export function formatFromAndToDateText(isYearAware: boolean, from?: Date, to?: Date) {
  const thisYear = new Date().getFullYear();
  const isOfOtherYear = (date?: Date) => isYearAware && date !== undefined && date.getFullYear() !== thisYear;
  const write = (date?: Date) => (date ? formatDate(date, isOfOtherYear(date) ? MINIMAL_WITH_YEAR : MINIMAL) : '');
  return {
    fromDateText: write(from),
    toDateText: write(to),
    fromDateIncludesYear: isOfOtherYear(from),
    toDateIncludesYear: isOfOtherYear(to),
  };
}

export function getFormattedCheckInAndOuts(checkInDate: StayDate, checkOutDate: StayDate) {
  const write = (date: StayDate, pattern: string) => formatDate(toLocalDay(date), pattern);
  const [formattedCheckInDate, formattedCheckOutDate] = [write(checkInDate, SHORT), write(checkOutDate, SHORT)];
  const [minimalCheckInDate, minimalCheckOutDate] = [write(checkInDate, MINIMAL), write(checkOutDate, MINIMAL)];
  return {
    formattedCheckInDate,
    formattedCheckOutDate,
    formattedCheckInDateWithYear: write(checkInDate, WITH_YEAR),
    formattedCheckOutDateWithYear: write(checkOutDate, WITH_YEAR),
    minimalCheckInDate,
    minimalCheckOutDate,
    timelineText: `${formattedCheckInDate} - ${formattedCheckOutDate}`,
    minimalTimelineText: `${minimalCheckInDate} - ${minimalCheckOutDate}`,
  };
}

export function formatHotelCheckoutDate(date: CalendarDate | string, time = ''): string {
  const clock = formatClockTime(time, 'h:mm a');
  return clock ? `${formatCalendarDate(date, SHORT)}, ${clock}` : formatCalendarDate(date, WITH_YEAR);
}

const joinParts = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(', ');

export const formatCityAndCountry = (address: HotelAddress | undefined): string =>
  joinParts(address?.city?.trim(), getCountryName(address?.countryCode));

/**
 * Street, city and country; `hasState` adds the state or province, and `hasStreet` false leaves out the street. A
 * street in the US ends with its state, as on an envelope.
 */
export function formatHotelAddress(address: HotelAddress | undefined, hasState = false, hasStreet = true): string {
  const { street, city, stateProvince, countryCode } = address ?? {};
  if (hasStreet && street && countryCode === 'US' && stateProvince)
    return joinParts(street, city?.trim(), stateProvince);
  return joinParts(
    hasStreet ? street : undefined,
    city?.trim(),
    hasState ? stateProvince : undefined,
    getCountryName(countryCode),
  );
}

/** What cards and lists show of a booking. */
export function getFormattedHotelData(booking: HotelBookingRecord) {
  const { address, checkInDate, checkOutDate, checkInTime, checkOutTime, hotelName, isDvra, rating, images } = booking;
  const dates = getFormattedCheckInAndOuts(checkInDate, checkOutDate);
  const formattedCheckInTime = formatClockTime(checkInTime);
  const formattedCheckOutTime = formatClockTime(checkOutTime);
  const location = formatCityAndCountry(address);
  const badge = getBookingStatusUIDetails(booking);
  return {
    ...dates,
    formattedCheckInTime,
    formattedCheckOutTime,
    formattedCheckInDateTime: joinParts(dates.formattedCheckInDate, formattedCheckInTime),
    formattedCheckOutDateTime: joinParts(dates.formattedCheckOutDate, formattedCheckOutTime),
    location,
    hotelName,
    isDvra,
    rating,
    checkInText: [location, formattedCheckInTime && `Check in ${formattedCheckInTime}`].filter(Boolean).join(' • '),
    coverImg: images?.[0],
    statusBadgeLabel: badge.text,
    statusBadgeIcon: badge.icon,
    statusBadgeColor: badge.color,
    statusBadgeBackground: badge.background,
  };
}

/** Active bookings by check-in, then the canceled and failed ones as they came. */
export function getOrderedHotelBookings<Booking extends HotelBookingRecord>(bookings: readonly Booking[]): Booking[] {
  const active = bookings.filter(({ status }) => !isInactiveBookingStatus(status));
  const inactive = bookings.filter(({ status }) => isInactiveBookingStatus(status));
  return [...sortBy(active, ({ checkInDate }) => toLocalDay(checkInDate).getTime()), ...inactive];
}

export const getOrderedFormattedHotelBookings = (bookings: HotelBookingRecord[]) =>
  getOrderedHotelBookings(bookings).map((booking) => ({
    quoteId: booking.quoteId,
    confirmationNumber: booking.bookingReference,
    isCancelled: isInactiveBookingStatus(booking.status),
    checkInDate: booking.checkInDate,
    checkOutDate: booking.checkOutDate,
    checkInTime: booking.checkInTime,
    checkOutTime: booking.checkOutTime,
    hotelName: booking.hotelName,
    isDvra: booking.isDvra,
    address: booking.address,
    images: booking.images,
  }));
