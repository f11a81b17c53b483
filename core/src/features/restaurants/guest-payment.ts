import { diningApi } from '@core/features/dining/requests';
import type { Cents } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';

export interface GuestPaymentRequest {
  requestId: string;
  intent: 'WHOLE_CHECK' | 'FIXED_AMOUNT';
  /** The part of the check that this payment settles, without the tip. */
  requiredAmountCents: Cents;
  electiveTipAmountCents: Cents;
  /** What was due when the guest reviewed the check. */
  dueAmountCents: Cents;
  /** Of an even split. */
  shares?: number;
  /** Stands for a card that was typed into the vault. */
  cardToken: string;
}

export interface GuestPaymentResult {
  status: string;
  /** With the tip. */
  paidAmountCents: Cents;
  /** After this payment. */
  dueAmountCents: Cents;
}

interface CheckIds {
  orderId: string;
  checkId: string;
}

const resultSchema = s.object<GuestPaymentResult>({
  status: s.string,
  paidAmountCents: s.number,
  dueAmountCents: s.number,
});

export const guestPaymentApi = diningApi.injectEndpoints({
  endpoints: (build) => ({
    payGuestCheck: build.mutation<
      GuestPaymentResult,
      CheckIds & { payment: GuestPaymentRequest; headers: Record<string, string> }
    >({
      query: ({ orderId, checkId, payment, headers }) => ({
        method: 'post',
        url: path`/public/pos/orders/${orderId}/checks/${checkId}/payment`,
        auth: false,
        body: { ...payment },
        extraHeaders: headers,
        svc: Svc.Merchant,
        schema: resultSchema,
      }),
    }),
    getGuestPayment: build.query<GuestPaymentResult, CheckIds & { requestId: string }>({
      query: ({ orderId, checkId, requestId }) => ({
        method: 'get',
        url: path`/public/pos/orders/${orderId}/checks/${checkId}/payment/${requestId}`,
        auth: false,
        svc: Svc.Merchant,
        schema: resultSchema,
      }),
    }),
  }),
});
