import type { Biller, LenderAutopay, LenderAutopayConfig } from '@core/features/bill-pay/types';
import { lenderLoansApi } from '@core/features/bill-pay/use-mortgage-loans';
import { paymentReceiptSchema } from '@core/features/pay-rent/requests';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { useIsMethodGone } from '../payment-method/payment-account-id';
import type { OonMortgagePaymentBody, OonRppsAutopayRequest, OonRppsLoanRequest } from './rules';

const billerSchema = s.object<Biller>({ id: s.string, name: s.string, loanNumberLength: s.dispensable(s.number) });

/** Whatever is missing, the member must be able to turn it off. */
const autopaySchema = s.object({
  amountCents: s.dispensable(s.number),
  paymentMethodId: s.dispensable(s.string),
  scheduleDay: s.dispensable(s.number),
  nextPaymentDate: s.dispensable(s.dateString),
});

const request = (method: 'get' | 'post' | 'delete', url: string) => ({ method, url, auth: true, svc: Svc.Payment });

const autopayApi = lenderLoansApi
  .enhanceEndpoints({ addTagTypes: ['LenderAutopay', 'PaymentHistory', 'Wallet'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLenderAutopay: build.query<LenderAutopay, string>({
        query: (loanId) => ({
          ...request('get', path`/rpps/loans/${loanId}/autopay`),
          schema: s.object({ config: s.optional(autopaySchema), lastPaymentDate: s.dispensable(s.dateString) }),
        }),
        // The Rent tab refreshes the history whenever the member returns to it. A replaced card has another id.
        providesTags: ['LenderAutopay', 'PaymentHistory', 'Wallet'],
      }),
    }),
  });

const showAutopay = (loanId: string, config?: LenderAutopayConfig) =>
  autopayApi.util.updateQueryData('getLenderAutopay', loanId, (held) => ({ ...held, config }));

export const lenderApi = autopayApi.injectEndpoints({
  endpoints: (build) => ({
    searchBillers: build.query<Biller[], string>({
      query: (name) => ({
        ...request('get', '/rpps/billers'),
        params: { name },
        schema: s.object({ billers: s.withDefault(s.list(billerSchema), []) }),
      }),
      transformResponse: ({ billers }: { billers: Biller[] }) => billers,
    }),
    getBiller: build.query<Biller, string>({
      query: (billerId) => ({ ...request('get', path`/rpps/billers/${billerId}`), schema: billerSchema }),
    }),
    createLenderLoan: build.mutation<{ id?: string }, OonRppsLoanRequest>({
      query: (body) => ({
        ...request('post', '/rpps/loans'),
        ...retryOnce,
        forHomeOnScreen: true,
        body: { ...body },
        schema: s.receipt({ id: s.string }),
      }),
      invalidatesTags: ['LenderLoans'],
    }),
    createLenderPayment: build.mutation<
      Partial<PaymentRecord>,
      { body: OonMortgagePaymentBody; headers: Record<string, string> }
    >({
      query: ({ body, headers }) => ({
        ...request('post', '/rpps/payments'),
        body,
        extraHeaders: headers,
        stepUpContext: 'payment',
        schema: paymentReceiptSchema,
      }),
    }),
    /** Replaces the loan's autopay, so sending it twice is harmless. */
    createLenderAutopay: build.mutation<LenderAutopayConfig, OonRppsAutopayRequest>({
      query: (body) => ({
        ...request('post', '/rpps/autopay'),
        ...retryOnce,
        forHomeOnScreen: true,
        body,
        schema: autopaySchema,
      }),
      invalidatesTags: (_, error) => (error ? [] : ['LenderAutopay']),
      ...editOnSuccess(({ contextId }: OonRppsAutopayRequest, config: LenderAutopayConfig) =>
        showAutopay(contextId, config),
      ),
    }),
    deleteLenderAutopay: build.mutation<void, string>({
      query: (loanId) => request('delete', path`/rpps/loans/${loanId}/autopay`),
      invalidatesTags: ['LenderAutopay'],
      ...editOnSuccess((loanId: string) => showAutopay(loanId)),
    }),
  }),
});

export const {
  useSearchBillersQuery,
  useGetBillerQuery,
  useCreateLenderLoanMutation,
  useCreateLenderPaymentMutation,
  useLazyGetLenderAutopayQuery,
  useCreateLenderAutopayMutation,
  useDeleteLenderAutopayMutation,
} = lenderApi;

export function useMortgageAutopay({ loanId }: { loanId?: string }) {
  const query = lenderApi.useGetLenderAutopayQuery(loanId ?? '', {
    skip: !loanId,
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
  });
  const config = query.currentData?.config;
  return {
    isActiveForLoan: config !== undefined,
    /** It is on, but can't pay until the member chooses another card. */
    needsMethod: useIsMethodGone(config?.paymentMethodId),
    config,
    lastPaymentDate: query.currentData?.lastPaymentDate,
    autopayQuery: query,
  };
}
