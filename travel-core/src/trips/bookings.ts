/** Lists and cards of flight and hotel bookings. */
import type { DollarAmount, PointAmount } from '@core/services/format/money';
import { type CalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { isInactiveBookingStatus } from '../bookings/status';
import { type BookingStatus, BookingTypes } from '../bookings/types';
import { isDayInPast, readAirportTime, toDeviceInstant } from '../dates';
import { getFormattedFlightData } from '../flights/booking-list';
import type { FlightPlace } from '../flights/types';
import { getFormattedHotelData } from '../hotels/stays';
import type { HotelBookingRecord } from '../hotels/types';
import { travelStrings } from '../texts/travel';
import type { TripFlightBooking } from './types';

interface Leg {
  segments: { departureTime?: string; departingAt?: string; origin?: Pick<FlightPlace, 'timeZone'> | null }[];
}

type FlightRecord = Pick<TripFlightBooking, 'id' | 'status' | 'owner' | 'slices'>;

export type TypedFlight<Flight = FlightRecord> = Flight & { type: typeof BookingTypes.FLIGHT };
export type TypedHotel = HotelBookingRecord & { type: typeof BookingTypes.HOTEL };
export type TypedBooking<Flight = FlightRecord> = TypedFlight<Flight> | TypedHotel;

/** Booked segments and those of an offer name their departure differently. */
const getDeparture = (segment: Leg['segments'][number]) =>
  'departureTime' in segment ? segment.departureTime : segment.departingAt;

/** Known only with the airport's time zone. */
function isYetToLeave(departure: string, timeZone?: string | null): boolean {
  const time = readAirportTime(departure, timeZone);
  return time.zone !== undefined && time.getTime() > getCurrentTimestamp();
}

/**
 * The last flight's departure decides, so that the way home counts as upcoming for the rest of its day. Where the airport
 * lies west of the device, that day may be over here before the flight has left.
 */
export function isFlightBookingInPast(slices?: Leg[] | null, today?: CalendarDate): boolean {
  const segment = slices?.at(-1)?.segments.at(-1);
  const departure = segment && getDeparture(segment);
  if (!departure) return false;
  return isDayInPast(departure, today) && !isYetToLeave(departure, segment.origin?.timeZone);
}

export const isBookingInThePast = (booking: TypedBooking, today?: CalendarDate): boolean =>
  booking.type === BookingTypes.FLIGHT
    ? isFlightBookingInPast(booking.slices, today)
    : isDayInPast(booking.checkOutDate, today);

function getStart(booking: TypedBooking): number {
  if (booking.type === BookingTypes.HOTEL) return toLocalDay(booking.checkInDate).getTime();
  const departure = booking.slices?.[0]?.segments[0]?.departureTime;
  return departure ? toDeviceInstant(departure) : -1;
}

const HIDDEN_STATUSES = new Set<BookingStatus>(['FAILED', 'MANUALLY_FAILED']);

/** Hotels and flights in one list, by their start. */
const mergeBookings = <Flight extends FlightRecord>(hotels: HotelBookingRecord[], flights: Flight[]) =>
  sortBy(
    [
      ...hotels.map((hotel): TypedBooking<Flight> => ({ ...hotel, type: BookingTypes.HOTEL })),
      ...flights.map((flight): TypedBooking<Flight> => ({ ...flight, type: BookingTypes.FLIGHT })),
    ],
    getStart,
  ).filter(({ status }) => !HIDDEN_STATUSES.has(status));

const splitByTime = <Flight extends FlightRecord>(bookings: TypedBooking<Flight>[], today?: CalendarDate) => ({
  upcoming: bookings.filter((booking) => !isBookingInThePast(booking, today)),
  past: bookings.filter((booking) => isBookingInThePast(booking, today)).reverse(),
});

/** Upcoming bookings with the soonest first; past and canceled ones with the latest first. */
export function getUpcomingAndPastBookings<Flight extends FlightRecord>(
  hotelBookings: HotelBookingRecord[],
  flightBookings: Flight[],
  today?: CalendarDate,
) {
  const { active, cancelled } = splitByStatus(mergeBookings(hotelBookings, flightBookings));
  return { ...splitByTime(active, today), cancelled: cancelled.reverse() };
}

const splitByStatus = <Flight extends FlightRecord>(bookings: TypedBooking<Flight>[]) => ({
  active: bookings.filter(({ status }) => !isInactiveBookingStatus(status)),
  cancelled: bookings.filter(({ status }) => isInactiveBookingStatus(status)),
});

export function getTripsByStatus<Flight extends FlightRecord>(
  hotelBookings: HotelBookingRecord[],
  flightBookings: Flight[],
) {
  const { active, cancelled } = splitByStatus(mergeBookings(hotelBookings, flightBookings));
  return { active: splitByTime(active), cancelled: splitByTime(cancelled) };
}

/** The lines of a booking's card. */
export function getBookingLabels(booking: TypedBooking, fallbackImageUrl = '') {
  if (booking.type === BookingTypes.HOTEL) {
    const { formattedCheckInDate, hotelName, checkInText, coverImg } = getFormattedHotelData(booking);
    return {
      firstLabel: formattedCheckInDate,
      secondLabel: hotelName,
      thirdLabel: checkInText,
      imageUrl: coverImg?.url ?? '',
    };
  }
  const { timelineText, originDestination, airlineName } = getFormattedFlightData(booking);
  return {
    firstLabel: timelineText,
    secondLabel: originDestination,
    thirdLabel: airlineName,
    imageUrl: fallbackImageUrl,
  };
}

const isFailed = (status: BookingStatus) => HIDDEN_STATUSES.has(status);

export function getBookingLabelText(status: BookingStatus, kind: 'hotel' | (string & {})) {
  const isHotel = kind === 'hotel';
  const t = travelStrings;
  if (status === 'CONFIRMED') {
    const sublabel = isHotel ? t.BOOKING_CONFIRMED_HOTEL : t.BOOKING_CONFIRMED_FLIGHT;
    return { isConfirmed: true, label: t.BOOKING_CONFIRMED, sublabel };
  }
  if (isFailed(status)) return { isConfirmed: false, label: t.BOOKING_FAILED, sublabel: t.BOOKING_FAILED_MESSAGE };
  if (isInactiveBookingStatus(status)) {
    const sublabel = isHotel ? t.BOOKING_CANCELED_HOTEL : t.BOOKING_CANCELED_FLIGHT;
    return { isConfirmed: false, label: t.BOOKING_CANCELLED, sublabel };
  }
  return { isConfirmed: false, label: t.BOOKING_PENDING, sublabel: isHotel ? t.BOOKING_PENDING_HOTEL : '' };
}

const NEUTRAL = {
  background: 'action/background/secondary-container',
  color: 'element/foreground/contour/outline',
} as const;

export function getBookingIconDetails(status: BookingStatus) {
  if (status === 'CONFIRMED') {
    return {
      icon: 'check-bold',
      background: 'validation/background/success-container',
      color: 'validation/foreground/content/on-success-container',
    } as const;
  }
  if (isFailed(status)) return { icon: 'warning-regular', ...NEUTRAL } as const;
  if (isInactiveBookingStatus(status)) {
    return {
      icon: 'x-regular',
      background: 'validation/background/error-container',
      color: 'validation/foreground/content/on-error-container',
    } as const;
  }
  return { icon: 'hourglass-regular', ...NEUTRAL } as const;
}

interface HotelRefund {
  cashRefundAmountUsd?: DollarAmount;
  cashRefundAmountForeign?: DollarAmount;
  refundCurrency?: string;
  pointsRefundAmount?: PointAmount;
  zelkCashRefund?: DollarAmount;
  globalCreditRefundAmountUsd?: DollarAmount;
  specificCreditRefundAmountUsd?: DollarAmount;
  specificCreditName?: string;
  /** Both credits in one amount, as older refunds have it. */
  travelCreditsValueRefund?: DollarAmount;
}

/** What a canceled stay pays back, and which lines to show. */
export function getHotelRefundDetails(refund: HotelRefund) {
  const { refundCurrency: cashCurrency, specificCreditName } = refund;
  const cashUsd = refund.cashRefundAmountUsd ?? 0;
  const pointsAmount = refund.pointsRefundAmount ?? 0;
  const zelkCashAmount = refund.zelkCashRefund ?? 0;
  const specificCreditAmount = refund.specificCreditRefundAmountUsd ?? 0;
  const globalCredit = refund.globalCreditRefundAmountUsd ?? 0;
  const hasSplitCredits = globalCredit > 0 || specificCreditAmount > 0;
  const globalCreditAmount = hasSplitCredits ? globalCredit : (refund.travelCreditsValueRefund ?? 0);
  return {
    showCashRefund: cashUsd > 0,
    showPointsRefund: pointsAmount > 0,
    showZelkCashRefund: zelkCashAmount > 0,
    showGlobalCreditRefund: globalCreditAmount > 0,
    showSpecificCreditRefund: specificCreditAmount > 0,
    cashAmount: cashCurrency === 'USD' ? cashUsd : (refund.cashRefundAmountForeign ?? 0),
    cashCurrency,
    pointsAmount,
    zelkCashAmount,
    zelkCashCurrency: 'USD',
    globalCreditAmount,
    globalCreditCurrency: 'USD',
    specificCreditAmount,
    specificCreditCurrency: 'USD',
    specificCreditName,
  };
}

const KM_PER_LATITUDE_DEGREE = 110.574;
const KM_PER_LONGITUDE_DEGREE = 111.32;
const KM_PER_MILE = 1.609344;

type Box = [west: number, south: number, east: number, north: number];

/** The radius of the circle inside a map section, or of the one around its longer side. */
export function boundingBoxToRadius(box: Box | null | undefined, unit = 'km', mode = 'inner'): number | undefined {
  if (!Array.isArray(box)) return undefined;
  const [west, south, east, north] = box;
  const height = (Math.abs(north - south) * KM_PER_LATITUDE_DEGREE) / 2;
  const latitude = ((south + north) / 2) * (Math.PI / 180);
  const width = (Math.cos(latitude) * Math.abs(east - west) * KM_PER_LONGITUDE_DEGREE) / 2;
  const radius = { inner: Math.min(height, width), outer: Math.max(height, width) }[mode] ?? (height + width) / 2;
  return unit === 'km' ? radius : radius / KM_PER_MILE;
}
