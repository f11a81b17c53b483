import { path } from '@core/services/network/path';
import { merchantEntitySchema } from '@core/services-query/merchants';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { MerchantArgs, MerchantEntity } from './types';

export const { useGetMerchantEntityQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getMerchantEntity: build.query<MerchantEntity, MerchantArgs>({
      query: ({ merchantId, useCatalogId }) => ({
        method: 'get',
        url: path`/public/merchants/${merchantId}/entity`,
        params: useCatalogId ? { useCatalogId } : {},
        auth: false,
        svc: Svc.Merchant,
        schema: merchantEntitySchema,
      }),
    }),
  }),
});
