import { paymentReceiptSchema } from '@core/features/pay-rent/requests';
import type { BnplProvider } from '@core/features/payment-checkout/types';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { Settlement } from '@core/services/submission/open-settlements';
import type { Attempt } from '@core/services/submission/types';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface Lease {
  unitId: string | number;
  leaseId: string;
  residentId: string;
}

export interface BnplEligibility {
  providers: BnplProvider[];
  isLivbleOnboarded: boolean;
  isAfterpayLinked: boolean;
}

export interface LivbleAccount {
  livbleTenantStatus: 'SERVICING_RENT' | 'IDLE';
  livbleServicingDetails?: {
    unitId?: string | number;
    installments?: { amountCents: number; dueAt: string; isPaid: boolean }[];
  };
  livbleWidgetPmsName: string;
  livbleWidgetSignature: string;
}

export interface FlexAccount {
  /** Members who joined under the older pricing pay a monthly membership. */
  pricingModel?: 'CURRENT' | 'MEMBERSHIP';
  unitId?: string | number;
}

export interface LivbleSession {
  token: string;
  livbleSessionId: string;
}

export interface LivbleEventBatch {
  livbleSessionId: string;
  livbleSdkEventType: string;
  livbleSdkEventHistoryJsonString: string;
}

type LivbleCheckout = Lease & { paymentAmountCents: number };

const { LIVBLE_ACCOUNT, FLEX_ACCOUNT } = ZelkApiSliceTags;
const ELIGIBILITY = 'BnplEligibility';
/** Seconds. An invitation stands above the pay button: if it came late at each return, it would push that away. */
const keepUnusedDataFor = 3600;

const get = (url: string) => ({ method: 'get', url, auth: true, svc: Svc.Payment }) as const;
const post = (url: string, body: object) => ({ ...get(url), method: 'post', body: { ...body } }) as const;
/** For what uses up a code: if its response is lost, a second try by the member would be refused. */
const postWithRetry = (url: string, body: object) => ({ ...post(url, body), ...retryOnce });
const withToken = { schema: s.object({ token: s.string }) };

const livbleAccountSchema = s.object<LivbleAccount>({
  livbleTenantStatus: s.string,
  livbleServicingDetails: s.dispensable(
    s.object({
      // What is left is their sum, so one that can't be read takes the others with it.
      installments: s.dispensable(s.array(s.object({ amountCents: s.number, dueAt: s.dateString }))),
    }),
  ),
});

export const payOverTimeApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: [ELIGIBILITY] }).injectEndpoints({
  endpoints: (build) => ({
    getBnplEligibility: build.query<BnplEligibility, Lease & { network: boolean }>({
      query: (params) => ({
        ...get('/bnpl/eligibility'),
        params: { ...params },
        schema: s.object({ providers: s.array(s.string) }),
      }),
      providesTags: [ELIGIBILITY],
      keepUnusedDataFor,
    }),
    getLivbleAccount: build.query<LivbleAccount, void>({
      query: () => ({ ...get('/bnpl/livble/account'), schema: livbleAccountSchema }),
      providesTags: [LIVBLE_ACCOUNT],
      keepUnusedDataFor,
    }),
    getFlexAccount: build.query<FlexAccount, void>({
      query: () => get('/bnpl/flex/account'),
      providesTags: [FLEX_ACCOUNT],
      keepUnusedDataFor,
    }),
    getFlexToken: build.mutation<{ token: string }, Lease & { zelkUserId: string; cardUuid?: string }>({
      query: (body) => ({ ...post('/bnpl/flex/token', body), ...withToken }),
    }),
    answerSsnChallenge: build.mutation<void, string>({
      query: (ssn) => postWithRetry('/user/ssn-challenge', { ssn }),
    }),
    onboardLivbleUser: build.mutation<LivbleSession, LivbleCheckout>({
      query: (body) => ({ ...postWithRetry('/bnpl/livble/onboard', body), ...withToken }),
      invalidatesTags: [ELIGIBILITY],
    }),
    getLivbleCheckoutToken: build.mutation<LivbleSession, LivbleCheckout>({
      query: (body) => ({ ...post('/bnpl/livble/checkout-token', body), ...withToken }),
    }),
    getLivbleWidgetToken: build.mutation<LivbleSession, void>({
      query: () => ({ ...post('/bnpl/livble/widget-token', {}), ...withToken }),
    }),
    postLivbleSessionEvents: build.mutation<void, LivbleEventBatch>({
      query: (body) => post('/bnpl/livble/session-events', body),
    }),
    postLivbleSplitRent: build.mutation<void, Settlement>({
      query: (body) => post('/bnpl/livble/split-rent', body),
      invalidatesTags: [LIVBLE_ACCOUNT],
    }),
    startAfterpayLink: build.mutation<void, string>({
      query: (alias) => postWithRetry('/bnpl/afterpay/link', { alias }),
    }),
    grantAfterpayLink: build.mutation<void, string>({
      query: (code) => postWithRetry('/bnpl/afterpay/grant', { code }),
      invalidatesTags: [ELIGIBILITY],
    }),
    payWithAfterpay: build.mutation<
      Partial<PaymentRecord>,
      { amountCents: number; attempt: Pick<Attempt, 'idempotencyKey' | 'headers'> }
    >({
      query: ({ amountCents, attempt }) => ({
        ...post('/bnpl/afterpay/payments', { amountCents, requestId: attempt.idempotencyKey }),
        extraHeaders: attempt.headers,
        stepUpContext: 'payment',
        schema: paymentReceiptSchema,
      }),
    }),
  }),
});

export const {
  useLazyGetBnplEligibilityQuery,
  useGetLivbleAccountQuery,
  useLazyGetLivbleAccountQuery,
  useGetFlexAccountQuery,
  useLazyGetFlexAccountQuery,
  useGetFlexTokenMutation,
  useAnswerSsnChallengeMutation,
  useOnboardLivbleUserMutation,
  useGetLivbleCheckoutTokenMutation,
  useGetLivbleWidgetTokenMutation,
  useStartAfterpayLinkMutation,
  useGrantAfterpayLinkMutation,
  usePayWithAfterpayMutation,
} = payOverTimeApi;
