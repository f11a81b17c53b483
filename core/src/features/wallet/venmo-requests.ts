import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { VenmoLinkedAccount } from './types';

/** What Venmo handed over when the member agreed, without gaps. */
export interface VenmoLinkRequest {
  paymentMethodId: string;
  userName: string;
  status: string;
  payerInfo: { email: string; externalId: string; firstName: string; lastName: string; phoneNumber: string };
}

const linkedAccountSchema = s.object<VenmoLinkedAccount>({
  username: s.optional(s.string),
  currentBalance: s.optional(s.string),
  primaryFILast4: s.optional(s.string),
});

const request = { url: '/venmo/linked-accounts', auth: true, svc: Svc.Venmo } as const;

/** Also after a failure: it may have been done though its answer was lost. */
const readAgain = { invalidatesTags: ['Venmo'] } as const;

export const venmoApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Venmo'] }).injectEndpoints({
  endpoints: (build) => ({
    /** Null when the member has linked no account: the service answers 404 then. */
    getLinkedAccount: build.query<VenmoLinkedAccount | null, void>({
      async queryFn(_, api, options) {
        const question = {
          method: 'get',
          ...request,
          operationId: 'getLinkedAccount',
          schema: linkedAccountSchema,
        } as const;
        const answer = await baseQuery(question, api, options as object);
        if (!answer.error) return { data: answer.data as VenmoLinkedAccount };
        return answer.error.status === 404 ? { data: null } : { error: answer.error };
      },
      providesTags: ['Venmo'],
    }),
    linkVenmoAccount: build.mutation<void, VenmoLinkRequest>({
      query: (approval) => ({ method: 'post', ...request, body: { ...approval } }),
      ...readAgain,
    }),
    unlinkVenmoAccount: build.mutation<void, void>({
      query: () => ({ method: 'delete', ...request }),
      ...readAgain,
    }),
  }),
});

export const { useGetLinkedAccountQuery, useLinkVenmoAccountMutation, useUnlinkVenmoAccountMutation } = venmoApi;
