/*
 * Declares the requests and content queries behind the referral features. The endpoints are
 * injected into the shared API slice, which generates the exported hooks, and each one names the
 * service it goes to and whether it needs a signed-in member. The two GraphQL queries fetch text
 * that editors manage.
 */
import { graphql } from '@core/services/content/graphql';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

interface Referral {
  id: string;
  name: string;
  joinedAt?: string;
  /** 0 until the friend's first payment. */
  pointsEarned: number;
}

interface CardReferralOffer {
  id: string;
  title: string;
  description: string;
}

/**
 * Leaves out the method, because this service is both read and written to below.
 */
const loyalty = { auth: true, svc: Svc.Loyalty };
/**
 * The const assertion keeps the method as the literal 'get' instead of widening it to string.
 */
const benefits = { method: 'get', auth: true, svc: Svc.Benefits } as const;

/**
 * The lazy hooks send nothing until their trigger is called; the others send on mount unless
 * skipped.
 */
export const {
  useGetReferralsQuery,
  useLazyGetReferralsQuery,
  useGetEligibleOffersQuery,
  useGetOrCreateReferralCodeQuery,
  useLookupReferralCodeQuery,
  useLazyLookupReferralCodeQuery,
  useGetCardReferralSummaryQuery,
} = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getReferrals: build.query<Referral[], void>({
      // A friend without pointsEarned is read as 0, so the screen needs a single check for a
      // pending referral.
      query: () => ({
        ...loyalty,
        method: 'get',
        url: '/loyalty/user/reward/referrals',
        schema: s.list(
          s.object({
            name: s.string,
            joinedAt: s.dispensable(s.dateString),
            // A referral that is still pending may have none.
            pointsEarned: s.withDefault(s.number, 0),
          }),
        ),
      }),
    }),
    getEligibleOffers: build.query<{ offers?: CardReferralOffer[] }, void>({
      query: () => ({ ...benefits, url: '/benefits/card-referrals/eligible' }),
    }),
    getOrCreateReferralCode: build.query<{ code: string }, void>({
      // A PUT declared as a query, so its hook sends it on mount and caches the answer. Callers
      // must use skip to hold it back for members who already have a code.
      query: () => ({ ...loyalty, method: 'put', url: '/loyalty/referral-code', body: {} }),
    }),
    lookupReferralCode: build.query<{ firstName: string }, string>({
      // The only endpoint here that works without signing in.
      query: (code) => ({
        method: 'get',
        url: path`/public/loyalty/referral-code/lookup/${code}`,
        auth: false,
        svc: Svc.Loyalty,
      }),
    }),
    getCardReferralSummary: build.query<{ count: number }, { status?: string } | undefined>({
      // The default argument allows a call without a filter. A missing or empty status sends no
      // query parameters.
      query: ({ status } = {}) => ({
        ...benefits,
        url: '/benefits/card-referrals/summary',
        params: status ? { status } : undefined,
      }),
    }),
  }),
});

/**
 * The content can be null, so whoever shows it needs wording to fall back on.
 */
export const REFERRAL_CONTENT_QUERY = graphql<{
  referralContentV2?: { title: string; description: string; ctaText: string } | null;
}>(`
  query ReferralContent { referralContentV2 { title description ctaText } }
`);

export const FULL_WIDTH_BANNER_QUERY = graphql<{ fullWidthBanner?: { body?: string; showBanner?: boolean } | null }>(`
  query Banner($variant: String) { fullWidthBanner(filter: { variant: { eq: $variant } }) { body showBanner } }
`);
