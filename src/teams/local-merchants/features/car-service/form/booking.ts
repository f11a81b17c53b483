import { memberKey } from '@core/features/auth/member-keys';
import {
  type CheckRide,
  findBookedRide,
  nameRideSubmission,
  readCheckRide,
  storeCheckRide,
} from '@core/features/rides/check-ride';
import type { LyftRideFormValues } from '@core/features/rides/lyft-form';
import type { RideOffer } from '@core/features/rides/offers';
import { isValidLyftPickupTime } from '@core/features/rides/pickup-times';
import { nameWayTo, toRideLocation } from '@core/features/rides/places';
import { refreshAfterRideBooking, useCreateLyftBookingMutation } from '@core/features/rides/requests';
import { useRideLookUp } from '@core/features/rides/ride-look-up';
import { getLyftRideDetails } from '@core/features/rides/ride-types';
import type { BookingHandle, LyftBookingRequest, RidePayment } from '@core/features/rides/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatCents } from '@core/services/format/money';
import type { OpenAttempt, SubmissionOptions } from '@core/services/submission/types';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useRef } from 'react';

interface Terms {
  orderId?: string;
  rideshareOfferCode?: string;
  payment?: RidePayment;
}

/** The form has made sure that a chosen pickup time still holds: a lapsed one must not become a ride now. */
export function toLyftBookingRequest(
  { passenger, origin, destination, fareEstimate, pickupTimeMs }: LyftRideFormValues,
  { orderId, rideshareOfferCode, payment }: Terms,
): LyftBookingRequest {
  const isScheduled = isValidLyftPickupTime(pickupTimeMs);
  const { email, ...person } = passenger;
  return {
    ...(rideshareOfferCode && { rideshareOfferCode }),
    bookingType: isScheduled ? 'scheduled' : 'on_demand',
    rideType: fareEstimate.rideType,
    costToken: fareEstimate.costToken,
    ...(isScheduled && pickupTimeMs && { pickupTimeMs }),
    pickupLocation: toRideLocation(origin),
    dropoffLocation: toRideLocation(destination),
    passengerDetails: { ...person, ...(email && { email }) },
    bookingContext: { source: 'DINING', ...(orderId && { orderId }) },
    ...(payment && { payment }),
  };
}

interface BookedTerms extends Terms {
  offer: RideOffer | null;
}

const toRideDetails = (
  { passenger, origin, destination, fareEstimate, cost, pickupTimeMs }: LyftRideFormValues,
  { payment, offer }: BookedTerms,
): CheckRide['rideDetails'] => ({
  rideType: fareEstimate.rideType,
  rideTypeDetails: getLyftRideDetails(fareEstimate.rideType),
  cost,
  ...(offer && { offer }),
  ...(payment?.card && { cardUuid: payment.card.cardUuid }),
  passenger,
  origin,
  destination,
  fareEstimate,
  ...(pickupTimeMs && { pickupTimeMs }),
});

interface Content {
  request: LyftBookingRequest;
  details: CheckRide['rideDetails'];
}

export const toContent = (values: LyftRideFormValues, terms: BookedTerms): Content => ({
  request: toLyftBookingRequest(values, terms),
  details: toRideDetails(values, terms),
});

/** What the diner will see of a ride once it is booked. */
type SentRide = Omit<CheckRide, 'bookingHandle'>;

/** Addresses and a passenger's name must not outlast the session, as what an attempt pins does. */
const sentKey = (idempotencyKey: string) => memberKey(`rides.sent-ride.${idempotencyKey}`);

interface Options {
  orderId?: string;
  isGuest?: boolean;
  /** The ride that the diner sees, if they are changing one. */
  ride?: CheckRide;
  onBooked: (ride: CheckRide) => void;
}

/** Books one car, however often it is pressed or its answer is lost. For `useSubmission` and `OpenAttemptNotice`. */
export function useRideSubmission({ orderId = '', isGuest, ride, onBooked }: Options) {
  const dispatch = useAppDispatch();
  const [createLyftBooking] = useCreateLyftBookingMutation();
  const sent = useRef<SentRide>(undefined);

  const submission: SubmissionOptions<Content, BookingHandle> &
    Required<Pick<SubmissionOptions<Content, BookingHandle>, 'lookUp'>> = {
    ...useRideLookUp(),
    name: nameRideSubmission(orderId),
    resends: 2,
    send({ request, details }, attempt) {
      sent.current = { isPaid: !isGuest, rideDetails: details };
      // For an answer that comes after a reload.
      zelkStorage.setObject(sentKey(attempt.idempotencyKey), sent.current);
      return createLyftBooking({ request, headers: attempt.headers, isGuest }).unwrap();
    },
    describe({ details: { destination, cost } }) {
      const way = nameWayTo(destination.mainText);
      if (!cost?.priceCents) return `a complimentary ride ${way}`;
      return `a ride ${way} for ${formatCents(cost.priceCents)}`;
    },
    // Another window or phone may have booked or changed the ride meanwhile.
    async recheck() {
      const booked = isGuest ? undefined : await dispatch(findBookedRide(orderId));
      const known = booked ?? readCheckRide(orderId);
      if (!known || known.bookingHandle.bookingId === ride?.bookingHandle.bookingId) return undefined;
      storeCheckRide(orderId, known);
      return 'You already have a ride with this check. Please review it first.';
    },
    // At once, so that whatever happens to the screen, nobody is offered a second car.
    onAccepted(booking: BookingHandle | undefined, found?: OpenAttempt) {
      // The ride was kept then, and may have been changed or canceled since.
      if (found?.wasAnnounced) return;
      if (found) dispatch(refreshAfterRideBooking());
      const stored = found && zelkStorage.getObject<SentRide>(sentKey(found.idempotencyKey));
      const ride = stored ?? sent.current;
      if (!booking || !ride) return;
      // Alone: a guest's payment names the ride by its handle, and the answer may hold more.
      const bookingHandle = { bookingId: booking.bookingId, bookingToken: booking.bookingToken };
      onBooked({ bookingHandle, ...ride });
    },
  };
  return submission;
}
