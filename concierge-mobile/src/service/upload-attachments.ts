import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { retryOnce } from '@core/services/network/retry';
import type { LocalFile } from '@platform/file-picker/types';
import { within } from '@platform/time-limit';
import { UploadStatusError, uploadToSignedUrl } from '@platform/upload';
import { CONCIERGE_TEXT } from '../texts';
import type { ConciergeRequest } from './api';

export type UploadFile = Pick<LocalFile, 'uri' | 'name' | 'type'>;
export type ReadFile = (uri: string) => Promise<ArrayBuffer | Uint8Array>;
export type OnUploadProgress = (uri: string, percent: number) => void;

type Result = { data?: unknown; error?: ZelkErrorDetails };
export type SendRequest = (request: ConciergeRequest) => Result | PromiseLike<Result>;

interface UploadedAttachment {
  attachmentId: string;
  conversationId: string;
}

/** As long as a file may take that is streamed from the device. */
const TIME_LIMIT_MS = 5 * 60_000;

const typeOf = (file: UploadFile) => file.type || 'application/octet-stream';

async function putBytes(url: string, file: UploadFile, readFile: ReadFile) {
  const body = (await readFile(file.uri)) as ArrayBuffer;
  const sending = fetch(url, { method: 'PUT', headers: { 'Content-Type': typeOf(file) }, body });
  const { ok, status } = await within(TIME_LIMIT_MS, sending, 'The upload timed out');
  if (!ok) throw new UploadStatusError(status);
}

/**
 * Uploads one file after the other, because the first one may create the conversation that the others join.
 * Without `readFile` a file is streamed from the device, which needs less memory and reports finer progress.
 */
export async function uploadAttachmentsWithBaseQuery(
  files: UploadFile[],
  baseQuery: SendRequest,
  readFile?: ReadFile,
  conversationId?: string,
  onProgress?: OnUploadProgress,
): Promise<UploadedAttachment[]> {
  const results: UploadedAttachment[] = [];
  for (const file of files) {
    const { data, error } = await baseQuery({
      url: '/attachments',
      method: 'post',
      ...retryOnce,
      body: {
        fileName: file.name,
        contentType: typeOf(file),
        conversationId: conversationId ?? results[0]?.conversationId,
      },
    });
    if (error) throw new Error(error.humanReadableMessage ? error.message : '');
    const { uploadUrl, ...uploaded } = data as UploadedAttachment & { uploadUrl: string };
    try {
      if (readFile) await putBytes(uploadUrl, file, readFile);
      else await uploadToSignedUrl(uploadUrl, file, { onProgress: (part) => onProgress?.(file.uri, part * 100) });
    } catch (cause) {
      // The chat shows this message, and storage's own is a status code.
      throw new Error(CONCIERGE_TEXT.UPLOAD_FAILED, { cause });
    }
    onProgress?.(file.uri, 100);
    results.push(uploaded);
  }
  return results;
}
