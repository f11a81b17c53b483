import { autopaySchema, cardPaymentApi, editSchedule } from '@app/teams/consumer/features/card-payment/requests';
import type { CardAutopay } from '@app/teams/consumer/features/card-payment/types';
import { type CardArgs, cardRequest } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { editOnSuccess } from '@core/services-query/edit-on-success';

export type AutopayTerms = Omit<CardAutopay, 'nextPaymentAt'>;

type Saving = CardArgs & AutopayTerms & { idempotencyKey: string };

/** The former one's next payment goes with it. */
const showAutopay = (cardId: string, autopay?: CardAutopay) =>
  editSchedule(cardId, ({ scheduledPayments }) => ({
    autopay,
    scheduledPayments: scheduledPayments?.filter(({ paymentType }) => paymentType !== 'AUTOPAY'),
  }));

export const cardAutopayApi = cardPaymentApi.injectEndpoints({
  endpoints: (build) => ({
    saveCardAutopay: build.mutation<CardAutopay | null, Saving>({
      query: ({ cardId, ...body }) => ({
        ...cardRequest('put', path`/zelk-card/cards/${cardId}/account/autopay`, body),
        // The service may confirm a set-up without repeating it.
        schema: s.orElse(autopaySchema, null),
      }),
      invalidatesTags: ['cardPayments'],
      ...editOnSuccess(({ cardId, idempotencyKey: _, ...terms }: Saving, saved: CardAutopay | null) =>
        showAutopay(cardId, { ...terms, ...saved }),
      ),
    }),

    turnOffCardAutopay: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('delete', path`/zelk-card/cards/${cardId}/account/autopay`),
      invalidatesTags: ['cardPayments'],
      ...editOnSuccess(({ cardId }: CardArgs) => showAutopay(cardId)),
    }),
  }),
});

export const { useSaveCardAutopayMutation, useTurnOffCardAutopayMutation } = cardAutopayApi;
