import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { BladeRefundMethod } from '@travel/blade/enums';
import type {
  BladeBookingDetails,
  BladeBookingRequest,
  BladeCancellationQuote,
  BladeChangeQuote,
  BladeChangeRequest,
  BladeFareClass,
  BladeFlight,
  BladeFlightQuote,
  BladeRegionSearch,
  BladeSearchResult,
} from '@travel/blade/types';
import { BOOKING_KEPT_SECONDS, type Booking, cancellationSchema } from '@travel/bookings/status';

const api = { svc: Svc.Travel, auth: true } as const;

const flightSchema = s.object<BladeFlight>({
  id: s.string,
  departureDatetime: s.dateString,
  arrivalDatetime: s.dateString,
  pricePerSeat: s.number,
});
const bookingFields = s.object<Omit<BladeBookingDetails, 'passengerCount'> & { passengerCount?: number }>({
  bladeOrderId: s.string,
  status: s.string as never,
  departureDatetime: s.dateString,
  originTimeZone: s.dispensable(s.timeZone),
  passengerCount: s.dispensable(s.number),
  passengers: s.withDefault(s.list(s.object({})), []) as never,
  farePolicies: s.withDefault(s.list(s.string), []),
  upgrades: s.withDefault(s.list(s.object({})), []) as never,
  paymentSummary: s.withDefault(s.object({}), {}),
  transactions: s.withDefault(s.list(s.object({})), []) as never,
});
const bookingSchema: s.Schema<BladeBookingDetails> = (value, path) => {
  const booking = bookingFields(value, path);
  return { ...booking, passengerCount: booking.passengerCount ?? booking.passengers.length };
};

/** What a payment or a refund changes. */
const SPENT = [
  'BladeBookings',
  'BladeFlights',
  ZelkApiSliceTags.TRIPS,
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.LOYALTY_CREDITS,
  ZelkApiSliceTags.ZELK_CASH,
];

type Headers = Record<string, string>;

type ChosenChange = { bladeOrderId: string } & Pick<BladeChangeRequest, 'newPublishedFareId' | 'fareClassId'>;

export const bladeApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['BladeBookings', 'BladeFlights'] })
  .injectEndpoints({
    endpoints: (build) => ({
      searchBladeFlights: build.query<BladeSearchResult[], BladeRegionSearch>({
        query: (search) => ({
          ...api,
          method: 'get',
          url: path`/travel/blade/flights`,
          params: { ...search },
          schema: s.withDefault(s.list(s.object<BladeSearchResult>({ product: flightSchema })), []),
        }),
        providesTags: ['BladeFlights'],
        // Seats sell out.
        keepUnusedDataFor: 0,
      }),
      /** A flight as it can be booked now, or why it can't. */
      getBladeFlight: build.query<BladeFlightQuote, { publishedFareId: string; passengers: number }>({
        query: ({ publishedFareId, passengers }) => ({
          ...api,
          method: 'get',
          url: path`/travel/blade/flights/${publishedFareId}`,
          params: { passengers },
          schema: s.object<BladeFlightQuote>({
            product: flightSchema,
            // The member chose one of them: a class that can't be read must not pass for one that is sold out.
            fareClasses: s.array(s.object<BladeFareClass>({ id: s.string })),
            upgrades: s.withDefault(s.list(s.object({ upgradeId: s.string })), []) as never,
            luggagePolicy: s.object({ id: s.string, text: s.string }),
            freeFlightCreditIds: s.withDefault(s.array(s.string), []),
          }),
        }),
        keepUnusedDataFor: 0,
      }),
      /** Holds birthdays and weights, so start it with `track: false`. */
      createBladeBooking: build.mutation<BladeBookingDetails, { order: BladeBookingRequest; headers: Headers }>({
        query: ({ order, headers }) => ({
          ...api,
          method: 'post',
          url: path`/travel/blade/bookings`,
          body: { ...order },
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: bookingSchema,
        }),
      }),
      findBladeBooking: build.query<BladeBookingDetails[], string>({
        query: (idempotencyKey) => ({
          ...api,
          method: 'get',
          url: path`/travel/blade/bookings`,
          params: { idempotencyKey },
          schema: s.array(bookingSchema),
        }),
        keepUnusedDataFor: 0,
      }),
      getBladeBooking: build.query<BladeBookingDetails, string>({
        query: (bladeOrderId) => ({
          ...api,
          method: 'get',
          url: path`/travel/blade/bookings/${bladeOrderId}`,
          schema: bookingSchema,
        }),
        providesTags: ['BladeBookings'],
        keepUnusedDataFor: BOOKING_KEPT_SECONDS,
      }),
      getBladeChangeQuote: build.query<BladeChangeQuote, ChosenChange>({
        query: ({ bladeOrderId, ...chosen }) => ({
          ...api,
          method: 'get',
          url: path`/travel/blade/bookings/${bladeOrderId}/change-quote`,
          params: chosen,
          schema: s.object<BladeChangeQuote>({
            product: flightSchema,
            amountDue: s.number,
            freeFlightCreditIds: s.withDefault(s.array(s.string), []),
            refund: s.object({
              eligible: s.boolean,
              amount: s.number,
              methods: s.withDefault(s.array(s.string), []),
            }) as never,
          }),
        }),
        keepUnusedDataFor: 0,
      }),
      /** The body carries the key of the change, so it needs no header. Start it with `track: false`. */
      changeBladeBooking: build.mutation<Partial<BladeBookingDetails>, BladeChangeRequest>({
        query: (body) => ({
          ...api,
          method: 'post',
          url: path`/travel/blade/changes`,
          body: { ...body },
          schema: s.receipt<BladeBookingDetails>({ status: s.string }),
        }),
      }),
      getBladeCancellationQuote: build.query<BladeCancellationQuote, string>({
        query: (bladeOrderId) => ({
          ...api,
          method: 'get',
          url: path`/travel/blade/bookings/${bladeOrderId}/cancellation-quote`,
          schema: s.object<BladeCancellationQuote>({
            refunds: s.array(s.object({ card: s.number, bladeCredit: s.number, points: s.number })) as never,
          }),
        }),
        keepUnusedDataFor: 0,
      }),
      cancelBladeBooking: build.mutation<
        Booking,
        { bladeOrderId: string; refundMethod?: BladeRefundMethod; headers: Headers }
      >({
        query: ({ bladeOrderId, refundMethod, headers }) => ({
          ...api,
          method: 'post',
          url: path`/travel/blade/bookings/${bladeOrderId}/cancellation`,
          body: { ...(refundMethod && { refundMethod }) },
          extraHeaders: headers,
          schema: cancellationSchema,
        }),
      }),
    }),
  });

/** For a member who goes back to a list that still offers a flight which is gone. */
export const refreshBladeFlights = () => bladeApi.util.invalidateTags(['BladeFlights']);

export const refreshAfterBladePayment = () => bladeApi.util.invalidateTags(SPENT as never[]);

export const {
  useSearchBladeFlightsQuery,
  useGetBladeFlightQuery,
  useGetBladeBookingQuery,
  useGetBladeChangeQuoteQuery,
  useGetBladeCancellationQuoteQuery,
} = bladeApi;
