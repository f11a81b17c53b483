import { RequestPriority } from '@core/services/network/request-priority';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

interface Audiences {
  audienceIds: string[];
}

const audiencesApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getAudiences: build.query<Audiences, void>({
      query: () => ({
        method: 'get',
        url: '/audiences',
        auth: true,
        svc: Svc.Audience,
        operationId: 'getAudiences',
        priority: RequestPriority.CRITICAL,
        schema: s.object<Audiences>({ audienceIds: s.withDefault(s.array(s.string), []) }),
      }),
      keepUnusedDataFor: 300,
    }),
  }),
});

export const { useGetAudiencesQuery, useLazyGetAudiencesQuery } = audiencesApi;

const NONE: string[] = [];

/** The groups of members that this one belongs to; content and offers are chosen by them. */
export function useAudienceIds({ skip = false }: { skip?: boolean } = {}) {
  // After a logout nothing is left of the last member's.
  const { currentData, isLoading, isError, refetch } = useGetAudiencesQuery(undefined, { skip });
  const audienceIds = currentData?.audienceIds ?? NONE;
  return { audienceIds, audienceIdsString: audienceIds.join(','), isLoading, isError, refetch };
}
