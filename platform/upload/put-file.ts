import { File } from 'expo-file-system';
import type { PutFile } from './types';

/** Streams from disk, so a large file never passes through JavaScript. */
export const putFile: PutFile = async (url, fileUri, { headers, onProgress, signal }) => {
  const { status } = await new File(fileUri).upload(url, {
    httpMethod: 'PUT',
    headers,
    // Left to itself, an iPhone would wait for a lost connection for days, and the member with it.
    sessionType: 'foreground',
    signal,
    onProgress: ({ bytesSent, totalBytes }) => totalBytes > 0 && onProgress?.(bytesSent / totalBytes),
  });
  return status;
};
