import * as s from '@core/services/network/schema';
import type { LookUpOptions, Verdict } from '@core/services/submission/types';
import { DAY_MS, SECOND_MS } from '@core/services/time/durations';
import { BookingState, type BookingStatus } from './types';

export interface Booking {
  status?: BookingStatus | null;
}

const INACTIVE_STATUSES = new Set<BookingStatus>(['CANCELLED', 'EXTERNALLY_CANCELLED', 'FAILED', 'MANUALLY_FAILED']);

/** The booking was never made, unlike one that was canceled later. */
export const isFailedBookingStatus = (status?: BookingStatus | null): boolean =>
  status === 'FAILED' || status === 'MANUALLY_FAILED';

export const isInactiveBookingStatus = (status?: BookingStatus | null): boolean => INACTIVE_STATUSES.has(status ?? '');

/** What the answer to a booking or a change says about it. */
export function judgeBooking(id?: string, status?: BookingStatus | null): Verdict {
  if (isFailedBookingStatus(status)) return 'refused';
  if (isInactiveBookingStatus(status)) return 'canceled';
  return id ? 'accepted' : 'unknown';
}

/**
 * The `keepUnusedDataFor` of a single booking. Whoever looked at it before a flight finds the hotel's address or the
 * reference after it, where a phone has no connection yet. Its page reads it again all the same.
 */
export const BOOKING_KEPT_SECONDS = DAY_MS / SECOND_MS;

export const cancellationSchema = s.receipt<Booking>({ status: s.string });

/** For `updateQueryData`: until a canceled booking has been read again, its page would offer to cancel it once more. */
export function markCanceled(booking: Booking) {
  if (!isInactiveBookingStatus(booking.status)) booking.status = 'CANCELLED';
}

/** Another status than a canceled one may mean that the cancellation is still under way. */
const judgeCancellation = ({ status }: Booking): Verdict =>
  !status || isInactiveBookingStatus(status) ? 'accepted' : 'unknown';

interface CancellationLookUp extends Pick<LookUpOptions<Booking>, 'name' | 'onAccepted'> {
  readBooking: () => Promise<Booking>;
}

/** Finds out what became of a cancellation whose answer was lost. */
export const getCancellationLookUp = ({ readBooking, ...options }: CancellationLookUp): LookUpOptions<Booking> => ({
  ...options,
  readAnswer: judgeCancellation,
  async lookUp() {
    const booking = await readBooking();
    return isInactiveBookingStatus(booking.status) ? booking : undefined;
  },
});

export function getBookingStatus({ status }: Booking): BookingState {
  if (status === 'CONFIRMED') return BookingState.CONFIRMED;
  return isInactiveBookingStatus(status) ? BookingState.CANCELLED : BookingState.PENDING;
}

/** The partner has yet to confirm it. So has one whose status this version doesn't know. */
export const isPendingBooking = (booking: Booking): boolean =>
  booking.status !== 'IMPORTED' && getBookingStatus(booking) === BookingState.PENDING;

const NEUTRAL = {
  color: 'action/foreground/content/on-secondary-container',
  background: 'action/background/secondary-container',
} as const;

const IMPORTED_CHIP = { text: 'Imported', icon: 'download-regular', ...NEUTRAL } as const;

const CHIPS = {
  [BookingState.CONFIRMED]: {
    text: 'Booked',
    icon: 'check-regular',
    color: 'validation/foreground/content/on-success-container',
    background: 'validation/background/success-container',
  },
  [BookingState.CANCELLED]: {
    text: 'Canceled',
    icon: 'x-circle-fill',
    color: 'validation/foreground/content/on-error-container',
    background: 'validation/background/error-container',
  },
  [BookingState.PENDING]: { text: 'Pending', icon: 'hourglass-fill', ...NEUTRAL },
} as const;

/** The text, icon and color tokens of a booking's status chip. */
export const getBookingStatusUIDetails = (booking: Booking) =>
  booking.status === 'IMPORTED' ? IMPORTED_CHIP : CHIPS[getBookingStatus(booking)];
