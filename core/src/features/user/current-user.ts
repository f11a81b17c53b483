import type { MemberProfile } from '@core/features/auth/types';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

const currentUserApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    currentUserProfile: build.query<{ profile: MemberProfile }, void>({
      query: () => ({
        method: 'get',
        url: '/user/profile',
        auth: true,
        svc: Svc.User,
        schema: s.object({ profile: s.object({}) }),
      }),
      providesTags: [ZelkApiSliceTags.USER_PROFILE],
    }),
  }),
});

export const { currentUserProfile } = currentUserApi.endpoints;
export const { useCurrentUserProfileQuery } = currentUserApi;
