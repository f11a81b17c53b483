import type { ReceiptMerchant } from '@core/features/pharmacy/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export const MerchantStatusEnum = { LINKED: 'linked', FAILED: 'failed', UNLINKED: 'unlinked' } as const;

const service = { auth: true, svc: Svc.KnotReceipt };

const merchantsSchema = s.list(
  s.object<ReceiptMerchant>({
    id: s.string,
    name: s.string,
    logoUrl: s.optional(s.string),
    status: s.openEnum(MerchantStatusEnum.LINKED, MerchantStatusEnum.FAILED, MerchantStatusEnum.UNLINKED),
    accountId: s.optional(s.string),
  }),
);

const merchantsRequest = {
  ...service,
  method: 'get',
  url: '/knot-receipt/merchants',
  schema: merchantsSchema,
} as const;

export const knotReceiptApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    listMerchants: build.query<ReceiptMerchant[], void>({
      query: () => merchantsRequest,
      providesTags: [ZelkApiSliceTags.KNOT_RECEIPT_MERCHANTS],
    }),

    createSession: build.mutation<{ sessionId: string }, { merchantId: string }>({
      query: (body) => ({
        ...service,
        method: 'post',
        url: '/knot-receipt/sessions',
        ...retryOnce,
        body,
        schema: s.object<{ sessionId: string }>({ sessionId: s.string }),
      }),
    }),

    unlinkAccount: build.mutation<unknown, { accountId: string }>({
      async queryFn({ accountId }, _api, _options, send) {
        const answer = await sendChange<unknown>(
          send,
          { ...service, method: 'post', url: path`/knot-receipt/accounts/${accountId}/unlink`, body: {} },
          async () => {
            const leftOut = s.countLeftOut();
            const merchants = (await send(merchantsRequest)).data as ReceiptMerchant[] | undefined;
            // A record that can't be read may be the one.
            if (s.countLeftOut() > leftOut) return false;
            return merchants?.every((merchant) => merchant.accountId !== accountId) && { data: null };
          },
        );
        // It was unlinked on another device.
        return isNotFound(answer.error) ? { data: null } : answer;
      },
      invalidatesTags: (_, error) => (error ? [] : [ZelkApiSliceTags.KNOT_RECEIPT_MERCHANTS]),
      ...editOnSuccess(showUnlinked),
    }),
  }),
});

/** Until the stores have been read again, one that was just linked would still be missing. */
export const showLinked = (merchantId: string): CacheEdit =>
  knotReceiptApi.util.updateQueryData('listMerchants', undefined, (merchants) => {
    for (const merchant of merchants) if (merchant.id === merchantId) merchant.status = MerchantStatusEnum.LINKED;
  });

function showUnlinked({ accountId }: { accountId: string }): CacheEdit {
  return knotReceiptApi.util.updateQueryData('listMerchants', undefined, (merchants) => {
    const merchant = merchants.find((one) => one.accountId === accountId);
    if (merchant) Object.assign(merchant, { status: MerchantStatusEnum.UNLINKED, accountId: undefined });
  });
}

export const { useListMerchantsQuery, useCreateSessionMutation, useUnlinkAccountMutation } = knotReceiptApi;
