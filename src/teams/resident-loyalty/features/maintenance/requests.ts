import type { ServiceRequest } from '@core/features/resident-services/types';
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { addRecord, editOnSuccess } from '@core/services-query/edit-on-success';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { type MaintenanceRequest, type mapFormPayloadToApiPayload, mapServiceRequestToMaintenance } from './rules';

interface Creation extends Pick<Attempt, 'headers'> {
  propertyUuid: string;
  body: ReturnType<typeof mapFormPayloadToApiPayload>;
}

const listOf = ({ propertyUuid, body }: Creation) => ({ propertyUuid, unitUuid: body.unitUuid ?? '' });

/** The response may leave out what was sent. */
const readCreated = ({ body }: Creation, { serviceRequestId, ...answer }: Partial<ServiceRequest>) =>
  serviceRequestId === undefined
    ? undefined
    : mapServiceRequestToMaintenance({ createdAt: new Date().toISOString(), ...body, ...answer, serviceRequestId });

const requestFields = { serviceRequestId: s.string, briefDescription: s.string, createdAt: s.dateString };

const listApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['ServiceRequests'] }).injectEndpoints({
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
  }),
});

export const {
  useSearchServiceRequestsQuery,
  useCreateServiceRequestMutation,
  useGetAttachmentUploadUrlMutation,
  useUpdateServiceRequestStatusMutation,
  useGetServiceRequestPhotosQuery,
} = listApi.injectEndpoints({
  endpoints: (build) => ({
    createServiceRequest: build.mutation<Partial<ServiceRequest>, Creation>({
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
      ...editOnSuccess((creation: Creation, answer: Partial<ServiceRequest>) =>
        listApi.util.updateQueryData('searchServiceRequests', listOf(creation), (held) => {
          held.requests = addRecord(readCreated(creation, answer))(held.requests);
        }),
      ),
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
