import type { VenmoLinkedAccount } from '@core/features/wallet/types';
import { baseQuery } from './base-query';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

export const venmoApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Null when the member has linked no account: the service answers 404 then. */
    getLinkedAccount: build.query<VenmoLinkedAccount | null, void>({
      async queryFn(_, api, options) {
        const answer = await baseQuery(
          { method: 'get', url: '/venmo/linked-accounts', auth: true, svc: Svc.Venmo, operationId: 'getLinkedAccount' },
          api,
          options as object,
        );
        if (!answer.error) return { data: answer.data as VenmoLinkedAccount };
        return answer.error.status === 404 ? { data: null } : { error: answer.error };
      },
    }),
  }),
});

export const { useGetLinkedAccountQuery } = venmoApi;
