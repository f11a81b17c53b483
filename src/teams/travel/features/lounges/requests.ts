import { type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { DAY_MS, SECOND_MS } from '@core/services/time/durations';
import type { LoungeMembership } from '@travel/lounges/types';

export const { useGetLoungeMembershipQuery } = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    getLoungeMembership: build.query<LoungeMembership, CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/lounge-membership`),
        schema: s.object<LoungeMembership>({
          isDmcAvailable: s.boolean,
          barcode: s.optional(s.string),
          validThrough: s.dispensable(s.dateString),
        }),
      }),
      // Activating the card makes the membership usable.
      providesTags: ['cards', 'cardDetails'],
      // The lounge's entrance may have no connection.
      keepUnusedDataFor: DAY_MS / SECOND_MS,
    }),
  }),
});
