import type { FeeSchedule, FeeScheduleItem, StatedFee } from '@core/features/payment-fees/types';
import { progressStepSchema } from '@core/features/payment-history/progress-step';
import type { PaymentProgressStep } from '@core/features/payment-history/types';
import { getStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { handleError } from '@core/services/errors/handle-error';
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { FetcherRequest } from '@core/services/network/types';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc, SvcTypes } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { createAsyncThunk } from '@reduxjs/toolkit';
import type { CheckShippingFee, LedgerHistoryEntry } from './types';

/** For callers without an action of their own. Failures, a schema mismatch included, are thrown unreported. */
async function ask<Answer>(
  method: 'get' | 'post',
  { schema, ...request }: FetcherRequest & { schema?: s.Schema<Answer> },
): Promise<Answer> {
  const { data } = await getStore().dispatch((_: unknown, __: unknown, { fetcher }: ThunkExtra) =>
    fetcher[method]<Answer>({ auth: true, ...request }),
  );
  return schema ? s.readResponse(schema, data, (err) => handleError({ err })) : data;
}

type RequestOptions = Pick<FetcherRequest, 'retryCount' | 'retryCondition' | 'signal'>;

const feeSchema = s.object<FeeScheduleItem>({
  paymentMethod: s.string,
  paymentMethodReadable: s.optional(s.string),
  chargeType: s.openEnum('FIXED_AMOUNT', 'PERCENTAGE'),
  feeValue: s.number,
  minimumFeeValue: s.optional(s.number),
  netFeeAmount: s.optional(s.number),
  grossFeeAmount: s.optional(s.number),
});

/** A rule for one item of the wallet needs no more than its fee, stated or as a value in dollars or percent. */
const walletFeeSchema = s.either(
  s.object<FeeScheduleItem & StatedFee>({ netFeeAmount: s.number, grossFeeAmount: s.optional(s.number) }),
  s.object<FeeScheduleItem>({
    chargeType: s.withDefault(s.openEnum('FIXED_AMOUNT', 'PERCENTAGE'), 'FIXED_AMOUNT'),
    feeValue: s.number,
    minimumFeeValue: s.optional(s.number),
    netFeeAmount: s.optional(s.number),
    grossFeeAmount: s.optional(s.number),
  }),
);

/** Neither a missing list nor a missing rule may read as "no fee". */
const feeScheduleSchema = s.object<FeeSchedule>({
  feeSchedule: s.array(feeSchema),
  walletFeeSchedule: s.array(walletFeeSchema),
});

const ledgerHistorySchema = s.object<{ entries: LedgerHistoryEntry[] }>({
  entries: s.list(s.object({ type: s.string, description: s.string, amount: s.number, date: s.dateString })),
});

export const feeScheduleRequest = (chargeAmount = 0) => ({
  url: '/payment/rent/fee-schedule',
  auth: true,
  schema: feeScheduleSchema,
  ...(chargeAmount > 0 ? { params: { chargeAmount } } : {}),
});

export const fetchFeeSchedule = (chargeAmount?: number, options: RequestOptions = {}) =>
  ask<FeeSchedule>('get', { ...feeScheduleRequest(chargeAmount), ...options });

export const getFeeSchedule = createServiceAction<FeeSchedule, number>('payment/getFeeSchedule', (chargeAmount) => ({
  method: 'get',
  ...feeScheduleRequest(chargeAmount),
  ...retryOptions,
  svc: SvcTypes.PAYMENT,
  operationId: 'getFeeSchedule',
}));

type Id = number | string;

interface FeePreviewQuestion {
  cardId?: Id;
  bankAccountId?: Id;
  chargeAmount: number;
  isZelkCard?: boolean;
}

const feePreviewRequest = ({ cardId, bankAccountId, chargeAmount, isZelkCard }: FeePreviewQuestion) => ({
  url: '/payment/rent/fee-preview',
  auth: true,
  schema: feeSchema,
  body: { cardId, chargeAmount, isZelkCard, bankAccountId },
});

export const fetchPaymentFeePreview = (question: FeePreviewQuestion) =>
  ask<FeeScheduleItem>('post', feePreviewRequest(question));

/** Without a card and a bank account it is the program's own card that is asked about. */
export const getPaymentFeePreview = createServiceAction<FeeScheduleItem, Omit<FeePreviewQuestion, 'isZelkCard'>>(
  'payment/getPaymentFeePreview',
  (question) => ({
    method: 'post',
    ...feePreviewRequest({ ...question, isZelkCard: !question.cardId && !question.bankAccountId }),
    svc: SvcTypes.PAYMENT,
    operationId: 'getPaymentFeePreview',
  }),
);

export const fetchLedgerHistory = () =>
  ask<{ entries: LedgerHistoryEntry[] }>('get', { url: '/resident/ledger/history', schema: ledgerHistorySchema });

export interface CheckTracking {
  checkId: string;
  steps?: PaymentProgressStep[];
  checkNumber?: string;
  carrier?: string;
  shippingFeeCents?: number;
  refundMethod?: 'ORIGINAL_METHOD' | 'DIGITAL_CHECK';
  isMailed?: boolean;
  isCashed?: boolean;
  /** Which sides the bank has scanned. */
  images?: { front: boolean; back: boolean };
}

const trackingSchema = s.object<CheckTracking>({ steps: s.optional(s.list(progressStepSchema)) });

export const fetchPaymentCheckTracking = (checkId: Id) =>
  ask<CheckTracking>('get', { url: path`/check/${checkId}/check-tracking-history`, schema: trackingSchema });

/** The tracking screen decides what a failure means, so nothing is reported here. */
export const getPaymentCheckTracking = createAsyncThunk<CheckTracking, Id, { rejectValue: object }>(
  'payment/getPaymentCheckTracking',
  async (checkId, { rejectWithValue }) => {
    try {
      return await fetchPaymentCheckTracking(checkId);
    } catch {
      return rejectWithValue({});
    }
  },
);

export interface CheckImageIssue {
  side: 'front' | 'back';
  code: string;
}

/** Checks the quality of a scanned check's images. Status 200 means that both can be read. */
export const fetchCheckIqaData = (sessionToken: string) =>
  ask<{ status: number; sessionToken: string; issues?: CheckImageIssue[] }>('post', {
    url: '/check-processing/mobile/perform-iqa',
    body: { sessionToken },
  });

const checkFeesSchema = s.array(s.object<CheckShippingFee>({ mailType: s.string, fee: s.number }));

export const paymentApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getRentFeeSchedule: build.query<FeeSchedule, { chargeAmount: number }>({
      query: ({ chargeAmount }) => ({
        method: 'get',
        ...feeScheduleRequest(chargeAmount),
        ...retryOptions,
        svc: Svc.Payment,
      }),
    }),
    getCheckShippingFeeSchedule: build.query<CheckShippingFee[], void>({
      query: () => ({
        method: 'get',
        url: '/payment/check/fee',
        auth: true,
        svc: Svc.Payment,
        schema: checkFeesSchema,
      }),
    }),
  }),
});

export const { useGetRentFeeScheduleQuery, useGetCheckShippingFeeScheduleQuery } = paymentApi;
