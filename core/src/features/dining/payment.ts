import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { Cents, Points } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { Verdict } from '@core/services/submission/types';
import { isRecord } from '@core/services/utilities/is-record';
import { Svc } from '@core/services-query/svc';
import { randomUuid } from '@platform/random';
import { createAsyncThunk } from '@reduxjs/toolkit';
import {
  type CreditRedemption,
  type DiningPaymentRequest,
  type DiningPaymentResult,
  DiningPaymentStatus,
  type ExpectedSplitPayment,
  PaymentStatus,
} from './types';

export interface DiningPayment {
  orderId: string;
  checkId: string;
  requiredTotalAmountCents: Cents;
  requiredAmountCents: Cents;
  dueAmountCents: Cents;
  tip: Cents;
  /** What the card is charged. */
  chargedAmount: Cents;
  paymentIntentId?: string;
  cardId?: number;
  isZelkCard?: boolean;
  points: Points;
  credits?: CreditRedemption[];
  zelkCashRedemption?: { amountCents: Cents };
  itemDetails?: { itemId: string }[];
  addOns?: unknown[];
  expectedSplitPaymentConfig?: ExpectedSplitPayment;
}

interface Submission {
  /** One id for every try of one payment, until its outcome is known. */
  requestId?: string;
  extraHeaders?: Record<string, string>;
}

export function toPaymentRequest(payment: DiningPayment, requestId: string): DiningPaymentRequest {
  const { zelkCashRedemption, itemDetails, addOns, expectedSplitPaymentConfig } = payment;
  const { cardId, isZelkCard, paymentIntentId } = payment;
  return {
    requestId,
    paymentRequest: {
      amountDetails: {
        requiredAmountCents: payment.requiredAmountCents,
        electiveTipAmountCents: payment.tip,
      },
      checkDetails: {
        requiredTotalAmountCents: payment.requiredTotalAmountCents,
        dueAmountCents: payment.dueAmountCents,
      },
      methodDetails: {
        cardCharge: {
          amountCents: payment.chargedAmount,
          ...(paymentIntentId ? { paymentIntentId } : { cardId, isZelkCard }),
        },
        pointsRedemption: { pointAmount: payment.points },
        ...(zelkCashRedemption && { zelkCashRedemption }),
        creditRedemptions: payment.credits ?? [],
      },
      ...(itemDetails && { itemDetails }),
    },
    ...(addOns && { addOns }),
    ...(expectedSplitPaymentConfig && { expectedSplitPaymentConfig }),
  };
}

/** A check is paid whatever the receipt lacks. */
const resultSchema = s.object<Partial<DiningPaymentResult>>({
  checkDetails: s.dispensable(s.object({ dueAmountCents: s.number })),
  estimatedPointsEarned: s.dispensable(s.number),
});

const UNSUCCESSFUL: ZelkErrorDetails = { code: 'PAYMENT_UNSUCCESSFUL', message: 'Payment unsuccessful' };
/** Nothing was paid, so this counts as a refusal. An answer that merely doesn't say "success" leaves it open. */
const CHARGE_FAILED: ZelkErrorDetails = { ...UNSUCCESSFUL, status: 402 };

interface PaymentRecord {
  /** "success", or a `DiningPaymentStatus`. */
  status?: string;
  methodDetails?: { cardCharge?: { status?: string } };
}

/** What the answer to a payment says became of it, or a record that was looked up later. */
export function judgePayment({ status, methodDetails }: PaymentRecord): Verdict {
  const statuses = [status, methodDetails?.cardCharge?.status];
  if (statuses.some((text) => /failed|declined/i.test(text ?? ''))) return 'refused';
  return statuses.includes(DiningPaymentStatus.REFUNDED) ? 'canceled' : 'accepted';
}

/**
 * Pays a check or a share of it. Screens call it through `useSubmission`, which keeps the request's id while the
 * outcome is unknown.
 */
export const makePayment = createAsyncThunk<
  DiningPaymentResult,
  DiningPayment & Submission,
  { extra: ThunkExtra; rejectValue: ZelkErrorDetails }
>('dining/makePayment', async ({ requestId, extraHeaders, ...payment }, { extra, rejectWithValue }) => {
  const { orderId, checkId } = payment;
  let url = '/pos/order';
  const report = (err: unknown) =>
    extra.handleError({ err, tags: { operationId: 'makePayment', path: url, svc: Svc.Merchant } });
  try {
    url = path`/pos/order/${orderId}/check/${checkId}/payment`;
    const body = { ...toPaymentRequest(payment, requestId ?? randomUuid()) };
    const { data, status = 200 } = await extra.fetcher.post<unknown>({
      url,
      auth: true,
      body,
      extraHeaders,
      stepUpContext: 'payment',
    });
    const answer = s.readResponse(resultSchema, { ...(isRecord(data) && data), checkId }, report);
    if (judgePayment(answer) === 'refused') return rejectWithValue(CHARGE_FAILED);
    const isSuccess = [200, 204].includes(status) || answer.status === PaymentStatus.SUCCESS;
    if (!isSuccess) return rejectWithValue(UNSUCCESSFUL);
    return { ...answer, checkId, status: PaymentStatus.SUCCESS };
  } catch (err) {
    report(err);
    return rejectWithValue(format(err));
  }
});
