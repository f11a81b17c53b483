import { useAppDispatch } from '@core/features/store/hooks';
import type { LookUpOptions } from '@core/services/submission/types';
import { type FoundRide, ridesApi } from './requests';

/** Finds out what became of a ride with either partner whose answer was lost. */
export function useRideLookUp(): Required<Pick<LookUpOptions<FoundRide>, 'readAnswer' | 'lookUp'>> {
  const dispatch = useAppDispatch();
  return {
    readAnswer({ bookingId, bookingToken, isCanceled }) {
      if (isCanceled) return 'canceled';
      return bookingId && bookingToken ? 'accepted' : 'unknown';
    },
    async lookUp({ idempotencyKey }) {
      const request = ridesApi.endpoints.getRideBookingByKey.initiate(
        { idempotencyKey },
        { forceRefetch: true, subscribe: false },
      );
      return (await dispatch(request).unwrap()) ?? undefined;
    },
  };
}
