import type { VenmoRecipient } from '@core/features/bill-pay/types';
import { paymentReceiptSchema } from '@core/features/pay-rent/requests';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { IconToken } from '@kit/icons/icon-token';
import type { NewRecipient, OonVenmoPaymentBody } from './rules';

const recipientSchema = s.object<VenmoRecipient>({
  id: s.string,
  recipientName: s.optional(s.string),
  recipientType: s.string,
  recipientValue: s.string,
});

const request = { auth: true, svc: Svc.Venmo };

export const { useGetVenmoRecipientsQuery, useCreateVenmoRecipientMutation, useCreateVenmoPaymentMutation } =
  zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Venmo', 'VenmoRecipients'] }).injectEndpoints({
    endpoints: (build) => ({
      getVenmoRecipients: build.query<{ recipients: VenmoRecipient[] }, void>({
        query: () => ({
          ...request,
          method: 'get',
          url: '/venmo/recipients',
          schema: s.object({ recipients: s.withDefault(s.list(recipientSchema), []) }),
        }),
        providesTags: ['VenmoRecipients'],
      }),
      createVenmoRecipient: build.mutation<VenmoRecipient | null, NewRecipient>({
        query: (body) => ({
          ...request,
          ...retryOnce,
          method: 'post',
          url: '/venmo/recipients',
          body,
          schema: s.orElse(recipientSchema, null),
        }),
        invalidatesTags: ['VenmoRecipients'],
      }),
      createVenmoPayment: build.mutation<
        Partial<PaymentRecord>,
        { body: OonVenmoPaymentBody; headers: Record<string, string> }
      >({
        query: ({ body, headers }) => ({
          ...request,
          method: 'post',
          url: '/venmo/payments',
          body,
          extraHeaders: headers,
          stepUpContext: 'payment',
          schema: paymentReceiptSchema,
        }),
        // Venmo may have been unlinked elsewhere, and the member has to see where to link it again.
        invalidatesTags: (_, error) => (error ? ['Venmo'] : []),
      }),
    }),
  });

export interface VenmoLinkingCopy {
  message: string;
  iconName: IconToken;
}

export const VENMO_LINKING_BENEFITS_QUERY = graphql<{ allVenmoLinkingCopies?: VenmoLinkingCopy[] | null }>(`
  query VenmoLinkingCopy {
    allVenmoLinkingCopies {
      message
      iconName
    }
  }
`);

export function useVenmoLinkingBenefits() {
  const { data, loading, error } = useContentQuery(VENMO_LINKING_BENEFITS_QUERY, { useCache: true });
  const records = data?.allVenmoLinkingCopies;
  return { cmsRecords: Array.isArray(records) ? records : [], loading, error };
}
