import type { ChecklistGroup, FormResponse, ItemKey } from '@core/features/move-in-checklist/types';
import { path } from '@core/services/network/path';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { transformOfferGroup } from './rules';

const item = ({ leaseId, checklistId, itemId }: ItemKey) =>
  path`/leases/${leaseId}/checklists/${checklistId}/items/${itemId}`;

export const {
  useGetChecklistQuery,
  useUpdateChecklistItemMutation,
  useGetChecklistUploadUrlMutation,
  useGetChecklistFileUrlsMutation,
  useDeleteChecklistAttachmentsMutation,
} = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Checklist', 'Amenities'] }).injectEndpoints({
  endpoints: (build) => ({
    // Canceling a reservation reopens its task.
    getChecklist: build.query<ReturnType<typeof transformOfferGroup>, string>({
      query: (leaseId) => ({ method: 'get', auth: true, url: path`/leases/${leaseId}/checklist` }),
      transformResponse: (group: ChecklistGroup, _, leaseId) => transformOfferGroup(group, leaseId),
      providesTags: ['Checklist', 'Amenities'],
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
    getChecklistUploadUrl: build.mutation<{ signedUrl: string }, ItemKey & { fileName: string }>({
      query: ({ fileName, ...key }) => ({
        method: 'post',
        auth: true,
        url: `${item(key)}/upload-url`,
        body: { fileName },
      }),
    }),
    getChecklistFileUrls: build.mutation<Record<string, string>, ItemKey>({
      query: (key) => ({ method: 'get', auth: true, url: `${item(key)}/file-urls` }),
    }),
    deleteChecklistAttachments: build.mutation<unknown, ItemKey & { gcsUris: string[] }>({
      query: ({ gcsUris, ...key }) => ({
        method: 'post',
        auth: true,
        url: `${item(key)}/delete-attachments`,
        body: { gcsUris },
      }),
      invalidatesTags: ['Checklist'],
    }),
  }),
});
