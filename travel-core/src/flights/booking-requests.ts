import { REWARD_BALANCE_TAGS } from '@core/features/checkout/requests';
import type { Points } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { BOOKING_KEPT_SECONDS, type Booking, cancellationSchema } from '../bookings/status';
import type { FlightCancellationQuote, FlightChangeRequest, FlightChangeResults } from './change/types';
import type { FlightBookingRequest } from './checkout/booking-request';
import { amountSchema, slicesSchema } from './schemas';
import type { FlightBookingDetails } from './types';

export type BookedFlight = FlightBookingDetails & { id: string; tripId?: string };

export interface FlightChangeOrder extends Pick<FlightBookingRequest, 'offerId' | 'amountInUSD' | 'cvc' | 'address'> {
  cardId?: string;
  points?: Points;
}

export const CHANGES_PATH = '/travel/flights/changes';

const bookingSchema = s.object<BookedFlight>({ id: s.string, status: s.string, slices: s.dispensable(slicesSchema) });
export const flightChangeSchema = s.receipt<BookedFlight>({ status: s.string, tripId: s.string });
const api = { svc: Svc.Travel, auth: true } as const;

/** What a payment or a refund changes. A booking also adds to saved travelers what they lacked, such as a passport. */
const SPENT = ['FlightBookings', 'TravelerProfiles', ZelkApiSliceTags.TRIPS, ...REWARD_BALANCE_TAGS];

export const flightBookingApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['FlightBookings', 'FlightChangeOffers', 'TravelerProfiles'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getFlightBookings: build.query<BookedFlight[], void>({
        query: () => ({
          ...api,
          method: 'get',
          url: path`/travel/flights/bookings`,
          schema: s.list(bookingSchema),
        }),
        providesTags: ['FlightBookings'],
      }),
      getFlightBooking: build.query<BookedFlight, string>({
        query: (bookingId) => ({
          ...api,
          method: 'get',
          url: path`/travel/flights/bookings/${bookingId}`,
          schema: bookingSchema,
        }),
        providesTags: ['FlightBookings'],
        keepUnusedDataFor: BOOKING_KEPT_SECONDS,
      }),
      searchFlightChanges: build.query<FlightChangeResults, FlightChangeRequest>({
        query: (body) => ({
          ...api,
          method: 'post',
          url: path`/travel/flights/changes/search`,
          body: { ...body },
          schema: s.object<FlightChangeResults>({
            offers: s.withDefault(
              s.list(
                s.object({
                  offerId: s.string,
                  changeTotalAmount: amountSchema,
                  newTotalAmount: amountSchema,
                  slices: slicesSchema,
                }),
              ),
              [],
            ) as never,
          }),
        }),
        providesTags: ['FlightChangeOffers'],
        keepUnusedDataFor: 0,
      }),
      /** A change offer as it can be booked now, or why it can't. */
      getFlightChangeOffer: build.query<{ bookingId: string; offer: FlightChangeResults['offers'][number] }, string>({
        query: (offerId) => ({
          ...api,
          method: 'get',
          url: path`/travel/flights/changes/${offerId}`,
          schema: s.object({
            bookingId: s.string,
            offer: s.object({ changeTotalAmount: amountSchema, slices: slicesSchema }),
          }) as never,
        }),
        keepUnusedDataFor: 0,
      }),
      getCancellationQuote: build.query<FlightCancellationQuote, string>({
        query: (bookingId) => ({
          ...api,
          method: 'post',
          url: path`/travel/flights/bookings/${bookingId}/cancellation-quote`,
          schema: s.object<FlightCancellationQuote>({
            cancellationQuoteId: s.string,
            refundAmount: amountSchema,
            refundPoints: s.withDefault(s.number, 0),
          }),
        }),
        keepUnusedDataFor: 0,
      }),
      confirmFlightCancellation: build.mutation<
        Booking,
        { cancellationQuoteId: string; headers: Record<string, string> }
      >({
        query: ({ headers, ...body }) => ({
          ...api,
          method: 'post',
          url: path`/travel/flights/cancellations`,
          body,
          extraHeaders: headers,
          schema: cancellationSchema,
        }),
        invalidatesTags: SPENT as never[],
      }),
      /** For a change that no card pays for; the others go through the card vault. */
      changeFlight: build.mutation<
        Partial<BookedFlight>,
        { order: FlightChangeOrder; headers: Record<string, string> }
      >({
        query: ({ order, headers }) => ({
          ...api,
          method: 'post',
          url: path`/travel/flights/changes`,
          body: { ...order },
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: flightChangeSchema,
        }),
      }),
      removeImportedFlight: build.mutation<{ bookingId: string }, { bookingId: string }>({
        query: (body) => ({
          ...api,
          ...retryOptions,
          method: 'post',
          url: path`/travel/flights/imported/remove`,
          body,
        }),
        invalidatesTags: ['FlightBookings', ZelkApiSliceTags.TRIPS],
      }),
    }),
  });

/** Repeats the search for changes whose results are open. */
export const refreshFlightChanges = () => flightBookingApi.util.invalidateTags(['FlightChangeOffers']);

export const refreshAfterFlightPayment = () => flightBookingApi.util.invalidateTags(SPENT as never[]);

export const {
  useGetFlightBookingsQuery,
  useGetFlightBookingQuery,
  useSearchFlightChangesQuery,
  useGetFlightChangeOfferQuery,
  useGetCancellationQuoteQuery,
  useRemoveImportedFlightMutation,
} = flightBookingApi;
