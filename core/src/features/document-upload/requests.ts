import { retryOptions } from '@core/services/network/retry';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface DocumentUploadRequest {
  /** The record that the document belongs to. */
  externalId: string;
  documentType: string;
  /** Replaces the earlier documents of this type for the record. */
  replace?: boolean;
}

export interface DocumentUploadUrl {
  signedUrl: string;
  uploadId: string;
  fileName: string;
}

export const documentVerificationApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['DocumentVerification.Documents', 'DocumentVerification.Document'] })
  .injectEndpoints({
    endpoints: (build) => ({
      generateDocumentUploadUrl: build.mutation<DocumentUploadUrl, DocumentUploadRequest>({
        query: ({ externalId, documentType, replace = false }) => ({
          ...retryOptions,
          method: 'post',
          url: '/document-verification/upload-url',
          auth: true,
          svc: Svc.DocumentVerification,
          operationId: 'generateUploadUrl',
          body: { externalId, documentType, replace },
        }),
        invalidatesTags: [{ type: 'DocumentVerification.Documents', id: 'LIST' }],
      }),
    }),
  });

export const { useGenerateDocumentUploadUrlMutation } = documentVerificationApi;
