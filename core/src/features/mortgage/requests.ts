/*
 * Declares the mortgage service's requests, with the shape that each answer is checked against.
 * The endpoints are injected into one shared API slice, so they use one cache and one set of tags.
 * Reads provide tags, while writes invalidate none: after a known outcome, the caller dispatches
 * `invalidateLoan` to reload what a payment or autopay touches. Cancelling autopay is the
 * exception that edits the cached answer itself. Payment lists are turned into display records
 * before they reach the cache, and writes that move money or change autopay carry an idempotency
 * key in their headers.
 */
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { PaymentMethodMap, PaymentStatusMap } from '@core/features/wallet/payment-labels';
import { format } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { spellOutCode } from '@core/services/text/words';
import { ownValue } from '@core/services/utilities/own-value';
import { editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { Dispatch } from '@reduxjs/toolkit';
import type { REDIRECTION_INTENT_MAP, RedirectionIntent } from './constants';
import type {
  Amount,
  ContactMatch,
  CreateAutopayBody,
  ExternalAutopayConfig,
  InvitePreview,
  MortgageAutopay,
  MortgageAutopayConfig,
  MortgageFeeSchedule,
  MortgageLoanBalance,
  MortgageLoanDetails,
  MortgageLoanFee,
  MortgageLoanMatch,
  MortgagePaymentBody,
  MortgagePaymentRecord,
  MortgagePaymentResponse,
  MortgagePaymentRestrictions,
  OAuthToken,
  UpdateAutopayBody,
  WalletFeeRule,
} from './types';

interface OfLoan {
  loanId: string;
}

/**
 * Base of the payment and autopay writes. The caller makes the headers and has to send the same
 * ones when it repeats an attempt, or the key can't mark it as a repeat.
 */
interface Keyed extends OfLoan {
  /** The idempotency key. */
  headers: Record<string, string>;
}

const amount = s.object<Amount>({ amount: s.number });
const loanFees = s.array(s.object<MortgageLoanFee>({ type: s.string, charge: s.optional(amount) }));

const balanceSchema = s.object<MortgageLoanBalance>({
  id: s.string,
  dueDate: s.optional(s.dateString),
  lateDate: s.optional(s.dateString),
  total: amount,
  principal: s.dispensable(amount),
  interest: s.dispensable(amount),
  escrow: s.optional(amount),
  fees: s.optional(loanFees),
});

/**
 * The query for the details passes an empty object when the service answers with nothing, so the
 * status falls back to its default instead of failing the check.
 */
const detailsFields = s.object<MortgageLoanDetails>({
  status: s.withDefault(s.string, 'GoodStanding'),
  interestRate: s.optional(s.number),
  principalBalance: s.dispensable(amount),
});

/**
 * The defaults spare readers of a payment list from testing for a missing breakdown or fees. The
 * receipt schema below has none, so that a gap stays visible to the form.
 */
const paymentSchema = s.object<MortgagePaymentResponse>({
  id: s.string,
  status: s.string,
  paymentDate: s.dateString,
  total: amount,
  breakdown: s.withDefault(s.object({}), {}),
  fees: s.withDefault(loanFees, []),
});

/** The form fills in what the service doesn't say about a payment that it has just taken. */
const paymentReceiptSchema = s.receipt<MortgagePaymentResponse>({
  id: s.string,
  status: s.string,
  paymentDate: s.dateString,
  total: amount,
  breakdown: s.object({}),
  fees: loanFees,
});

/**
 * Autopay set up here and autopay set up elsewhere come as separate configurations, and either may
 * be absent.
 */
const autopaySchema = s.object<MortgageAutopay>({
  isAllowed: s.boolean,
  autopaymentConfig: s.optional(
    s.object<MortgageAutopayConfig>({
      id: s.string,
      firstPaymentDate: s.dateString,
      nextPaymentDate: s.dispensable(s.dateString),
      additionalPrincipal: s.withDefault(s.number, 0),
    }),
  ),
  externalAutopaymentConfig: s.optional(
    s.object<ExternalAutopayConfig>({
      nextPaymentDate: s.dispensable(s.dateString),
      amount: s.dispensable(amount),
    }),
  ),
});

const contactMatchSchema = s.object<ContactMatch>({
  matches: s.withDefault(s.list(s.object<MortgageLoanMatch>({ lenderName: s.string })), []),
});

/**
 * `chargeType` isn't checked here, so a rule of an unfamiliar kind gets through and is left to
 * `isMortgageFeeUnknown`. Either list may be missing, which the fee look-ups accept.
 */
const feeScheduleSchema = s.object<MortgageFeeSchedule>({
  feeSchedule: s.optional(s.array(s.object<FeeScheduleItem>({ paymentMethod: s.string, feeValue: s.number }))),
  walletFeeSchedule: s.optional(s.array(s.object<WalletFeeRule>({ feeValue: s.number }))),
});

/**
 * Adds display values and keeps the payment's own fields. A status that the map doesn't know is
 * shown as its code in words with a neutral badge, and an unknown method has no label.
 */
export function toPaymentRecord(payment: MortgagePaymentResponse): MortgagePaymentRecord {
  // The map is looked up in lower case, so the case that the service uses doesn't matter.
  const status = ownValue(PaymentStatusMap, payment.status.toLowerCase());
  return {
    ...payment,
    paymentStatus: { value: status?.label ?? spellOutCode(payment.status), badge: status?.badge ?? 'status' },
    paymentMethod: { value: ownValue(PaymentMethodMap, payment.method)?.label },
  };
}

const toRecords = ({ payments }: { payments: MortgagePaymentResponse[] }) => ({
  payments: payments.map(toPaymentRecord),
});
const paymentsSchema = s.object({ payments: s.list(paymentSchema) });

/**
 * The common start of a request. Callers spread it first, so that fields written after it can
 * override it.
 */
const request = (method: 'get' | 'post' | 'put' | 'delete', url: string) => ({
  method,
  url,
  auth: true,
  svc: Svc.Mortgage,
});

/**
 * Repeats only on 500 and 504. An error without a status counts as 0 and isn't repeated. The reads
 * of the balance and the details use this; payment and autopay writes don't.
 */
const retries = { retryCount: 3, retryCondition: (error: unknown) => [500, 504].includes(format(error).status ?? 0) };

/**
 * OAuth token requests are form-encoded, not JSON, so the body and its content type have to go
 * together.
 */
const formBody = (fields: Record<string, string>) => ({
  body: new URLSearchParams(fields).toString(),
  extraHeaders: { 'Content-Type': 'application/x-www-form-urlencoded' },
});

/** Everything that a payment or a change of autopay affects. */
const LOAN_TAGS = [
  'LoanBalanceDue',
  'LoanDetails',
  'MortgagePayments',
  'MortgageRestrictions',
  'MortgageAutopay',
] as const;

/**
 * Tags must be registered before an endpoint can provide or invalidate them, so each group below
 * is injected into this extended slice.
 */
const api = zelkApiSlice.enhanceEndpoints({
  addTagTypes: [
    ...LOAN_TAGS,
    'ContactMatch',
    'InvitePreview',
    'OAuthToken',
    'ServicingDigitalRedirect',
    'ClaimStatus',
    'Wallet',
  ],
});

export const contactMatchApi = api.injectEndpoints({
  endpoints: (build) => ({
    getContactMatch: build.query<ContactMatch, { googlePlaceId?: string } | undefined>({
      // Without a place the parameter is left out altogether, and an empty answer reads as no
      // matches.
      query: (place) => ({
        ...request('get', '/mortgage/contact-match'),
        ...(place?.googlePlaceId ? { params: { googlePlaceId: place.googlePlaceId } } : {}),
        schema: s.withDefault(contactMatchSchema, { matches: [] }),
      }),
      providesTags: ['ContactMatch'],
    }),
    getInvitePreview: build.query<InvitePreview, { inviteCode: string }>({
      // `auth: false` has to follow the spread, which would otherwise set it back to true.
      query: ({ inviteCode }) => ({
        ...request('get', '/mortgage/invites/preview'),
        auth: false,
        params: { inviteCode },
        schema: s.object<InvitePreview>({ firstName: s.optional(s.string), address: s.optional(s.string) }),
      }),
      providesTags: ['InvitePreview'],
    }),
  }),
});

export const loanBalanceApi = api.injectEndpoints({
  endpoints: (build) => ({
    getLoanBalanceDue: build.query<MortgageLoanBalance, OfLoan>({
      query: ({ loanId }) => ({
        ...request('get', path`/mortgage/loans/${loanId}/amount-due`),
        ...retries,
        schema: balanceSchema,
      }),
      providesTags: ['LoanBalanceDue'],
    }),
    getLoanDetails: build.query<MortgageLoanDetails, OfLoan>({
      query: ({ loanId }) => ({
        ...request('get', path`/mortgage/loans/${loanId}/details`),
        ...retries,
        // Turns null or another empty answer into an object, so that the default status can apply.
        schema: (details) => detailsFields(details || {}),
      }),
      providesTags: ['LoanDetails'],
    }),
    syncLoans: build.mutation<unknown, OfLoan>({
      // Carries no tags, so the balance and the details on screen don't reload by themselves after
      // a sync.
      query: ({ loanId }) => ({ ...request('post', path`/mortgage/loans/${loanId}/syncs`), body: {} }),
    }),
  }),
});

export const servicerSignInApi = api.injectEndpoints({
  endpoints: (build) => ({
    exchangeOAuthToken: build.mutation<OAuthToken, { code: string; codeVerifier: string; redirectUri: string }>({
      // The form fields have the snake-case names that OAuth prescribes. The verifier must belong
      // to the challenge sent at the start of the sign-in, or the exchange is refused.
      query: ({ code, codeVerifier, redirectUri }) => ({
        ...request('post', '/mortgage/oauth/token'),
        ...retryOptions,
        ...formBody({ grant_type: 'authorization_code', code, redirect_uri: redirectUri, code_verifier: codeVerifier }),
        schema: s.object<OAuthToken>({ access_token: s.string }),
      }),
    }),
    revokeOAuthToken: build.mutation<unknown, { token: string; token_type_hint?: string }>({
      // The hint is left out when absent, because `URLSearchParams` would send the word
      // "undefined".
      query: ({ token, token_type_hint }) => ({
        ...request('post', '/mortgage/oauth/revoke'),
        ...formBody({ token, ...(token_type_hint ? { token_type_hint } : {}) }),
      }),
    }),
    getSsoStart: build.query<{ url: string }, { redirectionPage: (typeof REDIRECTION_INTENT_MAP)[RedirectionIntent] }>({
      query: ({ redirectionPage }) => ({
        ...request('get', '/mortgage/sso-start'),
        params: { redirectionPage },
        schema: s.object({ url: s.string }),
      }),
      providesTags: ['ServicingDigitalRedirect'],
      // The address works once.
      keepUnusedDataFor: 0,
    }),
  }),
});

/**
 * Injected ahead of the payment endpoints so that `cancelMortgageAutopay` can refer to the cached
 * `getMortgageAutopay` answer through this object.
 */
const autopayApi = api.injectEndpoints({
  endpoints: (build) => ({
    getMortgageAutopay: build.query<MortgageAutopay, OfLoan>({
      query: ({ loanId }) => ({ ...request('get', path`/mortgage/loans/${loanId}/autopay`), schema: autopaySchema }),
      providesTags: ['MortgageAutopay', 'Wallet'],
    }),
  }),
});

/**
 * Submissions invalidate nothing: while an outcome is unknown, the form has to keep the content that it sent. What names
 * an account is read again with the wallet: a replaced card has another id.
 */
export const mortgagePaymentsApi = autopayApi.injectEndpoints({
  endpoints: (build) => ({
    getMortgagePaymentHistory: build.query<
      { payments: MortgagePaymentRecord[] },
      OfLoan & { startDate: string; endDate: string }
    >({
      // Everything except the loan goes into the query string. The start and end are ISO instants
      // in the form that `paymentWindow` returns.
      query: ({ loanId, ...params }) => ({
        ...request('get', path`/mortgage/loans/${loanId}/payments`),
        params,
        schema: paymentsSchema,
      }),
      transformResponse: toRecords,
      providesTags: ['MortgagePayments', 'Wallet'],
    }),
    findMortgagePayments: build.mutation<{ payments: MortgagePaymentRecord[] }, OfLoan & { requestId: string }>({
      // A read declared as a mutation: each call asks the service afresh and leaves the cached
      // history alone. Filtering by `requestId` shows whether a submission with an unknown outcome
      // was taken.
      query: ({ loanId, requestId }) => ({
        ...request('get', path`/mortgage/loans/${loanId}/payments`),
        params: { requestId },
        schema: s.object({ payments: s.array(paymentSchema) }),
      }),
      transformResponse: toRecords,
    }),
    getMortgageFeeSchedule: build.query<MortgageFeeSchedule, void>({
      query: () => ({ ...request('get', '/mortgage/fee-schedule'), schema: feeScheduleSchema }),
      providesTags: ['Wallet'],
    }),
    getMortgagePaymentRestrictions: build.query<
      MortgagePaymentRestrictions,
      OfLoan & { fromDate: string; toDate: string; editPaymentId?: string; isAutopay?: boolean }
    >({
      // The range may also name the payment being edited. Only the outer shape of the answer is
      // checked, so the day entries have to be read with care for missing rules. Nothing is kept
      // once the last user has gone, so a form opened later asks again.
      query: ({ loanId, ...params }) => ({
        ...request('get', path`/mortgage/loans/${loanId}/payment-restrictions`),
        params,
        schema: s.object({ restrictions: s.optional(s.object({})) }),
      }),
      providesTags: ['MortgageRestrictions'],
      keepUnusedDataFor: 0,
    }),
    saveMortgagePayment: build.mutation<
      Partial<MortgagePaymentResponse>,
      Keyed & { editPaymentId?: string; body: MortgagePaymentBody }
    >({
      // An `editPaymentId` makes this a change of that payment; without one, a new payment is
      // created. The body and the key are sent the same way in both cases.
      query: ({ loanId, editPaymentId, body, headers }) => ({
        ...(editPaymentId
          ? request('put', path`/mortgage/loans/${loanId}/payments/${editPaymentId}`)
          : request('post', path`/mortgage/loans/${loanId}/payments`)),
        body: { ...body },
        extraHeaders: headers,
        stepUpContext: 'payment',
        schema: paymentReceiptSchema,
      }),
    }),
    cancelMortgagePayment: build.mutation<unknown, Keyed & { paymentId: string }>({
      query: ({ loanId, paymentId, headers }) => ({
        ...request('delete', path`/mortgage/loans/${loanId}/payments/${paymentId}`),
        extraHeaders: headers,
      }),
    }),
    /** For look-ups, which mustn't change what an open form holds. */
    peekMortgageAutopay: build.mutation<MortgageAutopay, OfLoan>({
      query: ({ loanId }) => ({ ...request('get', path`/mortgage/loans/${loanId}/autopay`), schema: autopaySchema }),
    }),
    createMortgageAutopay: build.mutation<unknown, Keyed & { body: CreateAutopayBody }>({
      // Creates with `post`, while the update below uses `put` on the same address with its own
      // body type.
      query: ({ loanId, body, headers }) => ({
        ...request('post', path`/mortgage/loans/${loanId}/autopay`),
        body: { ...body },
        extraHeaders: headers,
      }),
    }),
    updateMortgageAutopay: build.mutation<unknown, Keyed & { body: UpdateAutopayBody }>({
      query: ({ loanId, body, headers }) => ({
        ...request('put', path`/mortgage/loans/${loanId}/autopay`),
        body: { ...body },
        extraHeaders: headers,
      }),
    }),
    cancelMortgageAutopay: build.mutation<unknown, Keyed>({
      // On success, the held answer for this loan loses its `autopaymentConfig` and keeps the
      // rest, such as external autopay, so the screen shows the change without a reload. If no
      // answer is cached for the loan, there is nothing to edit.
      query: ({ loanId, headers }) => ({
        ...request('delete', path`/mortgage/loans/${loanId}/autopay`),
        extraHeaders: headers,
      }),
      ...editOnSuccess(({ loanId }: Keyed) =>
        autopayApi.util.updateQueryData('getMortgageAutopay', { loanId }, ({ autopaymentConfig: _, ...held }) => held),
      ),
    }),
  }),
});

/**
 * The hooks are generated from the endpoint names, so renaming an endpoint renames its hook here
 * too.
 */
export const { useGetContactMatchQuery, useLazyGetContactMatchQuery, useGetInvitePreviewQuery } = contactMatchApi;
export const {
  useGetLoanBalanceDueQuery,
  useLazyGetLoanBalanceDueQuery,
  useGetLoanDetailsQuery,
  useSyncLoansMutation,
} = loanBalanceApi;
export const {
  useExchangeOAuthTokenMutation,
  useRevokeOAuthTokenMutation,
  useGetSsoStartQuery,
  useLazyGetSsoStartQuery,
} = servicerSignInApi;
/**
 * The history hook is exported under a shorter name. `findMortgagePayments` and
 * `peekMortgageAutopay` have no hook in this list and are reached through `mortgagePaymentsApi`.
 */
export const {
  useGetMortgagePaymentHistoryQuery: useGetPaymentHistoryQuery,
  useGetMortgageFeeScheduleQuery,
  useGetMortgagePaymentRestrictionsQuery,
  useSaveMortgagePaymentMutation,
  useCancelMortgagePaymentMutation,
  useGetMortgageAutopayQuery,
  useCreateMortgageAutopayMutation,
  useUpdateMortgageAutopayMutation,
  useCancelMortgageAutopayMutation,
} = mortgagePaymentsApi;

/**
 * Dispatches by itself, unlike `invalidateLoan`, which only returns the action and does nothing
 * until the caller dispatches it.
 */
export const invalidateMortgageClaimStatusCache = (dispatch: Dispatch) =>
  void dispatch(api.util.invalidateTags(['ClaimStatus']));

/** Reloads the amount due, the details, the payments, the date rules and autopay. */
export const invalidateLoan = () => api.util.invalidateTags([...LOAN_TAGS]);
