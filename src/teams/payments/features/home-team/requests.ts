import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { MINUTE_MS } from '@core/services/time/durations';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { FormPart } from '@platform/file-picker/types';
import type { BrokerLeadRequest, BrokerLeadResponse, Lead, LeadDocument } from './types';

interface Upload {
  leadId: string;
  file: FormPart;
  fileName: string;
  contentType: string;
}

const broker = { auth: true, svc: Svc.BrokerPortal };
const post = { ...broker, ...retryOnce, method: 'post' as const };

/** For 20 MB over a slow mobile connection. */
const UPLOAD_TIMEOUT = 5 * MINUTE_MS;

function uploadRequest(url: string, { file, fileName, contentType }: Upload) {
  const body = new FormData();
  // React Native's typings lack the file name.
  (body.append as (...part: unknown[]) => void).call(body, 'file', file, fileName);
  body.append('fileName', fileName);
  body.append('contentType', contentType);
  return { ...post, url, body, timeout: UPLOAD_TIMEOUT };
}

const documentSchema = s.object<LeadDocument>({
  id: s.string,
  fileName: s.withDefault(s.string, 'Document'),
  version: s.dispensable(s.number),
  uploadedAt: s.dispensable(s.dateString),
});
const leadSchema = s.object<Lead>({ id: s.string, documents: s.withDefault(s.list(documentSchema), []) });

const leadApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['BrokerLead'] }).injectEndpoints({
  endpoints: (build) => ({
    getCurrentLead: build.query<{ lead: Lead | null }, void>({
      query: () => ({
        ...broker,
        method: 'get',
        url: '/loan-origination/leads/current',
        schema: s.object({ lead: s.nullable(leadSchema) }),
      }),
      providesTags: ['BrokerLead'],
    }),
    submitBrokerLead: build.mutation<BrokerLeadResponse, BrokerLeadRequest>({
      query: (lead) => ({
        ...post,
        url: '/loan-origination/leads',
        body: { ...lead },
        schema: s.receipt<BrokerLeadResponse>({ id: s.string }),
      }),
      invalidatesTags: ['BrokerLead'],
    }),
    uploadLeadDocument: build.mutation<unknown, Upload>({
      query: (upload) => uploadRequest(path`/loan-origination/leads/${upload.leadId}/documents`, upload),
      invalidatesTags: ['BrokerLead'],
    }),
    uploadLeadDocumentVersion: build.mutation<unknown, Upload & { documentId: string }>({
      query: ({ documentId, ...upload }) =>
        uploadRequest(path`/loan-origination/leads/${upload.leadId}/documents/${documentId}/versions`, upload),
      invalidatesTags: ['BrokerLead'],
    }),
  }),
});

export const {
  useGetCurrentLeadQuery,
  useSubmitBrokerLeadMutation,
  useUploadLeadDocumentMutation,
  useUploadLeadDocumentVersionMutation,
} = leadApi;

/** Also works after the screen has closed. */
export const reloadLead = () =>
  leadApi.endpoints.getCurrentLead.initiate(undefined, { forceRefetch: true, subscribe: false });
