import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { brandApiSlice } from '@core/services-query/brand-api';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import type { ApplicationStatus, CampaignsList, CircleOffer } from './types';

const request = (method: 'get' | 'post', url: string, body?: object) => ({
  method,
  url,
  auth: true,
  svc: Svc.Marketeer,
  ...(body && { body: { ...body } }),
});

interface Membership {
  isAmbrel: boolean;
  applicationStatus?: ApplicationStatus | null;
}

const membershipRequest = {
  ...request('get', '/ambrel/membership'),
  schema: s.object<Membership>({ isAmbrel: s.boolean }),
};

const offersSchema = s.optional(
  s.list(
    s.object<CircleOffer>({
      offerId: s.optional(s.string),
      offerValue: s.optional(s.object({ type: s.string, amountCents: s.optional(s.number) })),
      status: s.optional(s.string),
    }),
  ),
);

const TAGS = ['AmbrelCampaignsList', 'AmbrelUserTags', 'AmbrelMembership'] as const;

const showIssued = ({ offerId }: { offerId: string }): CacheEdit =>
  ambrelApi.util.updateQueryData('getAmbrelCampaigns', undefined, ({ campaigns }) => {
    const offers = campaigns.flatMap(({ ranked = [], unranked = [] }) => [...ranked, ...unranked]);
    for (const offer of offers) if (offer.offerId === offerId) offer.status = 'ISSUED';
  });

/** The members' circle on the brand service. */
export const ambrelApi = brandApiSlice.enhanceEndpoints({ addTagTypes: TAGS }).injectEndpoints({
  endpoints: (build) => ({
    getUserTags: build.query<{ tags: Record<string, boolean> }, void>({
      query: () => ({ ...request('get', '/marketeer/tags'), schema: s.object({ tags: s.record(s.boolean) }) }),
      providesTags: ['AmbrelUserTags'],
    }),
    setMarketeerTag: build.mutation<unknown, { tag: string; isActive: boolean }>({
      query: (body) => ({ ...request('post', '/marketeer/tags', body), ...retryOnce }),
      invalidatesTags: ['AmbrelUserTags'],
    }),
    checkUserAudiencesQuery: build.query<{ memberships: Record<string, boolean> }, { audienceIds: string[] }>({
      query: (body) => ({
        ...request('post', '/marketeer/audiences/check', body),
        ...retryOnce,
        schema: s.object({ memberships: s.record(s.boolean) }),
      }),
    }),
    getIsAmbrel: build.query<Membership, void>({
      query: () => membershipRequest,
      providesTags: ['AmbrelMembership'],
    }),
    applyToAmbrel: build.mutation<unknown, { answers: Record<string, string> }>({
      queryFn: (body, _api, _options, send) =>
        sendChange<unknown>(send, request('post', '/ambrel/application', body), async () => {
          const membership = (await send(membershipRequest)).data as Membership | undefined;
          // It may have been approved before the response was given up.
          const isReceived = membership?.isAmbrel || membership?.applicationStatus === 'PENDING';
          return isReceived && { data: null };
        }),
      // The page behind the form confirms it at once, even if the membership can't be read again now.
      async onQueryStarted(_answers, { dispatch, queryFulfilled }) {
        const isAccepted = await queryFulfilled.then(
          () => true,
          () => false,
        );
        if (!isAccepted) return;
        dispatch(
          ambrelApi.util.updateQueryData('getIsAmbrel', undefined, (membership) => {
            membership.applicationStatus = 'PENDING';
          }),
        );
      },
      invalidatesTags: ['AmbrelMembership'],
    }),
    getAmbrelCampaigns: build.query<CampaignsList, void>({
      query: () => ({
        ...request('get', '/ambrel/campaigns'),
        schema: s.object({
          campaigns: s.list(s.object({ campaignId: s.string, ranked: offersSchema, unranked: offersSchema })),
        }),
      }),
      providesTags: ['AmbrelCampaignsList'],
      keepUnusedDataFor: 0,
    }),
    issueCircleOffer: build.mutation<unknown, { offerId: string; headers: Record<string, string> }>({
      query: ({ offerId, headers }) => ({
        ...request('post', '/ambrel/offers/issue', { offerId }),
        extraHeaders: headers,
      }),
      invalidatesTags: ['AmbrelCampaignsList'],
      ...editOnSuccess(showIssued),
    }),
  }),
});

export const {
  useGetUserTagsQuery,
  useSetMarketeerTagMutation,
  useCheckUserAudiencesQueryQuery,
  useGetIsAmbrelQuery,
  useApplyToAmbrelMutation,
  useGetAmbrelCampaignsQuery,
  useIssueCircleOfferMutation,
} = ambrelApi;
