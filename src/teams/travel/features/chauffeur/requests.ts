import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { BlacklaneServiceTypeEnum, type RidePayment } from '@core/features/rides/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  BlacklaneBookingDetails,
  BlacklaneBookingRequest,
  BlacklaneCheckoutData,
  BlacklaneRequestLocation,
  BlacklaneRideStatusRecord,
} from '@travel/blacklane/types';
import { BOOKING_KEPT_SECONDS } from '@travel/bookings/status';

export interface ChauffeurSearch {
  serviceType: string;
  scheduledPickupTime: string;
  pickupTimezone?: string;
  pickup: BlacklaneRequestLocation;
  dropoff?: BlacklaneRequestLocation;
  duration?: number;
  voucherCode?: string;
  rideshareOfferCode?: string;
}

export type ChauffeurOrder = BlacklaneBookingRequest & { payment: RidePayment };

/** The answer to a cancellation. It may come without the booking. */
export type CanceledRide = Partial<Pick<BlacklaneBookingDetails, 'bookingStatus' | 'blacklaneRideStatus'>>;

const { TRANSFER, HOURLY } = BlacklaneServiceTypeEnum;

const api = { svc: Svc.Travel, auth: true } as const;

const bookingSchema = s.object<BlacklaneBookingDetails>({
  bookingId: s.string,
  bookingStatus: s.string,
  scheduledPickupTime: s.dateString,
  passengerDetails: s.withDefault(s.object({}), {}) as never,
  bookingDetails: s.withDefault(s.object({}), {}) as never,
  pickupLocation: s.withDefault(s.object({}), {}) as never,
  price: s.dispensable(s.object({ confirmedCents: s.number })) as never,
  payment: s.dispensable(s.object({ cardCents: s.number, pointsCents: s.number, zelkCashCents: s.number })) as never,
});

export const chauffeurApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['ChauffeurBookings'] }).injectEndpoints({
  endpoints: (build) => ({
    searchChauffeurs: build.query<BlacklaneCheckoutData, ChauffeurSearch>({
      query: (body) => ({
        ...api,
        method: 'post',
        url: path`/travel/blacklane/search`,
        body: { ...body },
        schema: s.object<BlacklaneCheckoutData>({
          trip: s.withDefault(s.object({ serviceType: s.dispensable(s.oneOf(TRANSFER, HOURLY)) }), {}) as never,
          vehicleOptions: s.withDefault(
            s.list(s.object({ id: s.string, priceCents: s.number, currency: s.string })),
            [],
          ) as never,
          vatLookup: s.withDefault(s.object({}), {}) as never,
        }),
      }),
      // What the service doesn't say of the ride is as the member asked for it.
      transformResponse: (data: BlacklaneCheckoutData, _, search) => ({ ...data, trip: { ...search, ...data.trip } }),
      keepUnusedDataFor: 0,
    }),
    /** Start it with `track: false`. */
    bookChauffeur: build.mutation<BlacklaneBookingDetails, { order: ChauffeurOrder; headers: Record<string, string> }>({
      query: ({ order, headers }) => ({
        ...api,
        method: 'post',
        url: path`/travel/blacklane/bookings`,
        body: { ...order },
        extraHeaders: headers,
        stepUpContext: 'payment',
        schema: bookingSchema,
      }),
    }),
    findChauffeurBooking: build.query<BlacklaneBookingDetails[], string>({
      query: (idempotencyKey) => ({
        ...api,
        method: 'get',
        url: path`/travel/blacklane/bookings`,
        params: { idempotencyKey },
        schema: s.array(bookingSchema),
      }),
      keepUnusedDataFor: 0,
    }),
    getChauffeurBooking: build.query<BlacklaneBookingDetails, string>({
      query: (bookingId) => ({
        ...api,
        method: 'get',
        url: path`/travel/blacklane/bookings/${bookingId}`,
        schema: bookingSchema,
      }),
      providesTags: ['ChauffeurBookings'],
      keepUnusedDataFor: BOOKING_KEPT_SECONDS,
    }),
    getChauffeurRide: build.query<BlacklaneRideStatusRecord, string>({
      query: (bookingId) => ({
        ...api,
        method: 'get',
        url: path`/travel/blacklane/bookings/${bookingId}/ride`,
        schema: s.object<BlacklaneRideStatusRecord>({ blacklaneRideStatus: s.string }),
      }),
      providesTags: ['ChauffeurBookings'],
      // The chauffeur's phone number and license plate.
      keepUnusedDataFor: BOOKING_KEPT_SECONDS,
    }),
    cancelChauffeur: build.mutation<
      CanceledRide,
      { bookingId: string; policyType: string; headers: Record<string, string> }
    >({
      query: ({ bookingId, policyType, headers }) => ({
        ...api,
        method: 'post',
        url: path`/travel/blacklane/bookings/${bookingId}/cancel`,
        body: { policyType },
        extraHeaders: headers,
        schema: s.receipt<CanceledRide>({ bookingStatus: s.string }),
      }),
    }),
  }),
});

/** Dispatched once a booking or its cancellation is known to have gone through. */
export const refreshAfterChauffeurPayment = () =>
  chauffeurApi.util.invalidateTags([
    'ChauffeurBookings',
    ZelkApiSliceTags.TRIPS as never,
    ...(REWARD_BALANCE_TAGS as never[]),
  ]);

export const { useSearchChauffeursQuery, useGetChauffeurBookingQuery, useGetChauffeurRideQuery } = chauffeurApi;
