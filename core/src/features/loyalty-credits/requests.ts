import type { CreditBankTypes } from '@core/features/loyalty/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  CreditAttribute,
  CreditBank,
  CreditCategory,
  FilteredCredits,
  LoyaltyCreditInstance,
  LoyaltyCreditType,
} from './types';

const BRAND_ATTRIBUTE = 1;
const LOCATION_ATTRIBUTE = 2;

interface CreditsParams {
  category?: CreditCategory;
  /** Also lists redeemed and expired credits. */
  includeNotValid?: boolean;
}

interface CreditsFilter {
  category: CreditCategory;
  brand: string;
  location: string;
  attributes?: CreditAttribute[];
}

const creditTypeSchema = s.object<LoyaltyCreditType>({
  description: s.optional(s.string),
  redemptionDetail: s.optional(s.string),
});

const instancesSchema = s.withDefault(
  s.list(
    s.object<LoyaltyCreditInstance>({
      id: s.string,
      expirationDate: s.optional(s.string),
      redeemedDate: s.optional(s.string),
      redemptionDetail: s.optional(s.string),
      typeDetails: s.optional(creditTypeSchema),
    }),
  ),
  [] as LoyaltyCreditInstance[],
);

const loyaltyService = { auth: true, svc: Svc.Loyalty };
const providesTags = [ZelkApiSliceTags.LOYALTY_CREDITS];

export const {
  useGetCreditsQuery,
  useLazyGetCreditsQuery,
  useGetCreditsFilteredQuery,
  useLazyGetCreditsFilteredQuery,
  useGetCreditBankQuery,
} = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    // biome-ignore lint/suspicious/noConfusingVoidType: `void` is how RTK Query marks an argument as optional.
    getCredits: build.query<{ instances: LoyaltyCreditInstance[] }, CreditsParams | void>({
      query: (params) => ({
        ...loyaltyService,
        method: 'get',
        url: '/loyalty/credits/instances',
        params: { ...params },
        schema: s.object({ instances: instancesSchema }),
      }),
      providesTags,
    }),

    getCreditsFiltered: build.query<FilteredCredits, CreditsFilter>({
      query: ({ category, brand, location, attributes = [] }) => ({
        ...loyaltyService,
        method: 'post',
        url: '/loyalty/credits/instances/filter',
        body: {
          category,
          attributes: [
            { type: BRAND_ATTRIBUTE, value: brand },
            { type: LOCATION_ATTRIBUTE, value: location },
            ...attributes,
          ],
        },
        schema: s.object<FilteredCredits>({
          validInstances: instancesSchema,
          potentiallyValidInstances: instancesSchema,
          invalidInstances: instancesSchema,
        }),
      }),
      providesTags,
    }),

    getCreditBank: build.query<CreditBank, { typeId: CreditBankTypes }>({
      query: ({ typeId }) => ({
        ...loyaltyService,
        method: 'get',
        url: path`/loyalty/credits/bank/type/${typeId}`,
        schema: s.object<CreditBank>({ balanceCents: s.number, instances: instancesSchema }),
      }),
      providesTags,
    }),
  }),
});
