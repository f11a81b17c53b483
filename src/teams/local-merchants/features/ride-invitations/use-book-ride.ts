import { ridesApi } from '@core/features/rides/requests';
import type { BlacklaneBookingRequest, BookingHandle, LyftBookingRequest } from '@core/features/rides/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useSubmission } from '@core/services/submission/use-submission';

const { createLyftBooking, createBlacklaneBooking, getRideBookingByKey } = ridesApi.endpoints;

export type RideContent = ({ lyft: LyftBookingRequest } | { blacklane: BlacklaneBookingRequest }) & {
  /** "$18.40 ride to Osteria Lina" */
  summary: string;
};

/** Books one car, however often the button is pressed and whether or not the response arrives. */
export function useBookRide(name: string) {
  const dispatch = useAppDispatch();
  return useSubmission<RideContent, BookingHandle>({
    name: `ride:${name}`,
    resends: 2,
    send: (content, { headers }) =>
      'lyft' in content
        ? dispatch(createLyftBooking.initiate({ request: content.lyft, headers }, { track: false })).unwrap()
        : dispatch(createBlacklaneBooking.initiate({ request: content.blacklane, headers }, { track: false })).unwrap(),
    readAnswer: ({ bookingId, bookingToken }) => (bookingId && bookingToken ? 'accepted' : 'unknown'),
    describe: ({ summary }) => summary,
    async lookUp({ idempotencyKey }) {
      const found = await dispatch(
        getRideBookingByKey.initiate({ idempotencyKey }, { forceRefetch: true, subscribe: false }),
      ).unwrap();
      return found ?? undefined;
    },
  });
}
