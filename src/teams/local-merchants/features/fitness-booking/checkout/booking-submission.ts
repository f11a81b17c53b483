import { fitnessApi } from '@core/features/fitness/requests';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';

/** Finds out what became of a booking whose answer was lost. A member holds one booking of a class at most. */
export function useBookingLookUp(zelkClassId: string): LookUpOptions<FitnessBookingRecord> {
  const dispatch = useAppDispatch();
  return {
    name: `fitness-booking:${zelkClassId}`,
    readAnswer: (booking) => (booking.zelkClassId === zelkClassId ? 'accepted' : 'unknown'),
    async lookUp() {
      const bookings = await dispatch(
        fitnessApi.endpoints.getFitnessClassBookingsV2.initiate(
          { includeSoulcycle: true, timeframe: 'all' },
          { forceRefetch: true, subscribe: false },
        ),
      ).unwrap();
      return bookings.find((booking) => booking.zelkClassId === zelkClassId);
    },
  };
}
