import { historyRequest, leaseFields } from '@core/features/rent-reporting/requests';
import type {
  BankTransaction,
  HistoryEntry,
  PaymentAmendmentAction,
  PeriodStatus,
  RentPeriod,
  RentReportingForm,
  VerificationFlow,
} from '@core/features/rent-reporting/types';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getZelkError } from '@core/services/errors/readers';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { uploadToSignedUrl } from '@platform/upload';
import { createAsyncThunk } from '@reduxjs/toolkit';

const PREFILL_PATH = '/rent-credit-reporting/user/opt-in/prefill';
const EXTRACTOR_PATH = '/rent-credit-reporting/lease/extractor';

/** The file never arrived, so there is nothing to extract. */
export const LEASE_UPLOAD_FAILED = 'LEASE_UPLOAD_FAILED';

const shared = { auth: true, svc: Svc.CreditReport };

const prefillSchema = s.object<RentReportingForm>(leaseFields);
const outcomeSchema = s.receipt<Outcome>({ periodStatus: s.string });

const payments = s.withDefault(s.list(s.object<RentPeriod>({ dueOn: s.dateString, amount: s.number })), []);

const transactions = s.withDefault(
  s.list(
    s.object<BankTransaction>({
      id: s.string,
      description: s.withDefault(s.string, 'Bank transaction'),
      date: s.dateString,
      amount: s.number,
    }),
  ),
  [],
);

/** A step may come without buttons, options or a text. */
const stepSchema = s.object({
  type: s.string,
  title: s.withDefault(s.string, ''),
  content: s.withDefault(s.string, ''),
  actions: s.withDefault(s.list(s.object({ label: s.string, kind: s.string })), []),
  options: s.withDefault(s.list(s.object({ label: s.string, stepId: s.string })), []),
});

export const getLeaseUploadUrl = createServiceAction<{ uploadUrl: string }>('rentReporting/getLeaseUploadUrl', () => ({
  method: 'post',
  url: '/rent-credit-reporting/lease/upload-url',
  body: {},
  operationId: 'getLeaseUploadUrl',
  schema: s.object({ uploadUrl: s.string }),
  ...shared,
}));

export const uploadOONLease = createAsyncThunk<
  RentReportingForm,
  { fileUri: string; uploadUrl: string },
  { extra: ThunkExtra; rejectValue: ZelkErrorDetails }
>('rentReporting/uploadOONLease', async ({ fileUri, uploadUrl }, { extra, getState, rejectWithValue }) => {
  const { fetcher, handleError } = extra;
  try {
    await uploadToSignedUrl(uploadUrl, { uri: fileUri, type: 'application/pdf' });
  } catch (err) {
    // No path in the report: the address is signed.
    handleError({ err, tags: { operationId: 'uploadOONLease' }, state: getState() });
    return rejectWithValue({ ...getZelkError(err), code: LEASE_UPLOAD_FAILED });
  }
  try {
    await fetcher.post({ url: EXTRACTOR_PATH, auth: true, body: {} });
    const { data } = await fetcher.get({ url: PREFILL_PATH, auth: true });
    return { ...prefillSchema(data), concessionFlag: false, enrollInPastPaymentHistory: false };
  } catch (err) {
    handleError({ err, tags: { operationId: 'extractLease', path: EXTRACTOR_PATH }, state: getState() });
    return rejectWithValue(getZelkError(err));
  }
});

const prefillRequest = () =>
  ({
    method: 'get',
    url: PREFILL_PATH,
    operationId: 'rentReportingPrefill',
    schema: prefillSchema,
    ...shared,
  }) as const;

export const retryExtractLease = createServiceAction<RentReportingForm>(
  'rentReporting/retryExtractLease',
  prefillRequest,
);

interface Submission {
  legacyRentCreditReportId: string;
  remediationStepIds: string[];
}

export interface Amendment {
  action: PaymentAmendmentAction;
  /** For an early lease completion. */
  endDate?: string;
  /** For a long-term concession, in dollars. */
  monthlyRent?: number;
}

type Outcome = { periodStatus?: PeriodStatus };
type LeaseTerms = Pick<RentReportingForm, 'leaseStartDate' | 'monthlyRent' | 'dueDate'>;

export const rentReportingApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getLeasePrefill: build.query<RentReportingForm, void>({ query: prefillRequest, keepUnusedDataFor: 0 }),
    getPastPayments: build.query<{ payments: RentPeriod[] }, LeaseTerms>({
      query: (body) => ({
        method: 'post',
        url: '/rent-credit-reporting/past-payments/preview',
        body,
        schema: s.object({ payments }),
        ...shared,
      }),
    }),
    fetchRentReportingHistory: build.query<{ history?: HistoryEntry[] }, string>({
      query: historyRequest,
      keepUnusedDataFor: 0,
    }),
    getVerificationFlow: build.query<VerificationFlow, void>({
      query: () => ({
        method: 'get',
        url: '/rent-credit-reporting/payment-verification/flow',
        schema: s.object({ steps: s.record(s.dispensable(stepSchema)) }),
        ...shared,
      }),
    }),
    getBankTransactions: build.query<{ transactions: BankTransaction[] }, { enrollmentId: string; accountId: number }>({
      query: ({ enrollmentId, accountId }) => ({
        method: 'get',
        url: path`/rent-credit-reporting/enrollments/${enrollmentId}/bank-accounts/${accountId}/transactions`,
        schema: s.object({ transactions }),
        ...shared,
      }),
      keepUnusedDataFor: 0,
    }),
    verifyTransactions: build.mutation<Outcome, Submission & { bankAccountId: number; transactionIds: string[] }>({
      query: (body) => ({
        ...retryOnce,
        method: 'post',
        url: '/rent-credit-reporting/payment-verification/transactions',
        body: { ...body },
        schema: outcomeSchema,
        ...shared,
      }),
    }),
    amendPayment: build.mutation<Outcome, Submission & Amendment>({
      query: (amendment) => ({
        ...retryOnce,
        method: 'post',
        url: '/rent-credit-reporting/payment-verification/amendments',
        body: { ...amendment, remediationFlowId: 'v1', initiatedBy: 'USER' },
        schema: outcomeSchema,
        ...shared,
      }),
    }),
  }),
});

export const {
  useGetLeasePrefillQuery,
  useGetPastPaymentsQuery,
  useFetchRentReportingHistoryQuery,
  useGetVerificationFlowQuery,
  useGetBankTransactionsQuery,
  useVerifyTransactionsMutation,
  useAmendPaymentMutation,
} = rentReportingApi;
