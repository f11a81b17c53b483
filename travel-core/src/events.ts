import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { CheckoutBookingTypes } from './bookings/types';
import { TRAVEL_SYSTEM_ERROR_CODE } from './errors/codes';

export const TravelTrackingEvents = {
  // Any booking
  TRAVEL_GENERIC_ERROR: 'travel-generic-error',
  TRAVEL_BOOK_SYSTEM_ERROR: 'travel-book-system-error',
  CHANGED_SEARCH_FILTER: 'changed-search-filter',
  CANCEL_BOOKING: 'cancel-booking',
  CANCEL_BOOKING_ERROR: 'cancel-booking-error',
  GET_BOOKINGS_ERROR: 'get-bookings-error',
  ADD_TO_CALENDAR_ERROR: 'add-to-calendar-error',
  PROFILE_SELECTOR_ERROR: 'profile-selector-error',
  TRAVELER_PROFILE_SAVE_ERROR: 'traveler-profile-save-error',

  // Flights
  FLIGHT_SEARCH: 'flight-search',
  FLIGHT_SEARCH_ERROR: 'flight-search-error',
  AWARD_AVAILABILITY_FILTER_TOGGLED: 'award-availability-filter-toggled',
  AWARD_PRICING_TRANSFER_CLICKED: 'award-pricing-transfer-clicked',
  AIRLINE_CREDIT_SHOWN: 'airline-credit-shown',
  FLIGHT_IMPORT_DELETE_ERROR: 'flight-import-delete-error',
  FLIGHT_CHANGE_BOOK_SUCCESS: 'flight-change-book-success',
  FLIGHT_CHANGE_BOOK_ERROR: 'flight-change-book-error',

  // Hotels and lounges
  HOTEL_SEARCH: 'hotel-search',
  HOTEL_SEARCH_INVALID: 'hotel-search-invalid',
  HOTEL_SEARCH_ERROR: 'hotel-search-error',
  HOTEL_SEARCH_AVAILABILITY_ERROR: 'hotel-search-availability-error',
  HOTEL_DETAILS_ERROR: 'hotel-details-error',
  HOTEL_RATE_EXPIRED: 'hotel-rate-expired',
  PRIORITY_PASS_QR_CODE_VIEWED: 'priority-pass-qr-code-viewed',
  PRIORITY_PASS_DMC_FETCH_ERROR: 'priority-pass-dmc-fetch-error',

  // Trips
  TRIP_ERROR: 'trip-error',
  TRIP_TAB_ERROR: 'trip-tab-error',
  TRIP_MERGE_SUCCESS: 'trip-merge-success',
  TRIP_MERGE_ERROR: 'trip-merge-error',
  TRIP_REQUEST_ADVISOR_ERROR: 'trip-request-advisor-error',

  // Helicopter transfers and chauffeur rides
  BLADE_MODIFY_SUCCESS: 'blade-modify-success',
  BLADE_MODIFY_ERROR: 'blade-modify-error',
  BLACKLANE_SEARCH: 'blacklane-search',
  BLACKLANE_SEARCH_ERROR: 'blacklane-search-error',
  BLACKLANE_BOOKING_PAGE_OPENED: 'blacklane-booking-page-opened',

  // Transfer partners
  PARTNER_CARD_LOYALTY_OPT_OUT_ERROR: 'partner-card-loyalty-opt-out-error',
  UNLINK_TRANSFER_PARTNER_ERROR: 'unlink-transfer-partner-error',
} as const;
export type TravelTrackingEvents = (typeof TravelTrackingEvents)[keyof typeof TravelTrackingEvents];

/** Sent as `screen` in event metadata. */
export const TravelTrackingScreens = {
  FLIGHT_SEARCH: 'flight-search',
  FLIGHT_MANAGE_BOOKING: 'flight-manage-booking',
  FLIGHT_CHANGE_CHECKOUT: 'flight-change-checkout',
  PASSENGER_FORM: 'passenger-form',
  EDIT_TRAVELER_PROFILE: 'edit-traveler-profile',
  HOTEL: 'hotel',
  HOTEL_SEARCH: 'hotel-search',
  HOTEL_LIST: 'hotel-list',
  HOTEL_DRILL_IN: 'hotel-drill-in',
  HOTEL_CHANGE_CHECKOUT: 'hotel-change-checkout',
  HOTEL_MANAGE_BOOKING: 'hotel-manage-booking',
  PRIORITY_PASS_INITIAL: 'priority-pass-initial',
  PRIORITY_PASS_MEMBERSHIP: 'priority-pass-membership',
  ALL_BOOKINGS: 'all-bookings',
  TRIP: 'trip',
  BLADE_MANAGE_BOOKING: 'blade-manage-booking',
  BLACKLANE_SEARCH: 'blacklane-search',
  BLACKLANE_CHECKOUT: 'blacklane-checkout',
  TRANSFER_PARTNER: 'transfer-partner',
  TRANSFER_PARTNER_LINKING: 'transfer-partner-linking',
} as const;
export type TravelTrackingScreens = (typeof TravelTrackingScreens)[keyof typeof TravelTrackingScreens];

interface BookingFailure {
  zelkErr: ZelkErrorDetails;
  bookingType: CheckoutBookingTypes;
  flow: string;
  screen: string;
  extraMetadata?: Record<string, unknown>;
}

/** The `ERROR` event for a booking that failed inside the travel service; null for any other failure. */
export function getTravelBookingSystemErrorTrackingPayload({
  zelkErr,
  bookingType,
  flow,
  screen,
  extraMetadata,
}: BookingFailure) {
  if (zelkErr.code !== TRAVEL_SYSTEM_ERROR_CODE) return null;
  return {
    code: TravelTrackingEvents.TRAVEL_BOOK_SYSTEM_ERROR,
    metadata: {
      ...extraMetadata,
      bookingType: bookingType.toLowerCase(),
      flow,
      screen,
      errorCode: zelkErr.code,
      errorMessage: zelkErr.message,
      errorStatus: zelkErr.status,
    },
  };
}
