import { selectFeatureFlags } from '@core/features/flags/state';
import type { RootState } from '@core/features/store/slices';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import type { Attempt } from '@core/services/submission/types';
import { baseQuery } from '@core/services-query/base-query';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { progressStepSchema } from './progress-step';
import { readHistory } from './read-history';
import { updateCheckPaymentProgress } from './status';
import type { PaymentHistoryAnswer, PaymentHistoryResponse, PaymentProgressStep, PaymentRecord } from './types';

export interface PaymentHistoryQuestion {
  startDate?: string;
  endDate?: string;
}

const historySchema = s.object<PaymentHistoryAnswer>({
  payments: s.list(
    s.object({
      id: s.withDefault(s.string, ''),
      status: s.optional(s.string),
      time: s.optional(s.dateString),
      description: s.optional(s.string),
      paymentFlowType: s.optional(s.string),
      recipientName: s.optional(s.string),
      amountCents: s.optional(s.number),
      feeCents: s.optional(s.number),
      pointsEarned: s.optional(s.number),
      paymentMethodDetails: s.optional(s.object({ name: s.optional(s.string) })),
      paymentProgress: s.optional(s.list(progressStepSchema)),
    }),
  ),
  // Their sum is taken off the balance due, so none may be left out.
  processingPaymentRequests: s.optional(s.array(s.object({ amountCents: s.number }))),
});

/** The flag is read at each request, so a change counts from the next one on. */
export const historyRequest = (question: PaymentHistoryQuestion, state: unknown) => ({
  method: 'get' as const,
  url: selectFeatureFlags(state as RootState).webPaymentHistoryV3 ? '/payment/history/v3' : '/payment/history/v2',
  auth: true,
  params: Object.fromEntries(Object.entries(question).filter(([, value]) => value)),
  svc: Svc.Payment,
  operationId: 'getPaymentHistory',
  schema: historySchema,
});

const CANCELED_CHECK: PaymentProgressStep = {
  name: 'Check canceled',
  isReached: true,
  isErrorState: false,
  isCheckCanceled: true,
};

type PaymentChange = Pick<PaymentRecord, 'id'> & Partial<Pick<Attempt, 'headers'>>;

const post = (url: string, extraHeaders?: Attempt['headers']) => ({
  method: 'post' as const,
  url,
  auth: true,
  svc: Svc.Payment,
  body: {},
  extraHeaders,
});

/** A check is canceled once, so the key follows from its id. */
export const checkCancellationKey = (id: string) => `cancel-check-${id}`;

export const paymentHistoryApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['PaymentHistory'] }).injectEndpoints({
  endpoints: (build) => ({
    getPaymentHistory: build.query<PaymentHistoryResponse, PaymentHistoryQuestion>({
      async queryFn(question, api, options) {
        const answer = await baseQuery(historyRequest(question, api.getState()), api, options as object);
        return answer.error ? { error: answer.error } : { data: readHistory(answer.data as PaymentHistoryAnswer) };
      },
      providesTags: ['PaymentHistory'],
    }),

    cancelCheckPayment: build.mutation<unknown, string>({
      query: (id) => post(path`/check/${id}/cancellation`, { [IDEMPOTENCY_KEY]: checkCancellationKey(id) }),
      ...editAtOnce(
        (id: string): CacheEdit =>
          paymentHistoryApi.util.updateQueryData('getPaymentHistory', {}, ({ payments }) => {
            const payment = payments.find((known) => known.id === id);
            if (payment) {
              payment.paymentProgress = updateCheckPaymentProgress(payment.paymentProgress ?? [], CANCELED_CHECK);
              // A declined debit for it is reversed along with it.
              payment.rawPaymentStatus = undefined;
            }
          }),
      ),
    }),

    cancelRentPayment: build.mutation<unknown, PaymentChange>({
      query: ({ id, headers }) => post(path`/payment/${id}/cancellation`, headers),
      invalidatesTags: (_, error) => (error ? [] : ['PaymentHistory']),
      ...editOnSuccess(({ id }: PaymentChange) => showPaymentChange(id, { status: 'Cancelled', allowedActions: [] })),
    }),

    declareFraud: build.mutation<unknown, PaymentChange>({
      query: ({ id, headers }) => post(path`/payment/${id}/fraud-report`, headers),
      invalidatesTags: (_, error) => (error ? [] : ['PaymentHistory']),
      ...editOnSuccess(({ id }: PaymentChange) => showPaymentChange(id, { allowedActions: [] })),
    }),

    /** A picture or a PDF. The service answers 404 when there is none. */
    getCashedCheckImage: build.query<Blob, { id: string; side: 'front' | 'back' }>({
      query: ({ id, side }) => ({
        method: 'get',
        url: path`/check/${id}/image/${side}`,
        auth: true,
        responseType: 'blob',
        svc: Svc.Payment,
      }),
    }),
  }),
});

/** Until a payment that was canceled, reported or retried has been read again, it could be once more. */
export function showPaymentChange(id: string, change: Partial<PaymentRecord>): CacheEdit {
  return paymentHistoryApi.util.updateQueryData('getPaymentHistory', {}, ({ payments }) => {
    const payment = payments.find((known) => known.id === id);
    if (payment) Object.assign(payment, change);
  });
}

export const {
  useGetPaymentHistoryQuery,
  useCancelCheckPaymentMutation,
  useCancelRentPaymentMutation,
  useDeclareFraudMutation,
  useLazyGetCashedCheckImageQuery,
} = paymentHistoryApi;
