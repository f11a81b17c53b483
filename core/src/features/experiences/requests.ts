import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { Experience } from './types';

/** Sent as query parameters, unchanged. */
export type ListExperiencesArgs = Record<string, string | number | boolean | undefined>;

const list = { method: 'get', svc: Svc.Benefits, schema: s.array(s.object<Experience>({ id: s.string })) } as const;

// TODO(experiences): add the detail, subscription and booking endpoints, and answer these paths and
// `EXPERIENCE_TAB_QUERY` in the local service.
export const experiencesApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    listExperiences: build.query<Experience[], ListExperiencesArgs>({
      query: (params) => ({ ...list, url: '/experiences', auth: true, params }),
    }),

    listPublicExperiences: build.query<Experience[], ListExperiencesArgs>({
      query: (params) => ({ ...list, url: '/public/experiences', auth: false, params }),
    }),
  }),
});

export const { useListExperiencesQuery, useListPublicExperiencesQuery } = experiencesApi;

/** The member's list when signed in, else the public one. */
export function useAuthAwareListExperiencesQuery(
  args: ListExperiencesArgs,
  { isAuthenticated, skip = false }: { isAuthenticated: boolean; skip?: boolean },
) {
  const memberList = useListExperiencesQuery(args, { skip: skip || !isAuthenticated });
  const publicList = useListPublicExperiencesQuery(args, { skip: skip || isAuthenticated });
  return isAuthenticated ? memberList : publicList;
}
