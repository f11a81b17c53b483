import { fetchLedgerHistory } from '@core/features/payment/requests';
import type { LedgerHistoryEntry } from '@core/features/payment/types';
import { progressStepSchema } from '@core/features/payment-history/progress-step';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { handleError } from '@core/services/errors/handle-error';
import { getQueryError } from '@core/services/errors/readers';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import type { FetchedDetail } from './rules';

const detailSchema = s.object<FetchedDetail>({
  status: s.optional(s.string),
  billerName: s.optional(s.string),
  recipientDetails: s.optional(s.object({ recipientName: s.optional(s.string) })),
  paymentProgress: s.optional(s.list(progressStepSchema)),
});

export const { useGetPaymentDetailQuery, useGetLedgerHistoryQuery } = paymentHistoryApi.injectEndpoints({
  endpoints: (build) => ({
    getPaymentDetail: build.query<FetchedDetail, { id: string; kind: 'Venmo' | 'Mortgage' }>({
      query: ({ id, kind }) => ({
        method: 'get',
        url: kind === 'Venmo' ? path`/payment/${id}/venmo-detail` : path`/payment/${id}/mortgage-detail`,
        auth: true,
        svc: Svc.Payment,
        schema: detailSchema,
      }),
      providesTags: ['PaymentHistory'],
    }),
    getLedgerHistory: build.query<LedgerHistoryEntry[], void>({
      async queryFn() {
        try {
          return { data: (await fetchLedgerHistory()).entries };
        } catch (err) {
          handleError({ err, tags: { svc: Svc.Payment, operationId: 'fetchLedgerHistory' } });
          return { error: getQueryError(err) };
        }
      },
      providesTags: ['PaymentHistory'],
    }),
  }),
});
