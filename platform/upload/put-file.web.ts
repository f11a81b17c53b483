import type { PutFile } from './types';

const TIMEOUT_MS = 5 * 60_000;

/** Uses `XMLHttpRequest` because `fetch` doesn't report upload progress. */
export const putFile: PutFile = async (url, fileUri, { headers = {}, onProgress, signal }) => {
  const body = await (await fetch(fileUri, { signal })).blob();
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('PUT', url);
    request.timeout = TIMEOUT_MS;
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ loaded, total }) => total > 0 && onProgress?.(loaded / total);
    request.onload = () => resolve(request.status);
    request.onerror = () => reject(new Error('Upload failed: no connection'));
    request.ontimeout = () => reject(new Error('Upload failed: timed out'));
    request.onabort = () => reject(signal?.reason);
    signal?.addEventListener('abort', () => request.abort());
    request.send(body);
  });
};
