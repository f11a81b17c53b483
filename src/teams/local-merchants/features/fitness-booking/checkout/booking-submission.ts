import { type FitnessCancellation, fitnessApi } from '@core/features/fitness/requests';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { countLeftOut } from '@core/services/network/schema';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';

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

/** Finds out what became of a booking whose answer was lost. A member holds one booking of a class at most. */
export function useBookingLookUp(zelkClassId: string): LookUpOptions<FitnessBookingRecord> {
  const readBookings = useBookingReader();
  return {
    name: `fitness-booking:${zelkClassId}`,
    readAnswer: (booking) => (booking.zelkClassId === zelkClassId ? 'accepted' : 'unknown'),
    lookUp: async () => (await readBookings()).find((booking) => booking.zelkClassId === zelkClassId),
    omitsCanceled: true,
  };
}

export function useBookingCancellation(bookingId: string) {
  const dispatch = useAppDispatch();
  const readBookings = useBookingReader();
  return useSubmission<{ bookingId: string }, FitnessCancellation>({
    name: `fitness-cancellation:${bookingId}`,
    send: (content, { headers }) =>
      dispatch(cancelFitnessBooking.initiate({ ...content, headers }, { track: false })).unwrap(),
    readAnswer: (canceled) =>
      canceled.bookingId === bookingId && canceled.status === 'CANCELED' ? 'accepted' : 'unknown',
    /** A booking that is gone was canceled. */
    async lookUp() {
      const before = countLeftOut();
      if ((await readBookings()).some(({ id }) => id === bookingId)) return undefined;
      if (countLeftOut() > before) throw new Error('The booking may be one that was left out');
      return { bookingId, status: 'CANCELED' };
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
  const hasSeat = ({ id, seat }: FitnessBookingRecord, { seatId }: SeatChange) =>
    id === bookingId && seat?.id === String(seatId);
  return useSubmission<SeatChange, FitnessBookingRecord | undefined>({
    name: `fitness-seat-change:${bookingId}`,
    async send(content, { headers, pin }) {
      const change = changeFitnessSeat.initiate({ ...pin(content), headers }, { track: false });
      const changed = await dispatch(change).unwrap();
      return hasSeat(changed, content) ? changed : undefined;
    },
    readAnswer: (changed) => (changed ? 'accepted' : 'unknown'),
    lookUp: async ({ pinned }) =>
      pinned && (await readBookings()).find((booking) => hasSeat(booking, pinned as SeatChange)),
  });
}
