/*
 * Reads a lease's move-in checklist and sends the changes to its tasks. A change is followed by a
 * fresh read of the checklist within the same mutation, and the result is written into the cached
 * query, so screens see the new state by the time the mutation ends. If that read fails, the
 * cached checklist is invalidated instead. Responses pass through the transforms in rules.ts
 * before they are stored.
 */
import type {
  ChecklistAmenity,
  ChecklistGroup,
  CommunityDocumentRef,
  FormResponse,
  ItemKey,
  MoveInChecklist,
  UploadUrlResponse,
} from '@core/features/move-in-checklist/types';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import { editOnSuccess } from '@core/services-query/edit-on-success';
import type { Send } from '@core/services-query/send-change';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { transformAmenitiesResponse, transformCommunityDocumentsResponse, transformOfferGroup } from './rules';

const item = ({ leaseId, checklistId, itemId }: ItemKey) =>
  path`/leases/${leaseId}/checklists/${checklistId}/items/${itemId}`;

/**
 * Shared by the query and by changeTask, so that both read the same checklist.
 */
const checklistOf = (leaseId: string) =>
  ({ method: 'get', auth: true, url: path`/leases/${leaseId}/checklist` }) as const;

/**
 * Injected before the other endpoints because showChecklist edits the cached getChecklist entry
 * through this object.
 */
const checklistApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Checklist', 'Amenities'] }).injectEndpoints({
  endpoints: (build) => ({
    // Canceling a reservation reopens its task.
    getChecklist: build.query<MoveInChecklist, string>({
      query: checklistOf,
      // Whoever isn't moving in may have no checklist.
      transformResponse: (group: ChecklistGroup | undefined, _, leaseId) => transformOfferGroup(group ?? {}, leaseId),
      providesTags: ['Checklist', 'Amenities'],
    }),
  }),
});

/** Ends with the new checklist, or the task would still be open when its sheet has closed. Null where it can't be read. */
async function changeTask(send: Send, { leaseId }: ItemKey, change: ApiRequestArgs) {
  // A failed change ends here, without reading the checklist again. A failed read afterwards is no
  // error, since the change itself went through: it gives null, and showChecklist takes over from
  // there.
  const { error } = await send(change);
  if (error) return { error };
  const { data } = await send(checklistOf(leaseId));
  return { data: data ? transformOfferGroup(data as ChecklistGroup, leaseId) : null };
}

/**
 * With a checklist in hand no tag is invalidated, which spares a second read of what was just
 * fetched. With null, or after a failed change, the Checklist tag makes getChecklist load again,
 * and the edit leaves the held entry as it was.
 */
const showChecklist = {
  invalidatesTags: (checklist?: MoveInChecklist | null) => (checklist ? [] : (['Checklist'] as const)),
  ...editOnSuccess(({ leaseId }: ItemKey, checklist: MoveInChecklist | null) =>
    checklistApi.util.updateQueryData('getChecklist', leaseId, (held) => checklist ?? held),
  ),
};

export const { useGetChecklistQuery } = checklistApi;

export const {
  useGetCommunityDocumentsQuery,
  useGetChecklistAmenitiesQuery,
  useUpdateChecklistItemMutation,
  useGetChecklistUploadUrlsMutation,
  useGetChecklistFileUrlsMutation,
  useDeleteChecklistAttachmentsMutation,
} = checklistApi.injectEndpoints({
  endpoints: (build) => ({
    getCommunityDocuments: build.query<CommunityDocumentRef[], string>({
      query: (leaseId) => ({ method: 'get', auth: true, url: path`/leases/${leaseId}/community-documents` }),
      transformResponse: transformCommunityDocumentsResponse,
    }),
    getChecklistAmenities: build.query<ChecklistAmenity[], string>({
      query: (leaseId) => ({ method: 'get', auth: true, url: path`/leases/${leaseId}/move-in-amenities` }),
      transformResponse: transformAmenitiesResponse,
    }),
    updateChecklistItem: build.mutation<
      MoveInChecklist | null,
      ItemKey & { formResponse?: FormResponse; bookingId?: string }
    >({
      // What remains after taking out the answer and the booking is the key of the task. It gives
      // both the address of the item and the lease whose checklist is read afterwards.
      queryFn: ({ formResponse, bookingId, ...key }, _api, _options, send) =>
        changeTask(send, key, { method: 'put', auth: true, url: item(key), body: { formResponse, bookingId } }),
      ...showChecklist,
    }),
    getChecklistUploadUrls: build.mutation<UploadUrlResponse, ItemKey & { fieldId: string; fileNames: string[] }>({
      query: ({ fieldId, fileNames, ...key }) => ({
        ...retryOnce,
        method: 'post',
        auth: true,
        url: `${item(key)}/upload-urls`,
        body: { fieldId, fileNames },
      }),
    }),
    getChecklistFileUrls: build.mutation<Record<string, string>, ItemKey>({
      // A read, but declared as a mutation so that it runs on demand and asks for new addresses on
      // each call, rather than serving cached ones.
      query: (key) => ({ method: 'get', auth: true, url: `${item(key)}/file-urls` }),
    }),
    deleteChecklistAttachments: build.mutation<MoveInChecklist | null, ItemKey & { gcsUris: string[] }>({
      // Ends like updateChecklistItem, because deleting a file can change the state of the task as
      // well as its list of files.
      queryFn: ({ gcsUris, ...key }, _api, _options, send) =>
        changeTask(send, key, {
          ...retryOnce,
          method: 'post',
          auth: true,
          url: `${item(key)}/delete-attachments`,
          body: { gcsUris },
        }),
      ...showChecklist,
    }),
  }),
});
