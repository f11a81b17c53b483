import { type CheckIds, diningApi } from '@core/features/dining/requests';
import type { PrepareForPaymentActionTypeEnum } from '@core/features/dining/types';
import type { BookingHandle } from '@core/features/rides/types';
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
  /** Of a split by item. */
  itemIds?: string[];
  /** Stands for a card that was typed into the vault. */
  cardToken: string;
  /** The guest's ride home, paid with the same card. */
  ride?: BookingHandle & { priceCents: Cents };
}

export interface GuestPaymentResult {
  status?: string;
  /** With the tip. */
  paidAmountCents?: Cents;
  /** Of the ride home, on top of `paidAmountCents`. */
  ridePriceCents?: Cents;
  /** After this payment. */
  dueAmountCents?: Cents;
}

const resultSchema = s.receipt<GuestPaymentResult>({
  status: s.string,
  paidAmountCents: s.number,
  ridePriceCents: s.number,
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
    /** Makes changes that the restaurant offers for the check, such as a discount. Asking twice makes them once. */
    prepareForPayment: build.mutation<null, CheckIds & { actions: PrepareForPaymentActionTypeEnum[] }>({
      async queryFn({ actions, ...ids }, { dispatch }, _options, baseQuery) {
        const url = path`/public/pos/orders/${ids.orderId}/checks/${ids.checkId}/prepare-payment`;
        const { error } = await baseQuery({ method: 'post', url, auth: false, body: { actions }, svc: Svc.Merchant });
        if (error) return { error };
        await dispatch(diningApi.endpoints.getCheckDetails.initiate(ids, { forceRefetch: true, subscribe: false }));
        return { data: null };
      },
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

export const { usePrepareForPaymentMutation } = guestPaymentApi;
