/*
 * Describes the calls that read and change a member's Lyft link and Lyft benefit, all sent with
 * auth to the loyalty service. Linking runs as a service action, whose pending, fulfilled and
 * rejected states the rideshare slice reduces. Benefits go through the shared API slice, where a
 * claim drops and edits the cached benefit. The link status can be read both ways, and both build
 * their request with `statusRequest`, so path and schema can't drift apart.
 */
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface LyftLinkStatus {
  isLinked: boolean;
}

/** A benefit that Lyft gives to linked members, such as a ride credit. */
export interface LyftBenefit {
  benefitType: string;
  title: string;
  description?: string;
  status: 'AVAILABLE' | 'CLAIMED' | 'UNAVAILABLE';
}

export interface LyftBenefitClaim {
  benefitType: string;
  seonFingerprint?: string;
  headers?: Partial<Record<typeof IDEMPOTENCY_KEY, string>>;
}

const request = (method: 'get' | 'post', url: string) => ({ method, url, auth: true, svc: Svc.Loyalty });

/**
 * Shared by the service action and the cached query. `isLinked` defaults to false, so an answer
 * that leaves it out counts as not linked.
 */
const statusRequest = () => ({
  ...request('get', '/lyft/linking-status'),
  schema: s.object<LyftLinkStatus>({ isLinked: s.withDefault(s.boolean, false) }),
  operationId: 'getLyftLinkingStatus',
});

const benefitSchema = s.object<LyftBenefit>({
  benefitType: s.string,
  title: s.string,
  description: s.optional(s.string),
  status: s.openEnum('AVAILABLE', 'CLAIMED', 'UNAVAILABLE'),
});

/** Asks the service on every call. */
export const getLyftLinkingStatus = createServiceAction<LyftLinkStatus>(
  'rideshare/getLyftLinkingStatus',
  statusRequest,
);

/** The member finishes linking in the Lyft app, so success doesn't mean that the account is linked. */
export const linkLyftAccount = createServiceAction('rideshare/linkPartnerAccount', () => ({
  ...request('post', '/lyft/link-account'),
  ...retryOnce,
  operationId: 'linkLyftAccount',
}));

export const lyftLinkApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['LyftBenefit'] }).injectEndpoints({
  endpoints: (build) => ({
    getLyftStatus: build.query<LyftLinkStatus, void>({ query: statusRequest }),

    getLyftBenefit: build.query<LyftBenefit, string>({
      query: (benefitType) => ({ ...request('get', path`/lyft/benefit/${benefitType}`), schema: benefitSchema }),
      providesTags: ['LyftBenefit'],
    }),

    /** Call it through `useSubmission`. */
    claimLyftBenefit: build.mutation<unknown, LyftBenefitClaim>({
      // `headers` travels beside the body, not in it, so the idempotency key reaches the service
      // as a header.
      query: ({ benefitType, seonFingerprint, headers }) => ({
        ...request('post', '/lyft/benefit'),
        body: { benefitType, zelkDeviceInformation: { seonFingerprint } },
        extraHeaders: headers,
      }),
      invalidatesTags: ['LyftBenefit'],
      ...editOnSuccess(showClaimed),
    }),
  }),
});

/**
 * A function declaration, because the endpoints above name it before this point; it reads
 * `lyftLinkApi` only when called, once that constant is set. `benefitType` is the query's cache
 * key, so only that benefit's entry changes, and nothing happens if it was never loaded.
 */
function showClaimed({ benefitType }: LyftBenefitClaim): CacheEdit {
  return lyftLinkApi.util.updateQueryData('getLyftBenefit', benefitType, (benefit) => {
    benefit.status = 'CLAIMED';
  });
}

export const { useGetLyftStatusQuery, useGetLyftBenefitQuery } = lyftLinkApi;
