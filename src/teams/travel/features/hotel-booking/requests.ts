/*
 * Describes the member's booking requests to the travel service: the list of bookings, a single
 * stay, its refund quote and its cancellation. Queries tag what they cache, and the refresh helper
 * invalidates those tags after a change. The cancellation itself declares no tags, so its caller
 * is responsible for the refresh. Until the list is read again, a cache edit can mark one booking
 * as canceled in it.
 */
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { CacheEdit } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { BOOKING_KEPT_SECONDS, type Booking, cancellationSchema, markCanceled } from '@travel/bookings/status';
import type { BookingTypes } from '@travel/bookings/types';
import { bookedSlicesSchema } from '@travel/flights/schemas';
import type { HotelBookingRecord, HotelPriceDetails, HotelRefund } from '@travel/hotels/types';
import type { TripFlightBooking } from '@travel/trips/types';
import { deadlinesSchema } from '../hotel-search/requests';

export interface MemberBookings {
  /** Left out when only flights are asked for. */
  hotels?: HotelBookingRecord[];
  flights?: TripFlightBooking[];
}

/**
 * Only the total is required. A missing fee stays undefined, which readers take as unknown and not
 * as zero.
 */
export const hotelRefundSchema = s.object<HotelRefund>({
  totalRefundAmountUsd: s.number as never,
  cancellationFeeUsd: s.optional(s.number),
});

export const hotelBookingSchema = s.object<HotelBookingRecord>({
  quoteId: s.string,
  status: s.string,
  hotelName: s.string,
  checkInDate: s.dateString as never,
  checkOutDate: s.dateString as never,
  numRooms: s.optional(s.number),
  numGuestAdults: s.optional(s.number),
  childrenAges: s.dispensable(s.array(s.number)),
  cancellationTimeline: s.dispensable(deadlinesSchema),
  priceDetails: s.dispensable(s.object<HotelPriceDetails>({ usdAmounts: s.object({}) as never })) as never,
});

/**
 * Spread into each request here, so they share one service and are sent with authentication.
 */
const api = { svc: Svc.Travel, auth: true } as const;

/** What a booking, its change and its cancellation touch. */
const BOOKED = [
  'HotelBookings',
  ZelkApiSliceTags.TRIPS,
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.ZELK_CASH,
  ZelkApiSliceTags.LOYALTY_CREDITS,
];

/**
 * The tag types must be added before the endpoints that use them are injected.
 */
export const hotelBookingApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['HotelBookings', 'FlightBookings'] })
  .injectEndpoints({
    endpoints: (build) => ({
      /** Every booked flight and stay of the member. */
      getBookingsRequest: build.query<MemberBookings, { bookingType?: BookingTypes }>({
        // The parameters are copied into the query string; an empty object asks for flights and
        // stays together. Either list may be missing from the answer.
        query: (params) => ({
          ...api,
          method: 'get',
          url: path`/travel/bookings`,
          params: { ...params },
          schema: s.object<MemberBookings>({
            hotels: s.optional(s.list(hotelBookingSchema)),
            flights: s.optional(
              s.list(
                s.object<TripFlightBooking>({
                  id: s.string,
                  status: s.string,
                  slices: s.dispensable(bookedSlicesSchema) as never,
                }),
              ),
            ),
          }),
        }),
        providesTags: ['HotelBookings', 'FlightBookings'],
      }),
      getHotelBooking: build.query<HotelBookingRecord, { id: string }>({
        query: ({ id }) => ({
          ...api,
          method: 'get',
          url: path`/travel/hotels/bookings/${id}`,
          schema: hotelBookingSchema,
        }),
        providesTags: ['HotelBookings'],
        keepUnusedDataFor: BOOKING_KEPT_SECONDS,
      }),
      /** What a cancellation would give back now. */
      getHotelRefundQuote: build.query<HotelRefund, { id: string }>({
        // Kept for zero seconds, because a refund can shrink as deadlines pass. It provides no
        // tags either, so the refresh after a booking doesn't ask for it again.
        query: ({ id }) => ({
          ...api,
          method: 'get',
          url: path`/travel/hotels/bookings/${id}/refund`,
          schema: hotelRefundSchema,
        }),
        keepUnusedDataFor: 0,
      }),
      cancelHotelBooking: build.mutation<Booking, { id: string; headers: Record<string, string> }>({
        // The booking goes in the body, while the caller's headers are added to this one request.
        query: ({ id, headers }) => ({
          ...api,
          method: 'post',
          url: path`/travel/hotels/cancellations`,
          body: { id },
          extraHeaders: headers,
          schema: cancellationSchema,
        }),
      }),
    }),
  });

/** Shows a canceled flight or stay as such among all of the member's bookings, until they have been read again. */
export const cancelInBookings = (bookingId: string): CacheEdit =>
  hotelBookingApi.util.updateQueryData('getBookingsRequest', {}, ({ hotels = [], flights = [] }) => {
    // Only the list cached under empty parameters is edited; one asked for by booking type is a
    // separate entry. Stays are matched by quote id, then flights by id.
    const canceled = hotels.find(({ quoteId }) => quoteId === bookingId) ?? flights.find(({ id }) => id === bookingId);
    // Works on a draft, so the booking is changed in place. An id found in neither list leaves the
    // cache as it was.
    if (canceled) markCanceled(canceled);
  });

/**
 * Returns an action that has to be dispatched. Invalidated queries in use are read again, and
 * unused ones are dropped. The stays' tag also covers the list of flights, as one query provides
 * both.
 */
export const refreshAfterHotelBooking = () => hotelBookingApi.util.invalidateTags(BOOKED as never[]);

export const { useGetBookingsRequestQuery, useGetHotelBookingQuery, useGetHotelRefundQuoteQuery } = hotelBookingApi;
