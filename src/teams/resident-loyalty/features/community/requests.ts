import type {
  CommunityGroupRequest,
  CommunityPostAccess,
  CommunityUserDetails,
  JoinGroupResult,
} from '@core/features/community/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { sendChange } from '@core/services-query/send-change';
import { zelkApiSlice } from '@core/services-query/zelk-api';

type AtProperty<More = object> = { propertyUuid: string } & More;

interface GroupRequests {
  requests: CommunityGroupRequest[];
}

const groupRequestsOf = (propertyUuid: string) =>
  ({
    method: 'get',
    auth: true,
    url: path`/property/${propertyUuid}/community/group-requests`,
    schema: s.object<GroupRequests>({
      requests: s.list(s.object<CommunityGroupRequest>({ id: s.string, name: s.string })),
    }),
  }) as const;

export const {
  useGetCommunityPostAccessMutation,
  useUpdateCommunityProfileMutation,
  useGetCommunityGroupRequestsQuery,
  useJoinCommunityGroupMutation,
  useRequestCommunityGroupMutation,
  useDeleteCommunityGroupRequestMutation,
} = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['CommunityGroupRequests'] }).injectEndpoints({
  endpoints: (build) => ({
    getCommunityPostAccess: build.mutation<Partial<CommunityPostAccess>, string>({
      query: (propertyUuid) => ({ method: 'post', auth: true, url: path`/property/${propertyUuid}/community/access` }),
    }),
    updateCommunityProfile: build.mutation<unknown, AtProperty<{ data: { userDetails: CommunityUserDetails } }>>({
      query: ({ propertyUuid, data }) => ({
        method: 'put',
        auth: true,
        url: path`/property/${propertyUuid}/community/profile`,
        body: data,
      }),
    }),
    getCommunityGroupRequests: build.query<CommunityGroupRequest[], string>({
      query: groupRequestsOf,
      transformResponse: ({ requests }: GroupRequests) => requests,
      providesTags: ['CommunityGroupRequests'],
    }),
    joinCommunityGroup: build.mutation<JoinGroupResult, AtProperty<{ feedId: string }>>({
      query: ({ propertyUuid, feedId }) => ({
        ...retryOnce,
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/community/groups/${feedId}/join`,
      }),
      invalidatesTags: ['CommunityGroupRequests'],
    }),
    requestCommunityGroup: build.mutation<CommunityGroupRequest, AtProperty<{ name: string; description: string }>>({
      query: ({ propertyUuid, ...body }) => ({
        ...retryOnce,
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/community/group-requests`,
        body,
      }),
      invalidatesTags: ['CommunityGroupRequests'],
    }),
    deleteCommunityGroupRequest: build.mutation<unknown, AtProperty<{ requestId: string }>>({
      queryFn: ({ propertyUuid, requestId }, _api, _options, send) =>
        sendChange<unknown>(
          send,
          {
            method: 'delete',
            auth: true,
            url: path`/property/${propertyUuid}/community/group-requests/${requestId}`,
          },
          async () => {
            const leftOut = s.countLeftOut();
            const held = (await send(groupRequestsOf(propertyUuid))).data as GroupRequests | undefined;
            // A record that can't be read may be the one.
            if (s.countLeftOut() > leftOut) return false;
            return held?.requests.every(({ id }) => id !== requestId) && { data: null };
          },
        ),
      invalidatesTags: ['CommunityGroupRequests'],
    }),
  }),
});
