/*
 * Turns the upload addresses offered by the service into slots that can be matched to form fields,
 * and checks or names file types. It holds no state: callers pass in what is already taken.
 */
import type { UploadSlot, UploadUrlResponse } from '@core/features/move-in-checklist/types';
import { typeFromName } from '@platform/file-picker/rules';

/**
 * The first path segment is the bucket and the rest the object name. The signature in the query is
 * dropped, and escapes such as %20 stay as they are.
 */
export function signedUrlToGcsUri(signedUrl: string) {
  const [bucket, ...name] = new URL(signedUrl).pathname.slice(1).split('/');
  return `gs://${bucket}/${name.join('/')}`;
}

export const formatAllowedTypes = (types: string[]) =>
  types.map((type) => type.split('/').at(-1)?.toUpperCase()).join(', ');

export const validateFileType = (type: string, allowed: string[]) =>
  allowed.some((entry) => entry === type || (entry.endsWith('/*') && type.startsWith(`${entry.split('/')[0]}/`)));

export const extractSlots = ({ sections = [] }: UploadUrlResponse): UploadSlot[] =>
  sections
    .flatMap(({ fields = [] }) => fields)
    .flatMap(({ id, uploadUrls = [] }) =>
      uploadUrls.map((signedUrl, slotIndex) => ({
        fieldId: id,
        slotIndex,
        signedUrl,
        gcsUri: signedUrlToGcsUri(signedUrl),
      })),
    );

/** The service offers one place for each file that a field may hold, and may offer those again that hold one already. */
export const findFreeSlots = (response: UploadUrlResponse, fieldId: string, taken: string[]) =>
  extractSlots(response).filter((slot) => slot.fieldId === fieldId && !taken.includes(slot.gcsUri));

export const inferContentType = (fileName: string) => typeFromName(fileName) || 'application/octet-stream';
