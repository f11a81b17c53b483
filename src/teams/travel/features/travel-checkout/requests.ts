/*
 * Adds one query to the shared API slice, which asks the travel service for the credits that fit a
 * booking, and exports the hook that runs it. The request object serves as both the query
 * parameters and the cache key, so a change of amount, card or quote fetches again. The two tags
 * let a mutation that invalidates either of them refresh a list that is on screen.
 */
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import type { TravelCredit } from './types';

export interface TravelCreditsRequest {
  bookingType: CheckoutBookingTypes;
  cardId?: string;
  postPaid?: boolean;
  quoteId?: string;
  oldBookingQuoteId?: string;
  bookingAmount?: number;
  passengers?: number;
  bookingId?: string;
}

interface TravelCredits {
  credits: TravelCredit[];
  /** How many credits of the exclusive types one booking may use; absent where there is no limit. */
  exclusiveCreditLimit?: number;
}

export const travelCreditsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getTravelCredits: build.query<TravelCredits, TravelCreditsRequest>({
      // The schema fills gaps in a reply: without `credits` the list is empty, and a credit
      // without `typeId` gets an empty string.
      query: (params) => ({
        svc: Svc.Travel,
        method: 'get',
        url: path`/travel/credits`,
        auth: true,
        params: { ...params },
        schema: s.object<TravelCredits>({
          credits: s.withDefault(
            s.list(s.object<TravelCredit>({ type: s.string as never, typeId: s.withDefault(s.string, '') })),
            [],
          ),
        }),
      }),
      providesTags: [ZelkApiSliceTags.LOYALTY_CREDITS, ZelkApiSliceTags.ZELK_CASH] as never[],
      // The balance also changes outside the app.
      keepUnusedDataFor: 0,
    }),
  }),
});

export const { useGetTravelCreditsQuery } = travelCreditsApi;
