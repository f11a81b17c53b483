import type { Dollars, Points } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { HotelBookingRecord, HotelGuest, HotelQuote } from '@travel/hotels/types';
import { hotelBookingSchema, hotelRefundSchema } from '../hotel-booking/requests';
import { deadlinesSchema, hotelSchema } from '../hotel-search/requests';
import type { BookingCredits } from '../travel-checkout/rules';

export interface StayOrder extends BookingCredits {
  quoteId: string;
  /** What the card pays now. */
  amountInUSD: Dollars;
  points: Points;
  cardId?: string;
  /** Where the vault puts the card's security code. */
  cvc?: '{{cvv}}';
  /** The main guest first, then one for each further room. */
  guests: HotelGuest[];
  hasRoomUpgrade?: boolean;
  tripId?: string;
}

export interface QuoteRequest {
  rateId: string;
  oldQuoteId?: string;
}

const api = { svc: Svc.Travel, auth: true } as const;

export const hotelCheckoutApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** The rate as it can be booked now, or why it can't. */
    getHotelQuote: build.query<HotelQuote, QuoteRequest>({
      query: (body) => ({
        ...api,
        method: 'post',
        url: path`/travel/hotels/quotes`,
        body: { ...body },
        schema: s.object<HotelQuote>({
          quoteId: s.string,
          hotel: hotelSchema,
          room: s.withDefault(s.object<HotelQuote['room']>({}), {}) as never,
          stay: s.object<HotelQuote['stay']>({
            checkInDate: s.dateString,
            checkOutDate: s.dateString,
            numRooms: s.number,
            numGuestAdults: s.number,
            childrenAges: s.withDefault(s.array(s.number), []),
          }) as never,
          rate: s.object({
            priceDetails: s.object({ usdAmounts: s.object({ total: s.number }) }),
            cancellationTimeline: s.optional(deadlinesSchema),
          }) as never,
          refund: s.optional(hotelRefundSchema),
        }),
      }),
      keepUnusedDataFor: 0,
    }),
    /** For an order that no card pays for; the others go through the card vault. Start it with `track: false`. */
    bookStay: build.mutation<HotelBookingRecord, { order: StayOrder; headers: Record<string, string> }>({
      query: ({ order, headers }) => ({
        ...api,
        method: 'post',
        url: path`/travel/hotels/bookings`,
        body: { ...order },
        extraHeaders: headers,
        stepUpContext: 'payment',
        schema: hotelBookingSchema,
      }),
    }),
    /** Also finds a stay that was changed since, so an empty list means that nothing was booked. */
    findStay: build.query<HotelBookingRecord[], string>({
      query: (idempotencyKey) => ({
        ...api,
        method: 'get',
        url: path`/travel/hotels/bookings`,
        params: { idempotencyKey },
        schema: s.array(hotelBookingSchema),
      }),
      keepUnusedDataFor: 0,
    }),
  }),
});

export const STAYS_PATH = '/travel/hotels/bookings';

export const { useGetHotelQuoteQuery } = hotelCheckoutApi;
