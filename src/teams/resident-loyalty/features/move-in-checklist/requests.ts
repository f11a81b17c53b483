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
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { transformAmenitiesResponse, transformCommunityDocumentsResponse, transformOfferGroup } from './rules';

const item = ({ leaseId, checklistId, itemId }: ItemKey) =>
  path`/leases/${leaseId}/checklists/${checklistId}/items/${itemId}`;

export const {
  useGetChecklistQuery,
  useGetCommunityDocumentsQuery,
  useGetChecklistAmenitiesQuery,
  useUpdateChecklistItemMutation,
  useGetChecklistUploadUrlsMutation,
  useGetChecklistFileUrlsMutation,
  useDeleteChecklistAttachmentsMutation,
} = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Checklist', 'Amenities'] }).injectEndpoints({
  endpoints: (build) => ({
    // Canceling a reservation reopens its task.
    getChecklist: build.query<MoveInChecklist, string>({
      query: (leaseId) => ({ method: 'get', auth: true, url: path`/leases/${leaseId}/checklist` }),
      // Whoever isn't moving in may have no checklist.
      transformResponse: (group: ChecklistGroup | undefined, _, leaseId) => transformOfferGroup(group ?? {}, leaseId),
      providesTags: ['Checklist', 'Amenities'],
    }),
    getCommunityDocuments: build.query<CommunityDocumentRef[], string>({
      query: (leaseId) => ({ method: 'get', auth: true, url: path`/leases/${leaseId}/community-documents` }),
      transformResponse: transformCommunityDocumentsResponse,
    }),
    getChecklistAmenities: build.query<ChecklistAmenity[], string>({
      query: (leaseId) => ({ method: 'get', auth: true, url: path`/leases/${leaseId}/move-in-amenities` }),
      transformResponse: transformAmenitiesResponse,
    }),
    updateChecklistItem: build.mutation<unknown, ItemKey & { formResponse?: FormResponse; bookingId?: string }>({
      query: ({ formResponse, bookingId, ...key }) => ({
        method: 'put',
        auth: true,
        url: item(key),
        body: { formResponse, bookingId },
      }),
      invalidatesTags: ['Checklist'],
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
      query: (key) => ({ method: 'get', auth: true, url: `${item(key)}/file-urls` }),
    }),
    deleteChecklistAttachments: build.mutation<unknown, ItemKey & { gcsUris: string[] }>({
      query: ({ gcsUris, ...key }) => ({
        ...retryOnce,
        method: 'post',
        auth: true,
        url: `${item(key)}/delete-attachments`,
        body: { gcsUris },
      }),
      invalidatesTags: ['Checklist'],
    }),
  }),
});
