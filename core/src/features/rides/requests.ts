import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  BlacklaneBookingRecord,
  BlacklaneBookingRequest,
  BlacklaneFareEstimate,
  BlacklaneLocation,
  BlacklaneRide,
  BlacklaneServiceTypeEnum,
  BookingHandle,
  LyftBookingRequest,
  LyftBookingStatus,
  LyftFareEstimate,
  LyftRide,
  LyftUserBooking,
  MapPoint,
  RideLocation,
  RidePreferences,
  RideShareOffer,
} from './types';

export interface LyftFareEstimateArgs {
  startLatitude: number;
  startLongitude: number;
  endLatitude: number;
  endLongitude: number;
  pickupTimeMs?: number;
  rideshareOfferCode?: string;
}

export interface BlacklaneFareEstimateArgs {
  serviceType: BlacklaneServiceTypeEnum;
  pickup: RideLocation;
  dropoff: RideLocation;
  scheduledPickupTime: string;
  pickupTimezone: string;
  rideshareOfferCode?: string;
}

/** An invitation's code, or the restaurant whose diners get a ride. */
export type RideShareOfferArgs = { rideshareOfferCode: string } | { merchantId: string };

/** `headers` are those of a submission's attempt: a repeated request then books no second car. */
export interface Booking<Request> {
  request: Request;
  headers: Record<string, string>;
  /** Books without a sign-in. */
  isGuest?: boolean;
}

/** A booking whose response was lost. */
export interface FoundRide extends BookingHandle {
  /** By the passenger or the partner. Absent while the ride stands. */
  isCanceled?: boolean;
}

const request = { auth: true, svc: Svc.Lyft } as const;
const publicRequest = { auth: false, svc: Svc.Lyft } as const;
const accessTo = (isGuest?: boolean) => (isGuest ? publicRequest : request);

/** In a header, because addresses end up in logs. */
const withToken = ({ bookingToken }: BookingHandle) => ({
  ...publicRequest,
  extraHeaders: { 'x-zelk-booking-token': bookingToken },
});

const handleSchema = s.object<BookingHandle>({ bookingId: s.string, bookingToken: s.string });

const foundSchema = s.object<FoundRide>({
  bookingId: s.string,
  bookingToken: s.string,
  isCanceled: s.dispensable(s.boolean),
});

const lyftFaresSchema = s.object<{ fareEstimates: LyftFareEstimate[] }>({
  fareEstimates: s.withDefault(
    s.list(
      s.object<LyftFareEstimate>({
        rideType: s.string,
        costToken: s.string,
        priceCents: s.number,
        pickupEtaSeconds: s.optional(s.number),
      }),
    ),
    [],
  ),
});

const blacklaneFaresSchema = s.object<{ results: BlacklaneFareEstimate[] }>({
  results: s.withDefault(
    s.list(s.object<BlacklaneFareEstimate>({ rideType: s.string, costToken: s.string, priceCents: s.number })),
    [],
  ),
});

const offerSchema = s.nullable(
  s.object<RideShareOffer>({
    provider: s.string,
    status: s.string,
    rideshareOfferCode: s.string,
    expiresAt: s.dispensable(s.dateString),
    booking: s.dispensable(handleSchema),
    // Reading a window without an end or a start that makes sense would throw.
    restrictions: s.dispensable(
      s.object({
        pickupWindowStart: s.dispensable(s.dateString),
        pickupWindowEnd: s.dispensable(s.dateString),
        defaultPickupTime: s.dispensable(s.dateString),
      }),
    ),
    bookingDefaults: s.dispensable(s.object({ defaultPickupTime: s.dispensable(s.dateString) })),
    discount: s.optional(
      s.object({
        discountType: s.string,
        discountCents: s.optional(s.number),
        discountPercentage: s.optional(s.number),
        maxDiscountCents: s.nullable(s.number),
      }),
    ),
    reservation: s.dispensable(
      s.object({ merchantName: s.string, reservationTime: s.dateString, timeZone: s.dispensable(s.timeZone) }),
    ),
  }),
);

const placeSchema = s.object<RideLocation>({ address: s.string, latitude: s.number, longitude: s.number });

const userBookingsSchema = s.object<{ bookings: LyftUserBooking[] }>({
  bookings: s.withDefault(
    s.list(
      s.object<LyftUserBooking>({
        bookingId: s.string,
        bookingToken: s.string,
        bookingType: s.dispensable(s.string),
        paymentStatus: s.string,
        lyftRideStatus: s.dispensable(s.string),
        priceCents: s.dispensable(s.number),
        pickupTimeMs: s.dispensable(s.number),
        pickupLocation: s.dispensable(placeSchema),
        dropoffLocation: s.dispensable(placeSchema),
      }),
    ),
    [],
  ),
});

const preferencesSchema = s.object<RidePreferences>({
  phone: s.dispensable(s.string),
  homeAddress: s.dispensable(
    s.object({
      street: s.optional(s.string),
      formatted: s.optional(s.string),
      latitude: s.optional(s.number),
      longitude: s.optional(s.number),
    }),
  ),
});

const pointSchema = s.object<MapPoint>({ lat: s.number, lng: s.number });
const stopSchema = s.object<NonNullable<LyftRide['origin']>>({ address: s.string, lat: s.number, lng: s.number });

/** An airport may come without its coordinates. */
const chauffeurStopSchema = s.either(placeSchema, s.object<BlacklaneLocation>({ airportIata: s.string }));

const ANY_CAR = 'business_class';

/** What a booking or its end changes. */
const BOOKING_TAGS = ['RideBookings', 'RideOffers', ...REWARD_BALANCE_TAGS] as const;
const afterBooking = { invalidatesTags: BOOKING_TAGS };

export const ridesApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['RideBookings', 'RideOffers', 'RidePreferences'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLyftConciergeFareEstimates: build.query<{ fareEstimates: LyftFareEstimate[] }, LyftFareEstimateArgs>({
        query: (params) => ({
          ...request,
          method: 'get',
          url: '/lyft/concierge/fare-estimates',
          params: { ...params },
          schema: lyftFaresSchema,
        }),
      }),
      getLyftConciergeFareEstimatesPublic: build.query<{ fareEstimates: LyftFareEstimate[] }, LyftFareEstimateArgs>({
        query: (params) => ({
          ...publicRequest,
          method: 'get',
          url: '/public/lyft/concierge/fare-estimates',
          params: { ...params },
          schema: lyftFaresSchema,
        }),
      }),
      getBlacklaneFareEstimates: build.query<{ results: BlacklaneFareEstimate[] }, BlacklaneFareEstimateArgs>({
        query: (body) => ({
          ...request,
          method: 'post',
          url: '/blacklane/fare-estimates',
          body: { ...body },
          schema: blacklaneFaresSchema,
        }),
      }),
      getBlacklaneFareEstimatesPublic: build.query<{ results: BlacklaneFareEstimate[] }, BlacklaneFareEstimateArgs>({
        query: (body) => ({
          ...publicRequest,
          method: 'post',
          url: '/public/blacklane/fare-estimates',
          body: { ...body },
          schema: blacklaneFaresSchema,
        }),
      }),

      /** A restaurant without an offer gives `null`, an unknown code an error. */
      getRideShareOffer: build.query<RideShareOffer | null, RideShareOfferArgs>({
        query: (params) => ({
          ...request,
          method: 'get',
          url: '/rideshare/offer',
          params: { ...params },
          schema: offerSchema,
        }),
        providesTags: ['RideOffers'],
      }),
      getRideShareOfferPublic: build.query<RideShareOffer | null, RideShareOfferArgs>({
        query: (params) => ({
          ...publicRequest,
          method: 'get',
          url: '/public/rideshare/offer',
          params: { ...params },
          schema: offerSchema,
        }),
        providesTags: ['RideOffers'],
      }),
      /** For pages of the program's website, which reach the service through its own proxy. */
      getRideShareOfferPublicWebProxy: build.query<RideShareOffer | null, RideShareOfferArgs>({
        query: (params) => ({
          ...publicRequest,
          method: 'get',
          url: '/public/web/rideshare/offer',
          params: { ...params },
          schema: offerSchema,
        }),
        providesTags: ['RideOffers'],
      }),

      createLyftBooking: build.mutation<BookingHandle, Booking<LyftBookingRequest>>({
        query: ({ request: body, headers, isGuest }) => ({
          ...accessTo(isGuest),
          method: 'post',
          url: isGuest ? '/public/lyft/concierge/bookings' : '/lyft/concierge/bookings',
          body: { ...body },
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: handleSchema,
        }),
        ...afterBooking,
      }),
      createBlacklaneBooking: build.mutation<BookingHandle, Booking<BlacklaneBookingRequest>>({
        query: ({ request: body, headers, isGuest }) => ({
          ...accessTo(isGuest),
          method: 'post',
          url: isGuest ? '/public/blacklane/bookings' : '/blacklane/bookings',
          body: { ...body },
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: handleSchema,
        }),
        ...afterBooking,
      }),
      /** What became of a booking of either partner whose response was lost. `null`: no car was booked. */
      getRideBookingByKey: build.query<FoundRide | null, { idempotencyKey: string }>({
        query: ({ idempotencyKey }) => ({
          ...publicRequest,
          method: 'get',
          url: '/public/rides/booking',
          extraHeaders: { 'x-zelk-booking-key': idempotencyKey },
          schema: s.nullable(foundSchema),
        }),
      }),

      getLyftConciergeBookingStatusByIdPublic: build.query<LyftBookingStatus, BookingHandle>({
        query: (handle) => ({
          ...withToken(handle),
          method: 'get',
          url: path`/public/lyft/concierge/bookings/${handle.bookingId}`,
          schema: s.object<LyftBookingStatus>({ status: s.string, rideId: s.optional(s.string) }),
        }),
        providesTags: ['RideBookings'],
      }),
      getLyftConciergeRideByIdPublic: build.query<LyftRide, { rideId: string; bookingToken: string }>({
        query: ({ rideId, bookingToken }) => ({
          ...withToken({ bookingId: '', bookingToken }),
          method: 'get',
          url: path`/public/lyft/concierge/rides/${rideId}`,
          schema: s.object<LyftRide>({
            status: s.string,
            origin: s.dispensable(stopSchema),
            destination: s.dispensable(stopSchema),
            vehicle: s.dispensable(s.object({ position: s.dispensable(pointSchema) })),
          }),
        }),
        providesTags: ['RideBookings'],
      }),
      getBlacklaneBookingByIdPublic: build.query<BlacklaneBookingRecord, BookingHandle>({
        query: (handle) => ({
          ...withToken(handle),
          method: 'get',
          url: path`/public/blacklane/bookings/${handle.bookingId}`,
          schema: s.object<BlacklaneBookingRecord>({
            status: s.string,
            bookingDetails: s.withDefault(
              // The class is needed for a picture alone.
              s.object({ rideType: s.withDefault(s.string, ANY_CAR), priceCents: s.optional(s.number) }),
              { rideType: ANY_CAR },
            ),
            rideDetails: s.dispensable(
              s.object<BlacklaneRide>({
                blacklaneRideStatus: s.withDefault(s.string, ''),
                pickupLocation: s.dispensable(chauffeurStopSchema),
                dropoffLocation: s.dispensable(chauffeurStopSchema),
              }),
            ),
          }),
        }),
        providesTags: ['RideBookings'],
      }),

      getLyftConciergeUserBookings: build.query<{ bookings: LyftUserBooking[] }, void>({
        query: () => ({ ...request, method: 'get', url: '/lyft/concierge/bookings', schema: userBookingsSchema }),
        providesTags: ['RideBookings'],
      }),
      getLyftUserPreferences: build.query<RidePreferences, void>({
        query: () => ({
          ...request,
          method: 'get',
          url: '/lyft/concierge/preferences',
          schema: s.withDefault(preferencesSchema, {}),
        }),
        providesTags: ['RidePreferences'],
      }),
      /** What chauffeur bookings say to every passenger. */
      getBlacklaneAssets: build.query<{ meetAndGreet: { full: string } }, Record<string, never>>({
        query: () => ({
          ...request,
          method: 'get',
          url: '/blacklane/assets',
          schema: s.object<{ meetAndGreet: { full: string } }>({ meetAndGreet: s.object({ full: s.string }) }),
        }),
      }),

      /** Hides a booking whose ride is over. */
      deleteLyftConciergeBookingsPublic: build.mutation<void, BookingHandle>({
        query: (handle) => ({
          ...withToken(handle),
          method: 'delete',
          url: path`/public/lyft/concierge/bookings/${handle.bookingId}`,
        }),
        ...afterBooking,
      }),
      /** Cancels and refunds a ride that hasn't begun. */
      cancelLyftConciergeScheduledBookingsPublic: build.mutation<void, BookingHandle>({
        query: (handle) => ({
          ...withToken(handle),
          method: 'post',
          url: path`/public/lyft/concierge/bookings/${handle.bookingId}/cancel`,
        }),
        ...afterBooking,
      }),
      deleteBlacklaneBookingPublic: build.mutation<void, BookingHandle>({
        query: (handle) => ({
          ...withToken(handle),
          method: 'delete',
          url: path`/public/blacklane/bookings/${handle.bookingId}`,
        }),
        ...afterBooking,
      }),
      /** Whether the booking shows in its member's lists. */
      updateLyftConciergeBookingsPublic: build.mutation<void, BookingHandle & { visible: boolean }>({
        query: ({ visible, ...handle }) => ({
          ...withToken(handle),
          method: 'patch',
          url: path`/public/lyft/concierge/bookings/${handle.bookingId}`,
          body: { visible },
        }),
        ...afterBooking,
      }),
    }),
  });

/** After a booking that was found out later: its own request had failed before the service was done. */
export const refreshAfterRideBooking = () => ridesApi.util.invalidateTags([...BOOKING_TAGS]);

export const {
  useGetLyftConciergeFareEstimatesQuery,
  useGetLyftConciergeFareEstimatesPublicQuery,
  useGetBlacklaneFareEstimatesQuery,
  useGetBlacklaneFareEstimatesPublicQuery,
  useGetRideShareOfferQuery,
  useGetRideShareOfferPublicQuery,
  useGetRideShareOfferPublicWebProxyQuery,
  useCreateLyftBookingMutation,
  useGetLyftConciergeBookingStatusByIdPublicQuery,
  useGetLyftConciergeRideByIdPublicQuery,
  useGetBlacklaneBookingByIdPublicQuery,
  useGetLyftConciergeUserBookingsQuery,
  useGetLyftUserPreferencesQuery,
  useGetBlacklaneAssetsQuery,
  useDeleteLyftConciergeBookingsPublicMutation,
  useCancelLyftConciergeScheduledBookingsPublicMutation,
  useDeleteBlacklaneBookingPublicMutation,
  useUpdateLyftConciergeBookingsPublicMutation,
} = ridesApi;
