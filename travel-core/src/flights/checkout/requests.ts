import type { DollarAmount } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { CreditUse } from '../../bookings/types';
import { slicesSchema } from '../schemas';
import type { SeatMap } from '../seat-maps';
import type { FlightBookingResponse } from '../types';
import type { FlightBookingRequest } from './booking-request';

export interface FlightOrder extends FlightBookingRequest {
  zelkCashAmount?: DollarAmount;
  /** The other credits. */
  creditsUsed?: CreditUse[];
}

const api = { svc: Svc.Travel, auth: true } as const;

const responseSchema = s.object<FlightBookingResponse>({
  id: s.string,
  status: s.string,
  slices: s.dispensable(slicesSchema),
});

export const flightCheckoutApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getSeatMaps: build.query<{ data: SeatMap[] }, { offerId: string }>({
      query: ({ offerId }) => ({
        ...api,
        method: 'get',
        url: path`/travel/flights/offers/${offerId}/seat-maps`,
        schema: s.object<{ data: SeatMap[] }>({ data: s.array(s.object<SeatMap>({ segmentId: s.string })) }),
      }),
    }),
    /** For an order that no card pays for; the others go through the card vault. Start it with `track: false`. */
    bookFlight: build.mutation<FlightBookingResponse, { order: FlightOrder; headers: Record<string, string> }>({
      query: ({ order, headers }) => ({
        ...api,
        method: 'post',
        url: path`/travel/flights/bookings`,
        body: { ...order },
        extraHeaders: headers,
        stepUpContext: 'payment',
        schema: responseSchema,
      }),
    }),
    findFlightBooking: build.query<FlightBookingResponse[], string>({
      query: (idempotencyKey) => ({
        ...api,
        method: 'get',
        url: path`/travel/flights/bookings`,
        params: { idempotencyKey },
        schema: s.array(responseSchema),
      }),
      keepUnusedDataFor: 0,
    }),
  }),
});

export const BOOKINGS_PATH = '/travel/flights/bookings';

export const { useGetSeatMapsQuery } = flightCheckoutApi;
