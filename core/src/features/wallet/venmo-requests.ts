import { isNotFound } from '@core/services/errors/error-checks';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';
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

const question = { method: 'get', ...request, operationId: 'getLinkedAccount', schema: linkedAccountSchema } as const;

/** Whatever became of a change. */
const readAgain = { invalidatesTags: ['Venmo'] } as const;

export const venmoApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Venmo'] }).injectEndpoints({
  endpoints: (build) => ({
    /** Null when the member has linked no account: the service answers 404 then. */
    getLinkedAccount: build.query<VenmoLinkedAccount | null, void>({
      async queryFn(_, api, options) {
        const answer = await baseQuery(question, api, options as object);
        if (!answer.error) return { data: answer.data as VenmoLinkedAccount };
        return isNotFound(answer.error) ? { data: null } : { error: answer.error };
      },
      providesTags: ['Venmo'],
    }),
    linkVenmoAccount: build.mutation<void, VenmoLinkRequest>({
      queryFn: (approval, _api, _options, send) =>
        sendChange(send, { method: 'post', ...request, body: { ...approval } }, async () => {
          const linked = (await send(question)).data as VenmoLinkedAccount | undefined;
          // Venmo doesn't always say whose account it is.
          const isApproved = linked && (!approval.userName || linked.username === approval.userName);
          return isApproved && { data: undefined };
        }),
      ...readAgain,
    }),
    unlinkVenmoAccount: build.mutation<void, void>({
      queryFn: (_, _api, _options, send) =>
        sendChange(send, { method: 'delete', ...request }, async () => {
          const { error } = await send(question);
          return isNotFound(error) && { data: undefined };
        }),
      ...readAgain,
      ...editOnSuccess(showNoAccount),
    }),
  }),
});

function showNoAccount(): CacheEdit {
  return venmoApi.util.updateQueryData('getLinkedAccount', undefined, () => null);
}

/** Resolves once the account that was just linked shows, or couldn't be read. Only the service knows what it pays with. */
export const reloadLinkedAccount = () =>
  venmoApi.endpoints.getLinkedAccount.initiate(undefined, { forceRefetch: true, subscribe: false });

export const { useGetLinkedAccountQuery, useLinkVenmoAccountMutation, useUnlinkVenmoAccountMutation } = venmoApi;
