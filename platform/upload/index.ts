import type { LocalFile } from '../file-picker/types';
import { putFile } from './put-file';
import type { PutOptions } from './types';

export class UploadStatusError extends Error {
  constructor(readonly status: number) {
    super(`Upload failed with status: ${status}`);
  }
}

/**
 * Puts a file to a signed address. It bypasses the app's HTTP client, so storage never sees the member's token.
 * Rejects unless storage answers with a success status.
 */
export async function uploadToSignedUrl(
  signedUrl: string,
  { uri, type }: Pick<LocalFile, 'uri' | 'type'>,
  options: PutOptions = {},
): Promise<void> {
  const headers = { 'Content-Type': type || 'application/octet-stream', ...options.headers };
  const status = await putFile(signedUrl, uri, { ...options, headers });
  if (status < 200 || status >= 300) throw new UploadStatusError(status);
}
