/*
 * Adds four read endpoints to the shared Zelk API slice and exports their query hooks. Lookups by
 * id share one request builder and go out without authentication; the eligibility check builds its
 * own authenticated request with a response schema.
 */
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { AutopayEligibility, CampaignEvent, PublicCampaign } from './types';

/**
 * `as const` keeps the method as the literal 'get'; without it the type would widen to string.
 */
const publicRead = (url: string) => ({ method: 'get' as const, url, auth: false, svc: Svc.CorvantaPortal });

const campaignApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['PublicCampaign'] }).injectEndpoints({
  endpoints: (build) => ({
    getPublicCampaign: build.query<PublicCampaign, { campaignId: string }>({
      query: ({ campaignId }) => publicRead(path`/public/campaign/${campaignId}`),
      providesTags: ['PublicCampaign'],
    }),
    getOfferEvent: build.query<CampaignEvent, { offerEventId: string }>({
      query: ({ offerEventId }) => publicRead(path`/public/offer-event/${offerEventId}`),
    }),
    getAward: build.query<CampaignEvent, { awardId: string }>({
      query: ({ awardId }) => publicRead(path`/public/award-event/${awardId}`),
    }),
    getEligibilityAutopay: build.query<AutopayEligibility, void>({
      // A POST declared as a query, so the hook sends it on mount and caches the answer. With no
      // argument, all callers share one cache entry.
      query: () => ({
        method: 'post',
        url: '/resident-loyalty/campaign/autopayment-performed/eligibility',
        body: {},
        auth: true,
        svc: Svc.CorvantaPortal,
        schema: s.object<AutopayEligibility>({ isEligible: s.boolean, points: s.optional(s.number) }),
      }),
    }),
  }),
});

export const { useGetPublicCampaignQuery, useGetOfferEventQuery, useGetAwardQuery, useGetEligibilityAutopayQuery } =
  campaignApi;
