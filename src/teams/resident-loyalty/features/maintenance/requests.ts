import type { ServiceRequest } from '@core/features/resident-services/types';
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { type MaintenanceRequest, type mapFormPayloadToApiPayload, mapServiceRequestToMaintenance } from './rules';

const requestFields = { serviceRequestId: s.string, briefDescription: s.string, createdAt: s.dateString };

export const {
  useSearchServiceRequestsQuery,
  useCreateServiceRequestMutation,
  useGetAttachmentUploadUrlMutation,
  useUpdateServiceRequestStatusMutation,
  useGetServiceRequestPhotosQuery,
} = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['ServiceRequests'] }).injectEndpoints({
  endpoints: (build) => ({
    searchServiceRequests: build.query<
      { requests: MaintenanceRequest[]; totalCount: number },
      { propertyUuid: string; unitUuid: string }
    >({
      query: ({ propertyUuid, unitUuid }) => ({
        method: 'get',
        auth: true,
        url: path`/property/${propertyUuid}/service-requests`,
        params: { unitUuid, limit: 20, offset: 0 },
        schema: s.counted(
          'serviceRequests',
          s.object<{ serviceRequests: ServiceRequest[] }>({
            serviceRequests: s.list(s.object<ServiceRequest>(requestFields)),
          }),
        ),
      }),
      transformResponse: ({
        serviceRequests,
        pagination,
      }: {
        serviceRequests: ServiceRequest[];
        pagination?: { total: number };
      }) => ({
        requests: serviceRequests.map(mapServiceRequestToMaintenance),
        totalCount: pagination?.total ?? serviceRequests.length,
      }),
      providesTags: ['ServiceRequests'],
    }),
    createServiceRequest: build.mutation<
      Partial<ServiceRequest>,
      { body: ReturnType<typeof mapFormPayloadToApiPayload>; propertyUuid: string } & Pick<Attempt, 'headers'>
    >({
      query: ({ body, propertyUuid, headers }) => ({
        ...retryOptions,
        method: 'post',
        auth: true,
        url: path`/property/${propertyUuid}/service-requests`,
        body,
        extraHeaders: headers,
        schema: s.receipt<ServiceRequest>(requestFields),
      }),
      invalidatesTags: ['ServiceRequests'],
    }),
    getAttachmentUploadUrl: build.mutation<
      { fileExists: boolean; signedUrl?: string },
      { serviceRequestId: string; fileName: string }
    >({
      query: ({ serviceRequestId, fileName }) => ({
        ...retryOptions,
        method: 'post',
        auth: true,
        url: path`/service-requests/${serviceRequestId}/attachments`,
        body: { fileName },
      }),
    }),
    updateServiceRequestStatus: build.mutation<unknown, { serviceRequestId: string; internalStatus: 'COMPLETED' }>({
      query: ({ serviceRequestId, internalStatus }) => ({
        method: 'put',
        auth: true,
        url: path`/service-requests/${serviceRequestId}/status`,
        body: { internalStatus },
      }),
    }),
    getServiceRequestPhotos: build.query<{ name: string; url: string }[], string>({
      query: (id) => ({ method: 'get', auth: true, url: path`/service-requests/${id}/attachments` }),
      keepUnusedDataFor: 0,
    }),
  }),
});
