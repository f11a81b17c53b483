/*
 * Adds two activation requests to the shared card API and builds the path for the security code,
 * which is sent separately.
 */
import { type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';

/** The security code goes there through the vault. */
export const activationPath = (cardId: string) => path`/zelk-card/cards/${cardId}/activate`;

export const { useActivateCardWithCodeMutation, useCheckCardActivationMutation } = zelkCardServicingApi.injectEndpoints(
  {
    endpoints: (build) => ({
      activateCardWithCode: build.mutation<Partial<CardArgs>, { activationCode: string }>({
        // The body holds the code from the tapped card and no card id, so the caller learns from
        // the answer which card it was.
        query: (body) => ({
          ...cardRequest('post', '/zelk-card/cards/activations', body),
          schema: s.receipt<CardArgs>({ cardId: s.string }),
        }),
        invalidatesTags: ['cards', 'cardDetails'],
      }),
      checkCardActivation: build.mutation<void, CardArgs>({
        // Declared as a mutation although it is a GET, so it runs when it is triggered and not
        // when a component mounts.
        query: ({ cardId }) => cardRequest('get', path`/zelk-card/cards/${cardId}/activation-check`),
      }),
    }),
  },
);
