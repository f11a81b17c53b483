import { File } from 'expo-file-system';
import type { PutFile } from './types';

/** Streams from disk, so a large file never passes through JavaScript. */
export const putFile: PutFile = async (url, fileUri, { headers, onProgress, signal }) => {
  const { status } = await new File(fileUri).upload(url, {
    httpMethod: 'PUT',
    headers,
    signal,
    onProgress: ({ bytesSent, totalBytes }) => totalBytes > 0 && onProgress?.(bytesSent / totalBytes),
  });
  return status;
};
