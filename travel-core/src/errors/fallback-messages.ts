import { travelErrorMessages } from '../texts/errors';
import { blacklaneStrings } from '../texts/ground-transport';
import { BLACKLANE_ERROR_CODES, TravelError } from './codes';

/** The kind of each extra in a flight booking, by service id. */
export type ServiceMap = Record<string, 'baggage' | 'seat' | undefined>;

const FLIGHT_MESSAGES = new Map<string | undefined, string>([
  [TravelError.EXPIRED_OFFER_REQUEST, travelErrorMessages.EXPIRED_SEARCH],
  [TravelError.NO_LONGER_AVAILABLE, travelErrorMessages.EXPIRED_RATE],
  [TravelError.INVALID_CURRENCY, travelErrorMessages.SEARCH_ERROR],
  [TravelError.INVALID_AMOUNT, travelErrorMessages.SEARCH_ERROR],
  [TravelError.INVALID_OFFER, travelErrorMessages.SEARCH_ERROR],
  [TravelError.INVALID_PASSENGER, travelErrorMessages.INVALID_PASSENGER_FIELDS],
  [TravelError.CARD_DECLINED, travelErrorMessages.BOOKING_PROCESSING_ERROR],
  [TravelError.INVALID_AIRLINE_CREDIT, travelErrorMessages.INVALID_AIRLINE_CREDIT],
  [TravelError.UPSTREAM_INVALID_BOOKING_REQUEST, travelErrorMessages.GENERIC_BOOKING_REQUEST_ERROR],
  [TravelError.FETCH_OFFER, travelErrorMessages.GENERIC_BOOKING_REQUEST_ERROR],
  [TravelError.PAYMENT_PROCESSING_FAILED, travelErrorMessages.GENERIC_BOOKING_REQUEST_ERROR],
  [TravelError.UPSTREAM_BOOKING_FAILED, travelErrorMessages.GENERIC_BOOKING_REQUEST_ERROR],
]);

const HOTEL_MESSAGES = new Map<string | undefined, string>([
  [TravelError.BOOK_HOTEL_PAYMENT_ERROR, travelErrorMessages.PAYMENT_ERROR],
  [TravelError.INVALID_BOOK_HOTEL_REQUEST, travelErrorMessages.BOOK_REQUEST_ERROR],
  [TravelError.INVALID_CREATE_QUOTE_REQUEST, travelErrorMessages.RATE_NOT_FOUND],
  [TravelError.RATE_UNAVAILABLE_ERROR, travelErrorMessages.RATE_UNAVAILABLE],
]);

const BLACKLANE_MESSAGES = new Map<string | undefined, string>([
  [BLACKLANE_ERROR_CODES.PAYMENT_AMOUNT_MISMATCH, blacklaneStrings.PAYMENT_AMOUNT_MISMATCH_ERROR],
  [BLACKLANE_ERROR_CODES.BLACKLANE_PAYMENT_STATUS_UNKNOWN, blacklaneStrings.PAYMENT_STATUS_UNKNOWN_ERROR],
]);

/** The service names a rejected seat or bag only in the text of its error. */
export function getMessageForServiceError(errorMessage?: string, serviceMap?: ServiceMap): string {
  const serviceId = errorMessage?.match(/Invalid service provided: ([\w-]+)\./)?.[1];
  const kind = serviceId && serviceMap?.[serviceId];
  if (kind === 'baggage') return travelErrorMessages.SERVICE_ERROR_BAGGAGE;
  if (kind === 'seat') return travelErrorMessages.SERVICE_ERROR_SEAT;
  return travelErrorMessages.SERVICE_ERROR_GENERIC;
}

export function getFlightErrorMessage({
  errorCode,
  errorMessage,
  serviceMap,
}: {
  errorCode?: string;
  errorMessage?: string;
  serviceMap?: ServiceMap;
}): string {
  if (errorCode === TravelError.INVALID_SERVICE) return getMessageForServiceError(errorMessage, serviceMap);
  return FLIGHT_MESSAGES.get(errorCode) ?? travelErrorMessages.GENERIC;
}

export const getHotelErrorMessage = ({ errorCode }: { errorCode?: string }): string =>
  HOTEL_MESSAGES.get(errorCode) ?? travelErrorMessages.GENERIC;

export const getBlacklaneErrorMessage = (code?: string): string =>
  BLACKLANE_MESSAGES.get(code) ?? travelErrorMessages.GENERIC;
