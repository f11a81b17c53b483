import { paymentReceiptSchema } from '@core/features/pay-rent/requests';
import { type CheckTracking, fetchPaymentCheckTracking } from '@core/features/payment/requests';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { getQueryError } from '@core/services/errors/readers';
import type { Cents } from '@core/services/format/money';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { CheckSide } from '@platform/check-capture';

/** What the answer doesn't say itself, its steps do: "Check mailed", "Check cashed". */
function readTracking(checkId: string, tracking: CheckTracking): CheckTracking {
  const hasReached = (name: RegExp) => tracking.steps?.find((step) => name.test(step.name))?.isReached;
  return {
    ...tracking,
    checkId,
    isMailed: tracking.isMailed ?? hasReached(/mailed/i),
    isCashed: tracking.isCashed ?? hasReached(/cashed/i),
  };
}

export const { useGetCheckTrackingQuery, useLazyGetCheckTrackingQuery } = paymentHistoryApi.injectEndpoints({
  endpoints: (build) => ({
    getCheckTracking: build.query<CheckTracking, string>({
      async queryFn(checkId) {
        try {
          return { data: readTracking(checkId, await fetchPaymentCheckTracking(checkId)) };
        } catch (error) {
          return { error: getQueryError(error) };
        }
      },
      providesTags: ['PaymentHistory'],
    }),
  }),
});

const post = { method: 'post', auth: true, svc: Svc.Payment } as const;

export interface ScanSession {
  status: number;
  sessionToken: string;
}

export const startCheckScan = createServiceAction<ScanSession, Cents>('payRent/startCheckScan', (amountCents) => ({
  ...post,
  url: '/check-processing/mobile/session',
  forHomeOnScreen: true,
  body: { amountCents },
  operationId: 'startCheckScan',
  schema: s.object({ status: s.number, sessionToken: s.string }),
}));

export const getCheckUploadUrl = createServiceAction<{ signedUrl: string }, { sessionToken: string; side: CheckSide }>(
  'payRent/getCheckUploadUrl',
  (body) => ({
    ...post,
    url: '/check-processing/mobile/upload-url',
    body,
    operationId: 'getCheckUploadUrl',
    schema: s.object({ signedUrl: s.string }),
  }),
);

/** A session holds one check, so its token is also the submission's idempotency key. */
export const submitCheck = createServiceAction<Partial<PaymentRecord>, string>(
  'payRent/submitCheck',
  (sessionToken) => ({
    ...post,
    url: '/check-processing/mobile/submit',
    body: { sessionToken },
    extraHeaders: { [IDEMPOTENCY_KEY]: sessionToken },
    stepUpContext: 'payment',
    operationId: 'submitCheck',
    schema: paymentReceiptSchema,
  }),
);
