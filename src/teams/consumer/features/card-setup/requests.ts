import { type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';

export const { useUpdateZelkCardAccountSettingsMutation, useGetCardPinPageQuery } =
  zelkCardServicingApi.injectEndpoints({
    endpoints: (build) => ({
      updateZelkCardAccountSettings: build.mutation<void, CardArgs & Record<string, string>>({
        query: ({ cardId, ...settings }) =>
          cardRequest('patch', path`/zelk-card/cards/${cardId}/account/settings`, settings),
        invalidatesTags: ['cardAccountSettings'],
      }),
      getCardPinPage: build.query<{ url: string }, CardArgs>({
        query: ({ cardId }) => ({
          ...cardRequest('post', path`/zelk-card/cards/${cardId}/pin-session`, {}),
          schema: s.object({ url: s.string }),
        }),
        // The address signs the member in to the issuer, and soon expires.
        keepUnusedDataFor: 0,
      }),
    }),
  });
