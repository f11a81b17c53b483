import type { LocalFile } from '@platform/file-picker/types';
import { uploadToSignedUrl } from '@platform/upload';
import { useState } from 'react';
import { type DocumentUploadRequest, useGenerateDocumentUploadUrlMutation } from './requests';

export interface DocumentUpload extends DocumentUploadRequest {
  file: Pick<LocalFile, 'uri'> & Partial<Pick<LocalFile, 'type'>>;
}

/** Sends a file to the document service: asks for a signed address, then puts the file there. */
export function useDocumentUpload() {
  const [generateUploadUrl] = useGenerateDocumentUploadUrlMutation();
  // A count, so that the first of several uploads to finish doesn't end `isUploading`.
  const [pendingCount, setPendingCount] = useState(0);
  const [error, setError] = useState<Error | null>(null);

  async function send({ file, ...request }: DocumentUpload) {
    const { data, error: cause } = await generateUploadUrl(request);
    if (!data?.signedUrl) throw new Error('Failed to generate upload URL', { cause });
    await uploadToSignedUrl(data.signedUrl, { uri: file.uri, type: file.type || 'application/pdf' });
    return { uploadId: data.uploadId, fileName: data.fileName };
  }

  /** Rejects on any failure, which is also kept in `error` until the next upload starts. A refusal is its `cause`. */
  function uploadDocument(upload: DocumentUpload) {
    setPendingCount((count) => count + 1);
    setError(null);
    return send(upload)
      .catch((cause: unknown) => {
        const failure = cause instanceof Error ? cause : new Error('Upload failed', { cause });
        setError(failure);
        throw failure;
      })
      .finally(() => setPendingCount((count) => count - 1));
  }

  return { uploadDocument, isUploading: pendingCount > 0, error };
}
