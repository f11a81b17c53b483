import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';

/** A six-second clip with sound, for any record that needs a video. */
export const DEMO_VIDEO_URL = '/-/static/media/skyline.mp4';

/** Players seek with range requests, and iOS won't play from a server that ignores them. */
export function answerRange(bytes: Uint8Array, range = '') {
  const headers = { 'content-type': 'video/mp4', 'accept-ranges': 'bytes', 'cache-control': 'public, max-age=86400' };
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? [];
  if (!first) return answer({ status: 200, body: bytes, headers: { ...headers, 'content-length': `${bytes.length}` } });

  const start = Number(first);
  const end = Math.min(last ? Number(last) : bytes.length, bytes.length - 1);
  if (start > end) return answer({ status: 416, headers: { 'content-range': `bytes */${bytes.length}` } });
  return answer({
    status: 206,
    body: bytes.subarray(start, end + 1),
    headers: {
      ...headers,
      'content-length': `${end + 1 - start}`,
      'content-range': `bytes ${start}-${end}/${bytes.length}`,
    },
  });
}

export const mediaRoutes: Route[] = [
  {
    host: 'static',
    method: 'GET',
    path: '/media/skyline.mp4',
    handle: async ({ headers }) => answerRange(await readFile(join(__dirname, 'skyline.mp4')), headers.range),
  },
];
