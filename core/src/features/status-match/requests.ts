/*
 * Reads and requests a member's status matches through endpoints injected into the shared API
 * slice. Both queries provide one tag and both mutations invalidate it, so that after either
 * mutation the queries in use are fetched again. The answers are lists across partners; the two
 * hooks at the end each pick one partner's part by `lpId` and rename the query's state for their
 * callers.
 */
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { StatusMatchDetails, StatusMatchOption } from './types';

const TAG = ZelkApiSliceTags.LOYALTY_STATUS_MATCH;
const get = { method: 'get', auth: true, svc: Svc.Loyalty } as const;

const optionSchema = s.object<StatusMatchOption>({ lpId: s.string, partnerTier: s.string, configID: s.number });
const detailsSchema = s.object<StatusMatchDetails>({
  lpId: s.string,
  status: s.string,
  expiresAt: s.optional(s.dateString),
});

const detailsRequest = {
  ...get,
  url: '/point-transfer/status-match/details',
  schema: s.object({ statusMatchDetails: s.withDefault(s.list(detailsSchema), []) }),
};

type Details = { statusMatchDetails: StatusMatchDetails[] };

export const statusMatchApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: [TAG] }).injectEndpoints({
  endpoints: (build) => ({
    getStatusMatchEligibility: build.query<{ statusMatchOptions: StatusMatchOption[] }, void>({
      query: () => ({
        ...get,
        url: '/point-transfer/status-match/eligibility',
        schema: s.object({ statusMatchOptions: s.withDefault(s.list(optionSchema), []) }),
      }),
      providesTags: [TAG],
    }),

    getStatusMatchDetails: build.query<Details, void>({ query: () => detailsRequest, providesTags: [TAG] }),

    invalidateStatusMatchDetails: build.mutation<Details, void>({
      query: () => ({ ...detailsRequest, enabled: false }),
      invalidatesTags: [TAG],
    }),

    /** For a match that needs no transfer. Asking twice gives the same request. */
    requestStatusMatch: build.mutation<Partial<StatusMatchDetails>, Pick<StatusMatchOption, 'lpId' | 'configID'>>({
      // `method` has to follow the spread, or the 'get' in it would win.
      query: (body) => ({
        ...get,
        method: 'post',
        url: '/point-transfer/status-match/requests',
        body,
        schema: s.receipt<StatusMatchDetails>({ status: s.string }),
      }),
      invalidatesTags: [TAG],
    }),
  }),
});

export const {
  useGetStatusMatchEligibilityQuery,
  useGetStatusMatchDetailsQuery,
  useLazyGetStatusMatchDetailsQuery,
  useInvalidateStatusMatchDetailsMutation,
  useRequestStatusMatchMutation,
} = statusMatchApi;

interface ForPartner {
  lpId?: string;
  skip?: boolean;
}

/**
 * The filtered list is undefined until the options are loaded and empty when the partner has none.
 * `allStatusMatchOptions` is the whole answer with its list inside, not the list itself.
 */
export function useEligibleStatusMatches({ lpId, skip = false }: ForPartner) {
  const query = useGetStatusMatchEligibilityQuery(undefined, { skip: skip || !lpId });
  return {
    eligibleStatusMatches: query.currentData?.statusMatchOptions.filter((option) => option.lpId === lpId),
    allStatusMatchOptions: query.currentData,
    eligibilityFetching: query.isFetching,
    eligibilityError: query.isError,
    eligibilityFailure: query.error,
  };
}

/**
 * Unlike the eligibility, this is also asked without an `lpId`. `hasLoadedDetails` tells a partner
 * without a match from an answer that has not come, since `currentStatusMatchDetails` is undefined
 * in both cases.
 */
export function useStatusMatchDetails({ lpId, skip = false }: ForPartner) {
  // The status can change outside the app, for instance after a step on the partner's site, so a
  // cached answer is not enough. The refetch on focus needs RTK Query's `setupListeners` to be in
  // place.
  const query = useGetStatusMatchDetailsQuery(undefined, {
    skip,
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
  });
  return {
    currentStatusMatchDetails: query.currentData?.statusMatchDetails.find((details) => details.lpId === lpId),
    hasLoadedDetails: query.currentData !== undefined,
    fetchingDetails: query.isFetching,
    hasDetailsError: query.isError,
    detailsFailure: query.error,
    refetch: query.refetch,
  };
}
