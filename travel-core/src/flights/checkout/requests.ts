import type { DollarAmount } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { CreditUse } from '../../bookings/types';
import { extrasSchema, slicesSchema } from '../schemas';
import type { SeatMap, SeatMapElement, SeatService } from '../seat-maps';
import type { FlightBookingResponse } from '../types';
import type { FlightBookingRequest } from './booking-request';

export interface FlightOrder extends FlightBookingRequest {
  zelkCashAmount?: DollarAmount;
  /** The other credits. */
  creditsUsed?: CreditUse[];
}

const api = { svc: Svc.Travel, auth: true } as const;

export const flightBookingSchema = s.object<FlightBookingResponse>({
  id: s.string,
  status: s.string,
  slices: s.dispensable(slicesSchema),
});

type Cabin = SeatMap['cabins'][number];
type Row = Cabin['rows'][number];
const elements = s.array(s.object<SeatMapElement>({ type: s.string, availableServices: extrasSchema<SeatService>() }));
const rows = s.array(s.object<Row>({ sections: s.array(s.object<Row['sections'][number]>({ elements })) }));
/** A flight can be booked without a seat map that can't be drawn. */
const seatMapsSchema = s.list(s.object<SeatMap>({ segmentId: s.string, cabins: s.array(s.object<Cabin>({ rows })) }));

export const flightCheckoutApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getSeatMaps: build.query<{ data: SeatMap[] }, { offerId: string }>({
      query: ({ offerId }) => ({
        ...api,
        method: 'get',
        url: path`/travel/flights/offers/${offerId}/seat-maps`,
        schema: s.object<{ data: SeatMap[] }>({ data: s.withDefault(seatMapsSchema, []) }),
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
        schema: flightBookingSchema,
      }),
    }),
    findFlightBooking: build.query<FlightBookingResponse[], string>({
      query: (idempotencyKey) => ({
        ...api,
        method: 'get',
        url: path`/travel/flights/bookings`,
        params: { idempotencyKey },
        schema: s.array(flightBookingSchema),
      }),
      keepUnusedDataFor: 0,
    }),
  }),
});

export const BOOKINGS_PATH = '/travel/flights/bookings';

export const { useGetSeatMapsQuery } = flightCheckoutApi;
