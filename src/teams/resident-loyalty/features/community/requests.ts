import type {
  CommunityGroupRequest,
  CommunityPostAccess,
  CommunityUserDetails,
  JoinGroupResult,
} from '@core/features/community/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { editOnSuccess, removeRecord } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';
import { zelkApiSlice } from '@core/services-query/zelk-api';

type AtProperty<More = object> = { propertyUuid: string } & More;

interface GroupRequests {
  requests: CommunityGroupRequest[];
}

const requestSchema = s.object<CommunityGroupRequest>({ id: s.string, name: s.string });

const groupRequestsOf = (propertyUuid: string) =>
  ({
    method: 'get',
    auth: true,
    url: path`/property/${propertyUuid}/community/group-requests`,
    schema: s.object<GroupRequests>({
      requests: s.list(requestSchema),
    }),
  }) as const;

const listApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['CommunityGroupRequests'] }).injectEndpoints({
  endpoints: (build) => ({
    getCommunityGroupRequests: build.query<CommunityGroupRequest[], string>({
      query: groupRequestsOf,
      transformResponse: ({ requests }: GroupRequests) => requests,
      providesTags: ['CommunityGroupRequests'],
    }),
  }),
});

const editRequests = (propertyUuid: string, edit: (requests: CommunityGroupRequest[]) => CommunityGroupRequest[]) =>
  listApi.util.updateQueryData('getCommunityGroupRequests', propertyUuid, edit);

/** The latest request comes last. */
const addRequest = (propertyUuid: string, request?: CommunityGroupRequest) =>
  editRequests(propertyUuid, (held) => (request ? [...removeRecord(request.id)(held), request] : held));

export const { useGetCommunityGroupRequestsQuery } = listApi;

export const {
  useGetCommunityPostAccessMutation,
  useUpdateCommunityProfileMutation,
  useJoinCommunityGroupMutation,
  useRequestCommunityGroupMutation,
  useDeleteCommunityGroupRequestMutation,
} = listApi.injectEndpoints({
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
    joinCommunityGroup: build.mutation<JoinGroupResult, AtProperty<{ feedId: string }>>({
      query: ({ propertyUuid, feedId }) => ({
        ...retryOnce,
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/community/groups/${feedId}/join`,
      }),
      invalidatesTags: ['CommunityGroupRequests'],
      ...editOnSuccess(({ propertyUuid }: AtProperty, result?: JoinGroupResult) =>
        addRequest(propertyUuid, result?.status === 'pending' ? result.request : undefined),
      ),
    }),
    requestCommunityGroup: build.mutation<
      CommunityGroupRequest | undefined,
      AtProperty<{ name: string; description: string }>
    >({
      query: ({ propertyUuid, ...body }) => ({
        ...retryOnce,
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/community/group-requests`,
        body,
        schema: s.orElse(requestSchema, undefined),
      }),
      invalidatesTags: ['CommunityGroupRequests'],
      ...editOnSuccess(({ propertyUuid }: AtProperty, request?: CommunityGroupRequest) =>
        addRequest(propertyUuid, request),
      ),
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
      ...editOnSuccess(({ propertyUuid, requestId }: AtProperty<{ requestId: string }>) =>
        editRequests(propertyUuid, removeRecord(requestId)),
      ),
    }),
  }),
});
