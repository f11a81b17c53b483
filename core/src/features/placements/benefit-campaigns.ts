import { registerQueryService } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { Svc } from '@core/services-query/svc';
import { createSelector } from '@reduxjs/toolkit';
import type { MarketplaceBenefit } from './benefits';
import type { ZelkCategory } from './types';

export interface BenefitsParams {
  category?: ZelkCategory;
}

export interface BenefitCategory {
  category: ZelkCategory;
  label: string;
}

interface Campaigns {
  campaigns: MarketplaceBenefit[];
}

interface Categories {
  categories: BenefitCategory[];
}

const request = { method: 'get', auth: true, svc: Svc.Benefits } as const;

export const benefitsApi = createApi({
  reducerPath: 'benefitsApi',
  baseQuery,
  endpoints: (build) => ({
    getBenefitsCampaigns: build.query<Campaigns, BenefitsParams | undefined>({
      query: (params) => ({
        ...request,
        url: '/benefits/campaigns',
        params: { ...params },
        schema: s.object({ campaigns: s.list(s.object({ title: s.string })) }),
      }),
    }),
    getBenefitsCategories: build.query<Categories, void>({
      query: () => ({
        ...request,
        url: '/benefits/categories',
        schema: s.object({ categories: s.list(s.object({ category: s.string, label: s.string })) }),
      }),
    }),
  }),
});

registerQueryService(benefitsApi);

const { getBenefitsCampaigns, getBenefitsCategories } = benefitsApi.endpoints;

const NO_CAMPAIGNS: Campaigns = { campaigns: [] };
const NO_CATEGORIES: Categories = { categories: [] };

/** This service's state is added when the file loads, so `RootState` doesn't list it. */
const fromStore = <Entry>(select: (state: never) => Entry) => select as (state: RootState) => Entry;

/** Reads the cache entry of exactly these parameters. Make one for each set of them, and keep it. */
export const makeSelectBenefitsByParams = (params?: BenefitsParams) =>
  createSelector(fromStore(getBenefitsCampaigns.select(params)), ({ data }): Campaigns => data ?? NO_CAMPAIGNS);

const selectCampaignsEntry = fromStore(getBenefitsCampaigns.select(undefined));
export const benefitsSelector = makeSelectBenefitsByParams();
export const benefitsLoadingSelector = createSelector(selectCampaignsEntry, ({ isLoading }) => isLoading);
export const benefitsErrorSelector = createSelector(selectCampaignsEntry, ({ isError }) => isError);

const selectCategoriesEntry = fromStore(getBenefitsCategories.select());
export const benefitsCategoriesSelector = createSelector(
  selectCategoriesEntry,
  ({ data }): Categories => data ?? NO_CATEGORIES,
);
export const benefitsCategoriesLoadingSelector = createSelector(selectCategoriesEntry, ({ isLoading }) => isLoading);
export const benefitsCategoriesErrorSelector = createSelector(selectCategoriesEntry, ({ isError }) => isError);
