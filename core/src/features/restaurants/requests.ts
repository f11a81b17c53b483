import { diningApi } from '@core/features/dining/requests';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import type { ReservationAvailability, ReservationSlot } from './reservations';

export interface ReservationAvailabilityArgs {
  partySize: number;
  /** On the restaurant's clock, as `getTimeWindow` writes it. */
  startTime: string;
  endTime: string;
  merchantId?: string;
  merchantCatalogId?: string;
  overwriteCache?: boolean;
}

const availabilitySchema = s.object<ReservationAvailability>({
  available_slots: s.withDefault(
    s.list(s.object<ReservationSlot>({ platform: s.string, time: s.dateString, bookingUrl: s.string })),
    [],
  ),
  metadata: s.object({ platform_capabilities: s.withDefault(s.object({}), {}) }),
});

const reservationsApi = diningApi.injectEndpoints({
  endpoints: (build) => ({
    getReservationAvailability: build.query<ReservationAvailability, ReservationAvailabilityArgs>({
      query: ({ partySize, startTime, endTime, merchantId, merchantCatalogId, overwriteCache }) => ({
        method: 'get',
        url: '/v1/reservations/availability',
        params: {
          party_size: partySize,
          start_time: startTime,
          end_time: endTime,
          ...(merchantId && { merchant_id: merchantId }),
          ...(merchantCatalogId && { merchant_catalog_id: merchantCatalogId }),
          ...(overwriteCache !== undefined && { overwrite_cache: overwriteCache }),
        },
        auth: true,
        svc: Svc.Merchant,
        schema: availabilitySchema,
      }),
      providesTags: (result, _, { merchantId, merchantCatalogId }) =>
        result ? [{ type: 'Restaurants', id: `availability-${merchantId || merchantCatalogId}` }] : [],
    }),
  }),
});

export const { useGetReservationAvailabilityQuery, useLazyGetReservationAvailabilityQuery } = reservationsApi;
