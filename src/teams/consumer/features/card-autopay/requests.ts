import { autopaySchema, cardPaymentApi } from '@app/teams/consumer/features/card-payment/requests';
import type { CardAutopay } from '@app/teams/consumer/features/card-payment/types';
import { type CardArgs, cardRequest } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';

export type AutopayTerms = Omit<CardAutopay, 'nextPaymentAt'>;

export const { useSaveCardAutopayMutation, useTurnOffCardAutopayMutation } = cardPaymentApi.injectEndpoints({
  endpoints: (build) => ({
    saveCardAutopay: build.mutation<CardAutopay | null, CardArgs & AutopayTerms & { idempotencyKey: string }>({
      query: ({ cardId, ...body }) => ({
        ...cardRequest('put', path`/zelk-card/cards/${cardId}/account/autopay`, body),
        // The service may confirm a set-up without repeating it.
        schema: s.orElse(autopaySchema, null),
      }),
      invalidatesTags: ['cardPayments'],
    }),

    turnOffCardAutopay: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('delete', path`/zelk-card/cards/${cardId}/account/autopay`),
      invalidatesTags: ['cardPayments'],
    }),
  }),
});
