import { fitnessApi, refreshAfterBooking } from '@core/features/fitness/requests';
import { clearFitnessCart } from '@core/features/fitness/state';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { isNotFound } from '@core/services/errors/error-checks';
import { countLeftOut } from '@core/services/network/schema';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import type { LookUpOptions, OpenAttempt } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { classCanceled } from '../../bookings/state';

/** The way to pay that the member chose also counts if they then take another class. */
export const CLASS_PURCHASE = 'fitness-class';
export const PAYMENT_DRAFT = `${CLASS_PURCHASE}:payment`;

const { getFitnessClassBookingsV2, changeFitnessSeat, cancelFitnessBooking } = fitnessApi.endpoints;

/** Reads the bookings anew, also those of classes that are over. */
function useBookingReader() {
  const dispatch = useAppDispatch();
  return () =>
    dispatch(
      getFitnessClassBookingsV2.initiate(
        { includeSoulcycle: true, timeframe: 'all' },
        { forceRefetch: true, subscribe: false },
      ),
    ).unwrap();
}

/** For `onAccepted`: reads again what a change that was found out only later has changed. */
function useRefreshFound() {
  const dispatch = useAppDispatch();
  return (_: unknown, found?: OpenAttempt) => found && dispatch(refreshAfterBooking());
}

/** Finds out what became of a booking whose answer was lost. A member holds one booking of a class at most. */
export function useBookingLookUp(zelkClassId: string): LookUpOptions<Partial<FitnessBookingRecord>> {
  const dispatch = useAppDispatch();
  const readBookings = useBookingReader();
  const refreshFound = useRefreshFound();
  return {
    name: `fitness-booking:${zelkClassId}`,
    readAnswer: acceptAnyAnswer,
    lookUp: async () => (await readBookings()).find((booking) => booking.zelkClassId === zelkClassId),
    omitsCanceled: true,
    onAccepted(answer, found) {
      dispatch(clearFormDrafts(CLASS_PURCHASE));
      // A checkout clears it once its receipt is open.
      if (found) dispatch(clearFitnessCart({ zelkClassId }));
      return refreshFound(answer, found);
    },
  };
}

/** `isTooLate`: the member was promised a refund, which the studio may no longer give. */
export function useBookingCancellation(bookingId: string, isTooLate: () => boolean) {
  const dispatch = useAppDispatch();
  const readBookings = useBookingReader();
  const refreshFound = useRefreshFound();
  return useSubmission<{ bookingId: string }, unknown>({
    name: `fitness-cancellation:${bookingId}`,
    onAccepted(answer, found) {
      // Until they have been read again, the class would still read as booked.
      const remove = (bookings: FitnessBookingRecord[]) => bookings.filter(({ id }) => id !== bookingId);
      dispatch(fitnessApi.util.updateQueryData('getFitnessClassBookingsV2', { includeSoulcycle: true }, remove));
      dispatch(classCanceled(bookingId));
      refreshFound(answer, found);
    },
    recheck: async () => (isTooLate() ? 'It’s too late to cancel this class. You still have your spot.' : undefined),
    send: (content, { headers }) =>
      dispatch(cancelFitnessBooking.initiate({ ...content, headers }, { track: false })).unwrap(),
    readAnswer: acceptAnyAnswer,
    // It was canceled elsewhere, or by an earlier request.
    readError: (error) => (isNotFound(error) ? 'accepted' : undefined),
    /** A booking that is gone was canceled. */
    async lookUp() {
      const before = countLeftOut();
      if ((await readBookings()).some(({ id }) => id === bookingId)) return undefined;
      if (countLeftOut() > before) throw new Error('The booking may be one that was left out');
      return true;
    },
  });
}

interface SeatChange {
  bookingId: string;
  seatId: string | number;
}

export function useSeatChange(bookingId = '') {
  const dispatch = useAppDispatch();
  const readBookings = useBookingReader();
  const onAccepted = useRefreshFound();
  return useSubmission<SeatChange, unknown>({
    name: `fitness-seat-change:${bookingId}`,
    onAccepted,
    send: (content, { headers, pin }) =>
      dispatch(changeFitnessSeat.initiate({ ...pin(content), headers }, { track: false })).unwrap(),
    readAnswer: acceptAnyAnswer,
    async lookUp({ pinned }) {
      const { seatId } = (pinned ?? {}) as Partial<SeatChange>;
      // A seat's id comes as a number or as text.
      return (await readBookings()).find(({ id, seat }) => id === bookingId && String(seat?.id) === String(seatId));
    },
  });
}
