import type {
  CommunityGroupRequest,
  CommunityPostAccess,
  CommunityUserDetails,
  JoinGroupResult,
} from '@core/features/community/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { zelkApiSlice } from '@core/services-query/zelk-api';

type AtProperty<More = object> = { propertyUuid: string } & More;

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
      query: (propertyUuid) => ({
        method: 'get',
        auth: true,
        url: path`/property/${propertyUuid}/community/group-requests`,
        schema: s.object({ requests: s.list(s.object<CommunityGroupRequest>({ id: s.string, name: s.string })) }),
      }),
      transformResponse: ({ requests }: { requests: CommunityGroupRequest[] }) => requests,
      providesTags: ['CommunityGroupRequests'],
    }),
    joinCommunityGroup: build.mutation<JoinGroupResult, AtProperty<{ feedId: string }>>({
      query: ({ propertyUuid, feedId }) => ({
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/community/groups/${feedId}/join`,
      }),
      invalidatesTags: ['CommunityGroupRequests'],
    }),
    requestCommunityGroup: build.mutation<CommunityGroupRequest, AtProperty<{ name: string; description: string }>>({
      query: ({ propertyUuid, ...body }) => ({
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/community/group-requests`,
        body,
      }),
      invalidatesTags: ['CommunityGroupRequests'],
    }),
    deleteCommunityGroupRequest: build.mutation<unknown, AtProperty<{ requestId: string }>>({
      query: ({ propertyUuid, requestId }) => ({
        method: 'delete',
        auth: true,
        url: path`/property/${propertyUuid}/community/group-requests/${requestId}`,
      }),
      invalidatesTags: ['CommunityGroupRequests'],
    }),
  }),
});
