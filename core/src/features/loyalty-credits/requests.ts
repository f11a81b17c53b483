import type { CreditBankTypes } from '@core/features/loyalty/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import {
  type CreditAttribute,
  type CreditBank,
  CreditCategory,
  type FilteredCredits,
  type LoyaltyCreditInstance,
  type LoyaltyCreditType,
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
      expirationDate: s.dispensable(s.dateString),
      redeemedDate: s.optional(s.string),
      redemptionDetail: s.optional(s.string),
      typeDetails: s.optional(creditTypeSchema),
    }),
  ),
  [] as LoyaltyCreditInstance[],
);

const loyaltyService = { auth: true, svc: Svc.Loyalty };
const providesTags = [ZelkApiSliceTags.LOYALTY_CREDITS];

const creditsRequest = (params: CreditsParams) => ({
  ...loyaltyService,
  method: 'get' as const,
  url: '/loyalty/credits/instances',
  params: { ...params },
  schema: s.object({ instances: instancesSchema }),
});

export const {
  useGetCreditsQuery,
  useLazyGetCreditsQuery,
  useGetCreditCategoriesQuery,
  useGetCreditsFilteredQuery,
  useLazyGetCreditsFilteredQuery,
  useGetCreditBankQuery,
} = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    // biome-ignore lint/suspicious/noConfusingVoidType: `void` is how RTK Query marks an argument as optional.
    getCredits: build.query<{ instances: LoyaltyCreditInstance[] }, CreditsParams | void>({
      query: (params) => creditsRequest({ ...params }),
      providesTags,
    }),

    /** The category of each credit by its id, which only the lists of single categories tell. */
    getCreditCategories: build.query<Record<string, CreditCategory>, void>({
      async queryFn(_, api, options) {
        const categories: Record<string, CreditCategory> = {};
        const answers = await Promise.all(
          Object.values(CreditCategory)
            .filter((category) => typeof category === 'number')
            .map(async (category) => ({
              category,
              ...(await baseQuery(creditsRequest({ category, includeNotValid: true }), api, options as object)),
            })),
        );
        for (const { category, data, error } of answers) {
          if (error) return { error };
          for (const { id } of (data as { instances: LoyaltyCreditInstance[] }).instances) categories[id] = category;
        }
        return { data: categories };
      },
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
