import { toRideLocation } from '@core/features/rides/places';
import type {
  BlacklaneBookingRequest,
  LyftBookingContextSourceEnum,
  LyftBookingRequest,
  PassengerDetails,
  RidePayment,
  RidePlace,
} from '@core/features/rides/types';
import { asCents } from '@core/services/format/money';
import { formatPhoneNumberE164 } from '@core/services/format/phone';
import { toBookedFlight } from '@travel/itinerary/flight-number';
import { getFlightDetailsFormProps } from './schemas';
import type { MemberRideFormValues } from './values';

/** A form that its schema has accepted. */
export type ValidRideForm = MemberRideFormValues & {
  origin: RidePlace;
  destination: RidePlace;
  fareEstimate: NonNullable<MemberRideFormValues['fareEstimate']>;
  cost: NonNullable<MemberRideFormValues['cost']>;
};

/** Zelk Cash is spent with the Zelk Card, even when nothing is left to charge. */
function toPayment({ card, points, zelkCash }: MemberRideFormValues): RidePayment {
  const { amountCents = 0 } = card;
  const usesCard = amountCents > 0 || zelkCash.amountCents > 0;
  return {
    ...(usesCard && { card: { ...card, amountCents: asCents(amountCents) } as RidePayment['card'] }),
    ...(points.amountCents > 0 && { points: { points: points.points, amountCents: points.amountCents } }),
    ...(zelkCash.amountCents > 0 && { zelkCash: { amountCents: zelkCash.amountCents } }),
  };
}

function toPassenger({ email, phoneNumber, ...name }: PassengerDetails): PassengerDetails {
  return {
    ...name,
    phoneNumber: formatPhoneNumberE164(phoneNumber, 'US') ?? phoneNumber,
    ...(email && { email }),
  };
}

const toCommon = (values: ValidRideForm, rideshareOfferCode?: string) => ({
  costToken: values.fareEstimate.costToken,
  ...(rideshareOfferCode && { rideshareOfferCode }),
  pickupLocation: toRideLocation(values.origin),
  dropoffLocation: toRideLocation(values.destination),
  passengerDetails: toPassenger(values.passenger),
  payment: toPayment(values),
});

export const toLyftRequest = (
  values: ValidRideForm,
  source: LyftBookingContextSourceEnum,
  rideshareOfferCode?: string,
): LyftBookingRequest => ({
  ...toCommon(values, rideshareOfferCode),
  rideType: values.fareEstimate.rideType as LyftBookingRequest['rideType'],
  ...(values.pickupTimeMs && { pickupTimeMs: values.pickupTimeMs }),
  bookingContext: { source },
});

export function toBlacklaneRequest(
  values: ValidRideForm,
  pickupTimezone: string,
  rideshareOfferCode?: string,
): BlacklaneBookingRequest {
  const isTransfer = !getFlightDetailsFormProps(values).hidden;
  return {
    ...toCommon(values, rideshareOfferCode),
    rideType: values.fareEstimate.rideType as BlacklaneBookingRequest['rideType'],
    scheduledPickupTime: new Date(values.pickupTimeMs ?? 0).toISOString(),
    pickupTimezone,
    bookingDetails: isTransfer ? toBookedFlight(values.flightDetails.flightNumber) : {},
  };
}
