/*
 * Checks a ride search and carries a ride to the checkout and back as flat text parameters.
 * `getBlacklaneCheckoutSearchParams` writes a priced ride into them; `getPickup`, `getDropoff` and
 * `getDuration` read them again and turn the texts back into numbers. Both directions rely on the
 * same names, an end followed by a field, as in `pickupLatitude`. What can't be read comes back as
 * null or undefined, so a caller has to handle both.
 */
import { BlacklaneServiceTypeEnum } from '@core/features/rides/types';
import { blacklaneStrings } from '../texts/ground-transport';
import type {
  BlacklaneCheckoutParams,
  BlacklaneRequestLocation,
  BlacklaneRideDescription,
  BlacklaneRideEnd,
} from './types';

export const isHourlyBooking = ({ serviceType }: Pick<BlacklaneCheckoutParams, 'serviceType'>): boolean =>
  serviceType === BlacklaneServiceTypeEnum.HOURLY;

interface SearchForm {
  serviceType: string;
  pickUpLocation?: unknown;
  dropOffLocation?: unknown;
  selectedDate?: unknown;
  selectedTime?: unknown;
  selectedDuration?: unknown;
}

export type BlacklaneSearchErrors = Partial<Record<keyof SearchForm, string>>;

/** What is missing, by field, in the order of the form. */
export function validateBlacklaneSearchForm(form: SearchForm): BlacklaneSearchErrors {
  const { serviceType } = form;
  // The third entry tells whether this kind of ride needs the field; left out, it defaults to
  // true. A transfer needs a drop-off, an hourly ride a duration.
  const required: [keyof SearchForm, string, boolean?][] = [
    ['pickUpLocation', blacklaneStrings.PICK_UP_REQUIRED],
    ['dropOffLocation', blacklaneStrings.DROP_OFF_REQUIRED, serviceType === BlacklaneServiceTypeEnum.TRANSFER],
    ['selectedDuration', blacklaneStrings.DURATION_REQUIRED, serviceType === BlacklaneServiceTypeEnum.HOURLY],
    ['selectedDate', blacklaneStrings.DATE_REQUIRED],
    ['selectedTime', blacklaneStrings.TIME_REQUIRED],
  ];
  return Object.fromEntries(
    required.filter(([field, , isNeeded = true]) => isNeeded && !form[field]).map(([field, text]) => [field, text]),
  );
}

type End = 'pickup' | 'dropoff';

/**
 * Turns 0 into "0", which passes the check for empty values in `toEndParams`. As a number, a
 * coordinate on the equator would be dropped there.
 */
const toText = (value?: number | null) => (value === undefined || value === null ? undefined : String(value));

/**
 * The keys are capitalized because they follow the name of the end: `dropoff` and `PlaceId` give
 * `dropoffPlaceId`. They must match the fields of `BlacklaneCheckoutParams`.
 */
function toEndParams(end: End, { airportIata, address, latitude, longitude, placeId }: BlacklaneRideEnd) {
  const values = {
    AirportIata: airportIata,
    Address: address,
    Latitude: toText(latitude),
    Longitude: toText(longitude),
    PlaceId: placeId,
  };
  return Object.fromEntries(
    Object.entries(values).flatMap(([name, value]) => (value ? [[`${end}${name}`, value]] : [])),
  );
}

/** The checkout's parameters for a ride that has been priced. */
export function getBlacklaneCheckoutSearchParams(
  ride: BlacklaneRideDescription,
  { flightNumber }: { flightNumber?: string } = {},
): BlacklaneCheckoutParams {
  const { serviceType, scheduledPickupTime, pickupTimezone, pickup, dropoff, duration } = ride;
  const { voucherCode, rideshareOfferCode } = ride;
  // A code at either end is enough, even if the ride itself says false. The result may be that
  // code, so the parameter is written as 'true' below.
  const isAirportTrip = ride.isAirportTrip || pickup.airportIata || dropoff?.airportIata;
  return {
    serviceType,
    departAt: scheduledPickupTime,
    ...(pickupTimezone && { pickupTimezone }),
    ...toEndParams('pickup', pickup),
    ...(serviceType === BlacklaneServiceTypeEnum.TRANSFER
      ? toEndParams('dropoff', dropoff ?? {})
      : { duration: toText(duration) }),
    ...(voucherCode && { voucherCode }),
    ...(rideshareOfferCode && { rideshareOfferCode }),
    ...(flightNumber && { flightNumber }),
    ...(isAirportTrip && { isAirportTrip: 'true' }),
  };
}

/** Null for a place that no car can be sent to. */
export function buildBlacklaneRequestLocation(
  address?: string,
  placeId?: string,
  airportIata?: string,
  latitude?: string,
  longitude?: string,
): BlacklaneRequestLocation | null {
  const id = placeId ? { placeId } : {};
  // The code alone identifies an airport, so an address or coordinates given with it are left out.
  if (airportIata) return { airportIata, ...id };
  // These are still texts, so a latitude of "0" counts as present.
  if (!address || !latitude || !longitude) return null;
  const point = { latitude: Number(latitude), longitude: Number(longitude) };
  // A text such as "east" becomes NaN, and a place with half a position is refused as a whole.
  if (!Number.isFinite(point.latitude) || !Number.isFinite(point.longitude)) return null;
  return { address, ...point, ...id };
}

/**
 * The five arguments are all optional texts, so a swapped pair would go unnoticed by the type
 * checker. Keep them in the order of the signature.
 */
export const getPickup = (params: BlacklaneCheckoutParams) =>
  buildBlacklaneRequestLocation(
    params.pickupAddress,
    params.pickupPlaceId,
    params.pickupAirportIata,
    params.pickupLatitude,
    params.pickupLongitude,
  );

export const getDropoff = (params: BlacklaneCheckoutParams) =>
  buildBlacklaneRequestLocation(
    params.dropoffAddress,
    params.dropoffPlaceId,
    params.dropoffAirportIata,
    params.dropoffLatitude,
    params.dropoffLongitude,
  );

/** In seconds; undefined when it is missing or no duration. */
export function getDuration({ duration }: BlacklaneCheckoutParams): number | undefined {
  // A missing duration becomes NaN, which fails the comparison with 0. "Infinity" would pass it,
  // hence the second check.
  const seconds = Number(duration);
  return seconds > 0 && Number.isFinite(seconds) ? seconds : undefined;
}
