import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';
import { refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';

const UPLOAD_MINUTES = 15;
const DOWNLOAD_MINUTES = 24 * 60;
const DEFAULT_MAX_BYTES = 25 * 1024 * 1024;
const signingKey = randomBytes(32);

export interface UploadOptions {
  fileName: string;
  /** When given, a file of any other type is refused. */
  contentType?: string;
  maxBytes?: number;
}

export interface Upload extends UploadOptions {
  id: string;
  memberId: string;
  maxBytes: number;
  /** Absent until the file has been put. */
  file?: Blob;
  size?: number;
}

type Caller = Pick<Exchange, 'world' | 'now' | 'headers' | 'memberId'>;
type SignedMethod = 'GET' | 'PUT';

const uploads = piece('uploads', (): Upload[] => []);

export const findUpload = (world: World, id: string) => uploads(world).find((upload) => upload.id === id);

const sign = (method: SignedMethod, id: string, expires: string) =>
  createHmac('sha256', signingKey).update(`${method} ${id} ${expires}`).digest('hex');

function signUrl({ headers, now }: Caller, method: SignedMethod, id: string, minutes: number) {
  const expires = String(now().getTime() + minutes * MINUTE_MS);
  return `http://${headers.host}/-/static/uploads/${id}?expires=${expires}&signature=${sign(method, id, expires)}`;
}

/** Reserves a place for one file and returns the address to PUT it to. */
export function issueUploadUrl(caller: Caller, options: UploadOptions) {
  const id = randomUUID();
  uploads(caller.world).push({ maxBytes: DEFAULT_MAX_BYTES, ...options, id, memberId: caller.memberId });
  return { uploadId: id, signedUrl: signUrl(caller, 'PUT', id, UPLOAD_MINUTES) };
}

/** An address that serves the file without a token, as an image view needs. */
export const issueDownloadUrl = (caller: Caller, uploadId: string) =>
  signUrl(caller, 'GET', uploadId, DOWNLOAD_MINUTES);

/** For a request that names an upload: refuses unless it is the caller's and its file has arrived. */
export function requireUploadedFile({ world, memberId }: Caller, uploadId: string): Upload {
  const upload = findUpload(world, uploadId);
  if (!upload?.file || upload.memberId !== memberId) throw refuse({ status: 404, code: 'UPLOAD_NOT_FOUND' });
  return upload;
}

/** The upload that a signed request names. */
export function verifySignedRequest(method: SignedMethod, { params, query, world, now }: Exchange): Upload {
  const expires = query.get('expires') ?? '';
  const given = Buffer.from(query.get('signature') ?? '');
  const expected = Buffer.from(sign(method, params.id ?? '', expires));
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
    throw refuse({ status: 403, code: 'SIGNATURE_DOES_NOT_MATCH' });
  }
  if (now().getTime() > Number(expires)) throw refuse({ status: 403, code: 'SIGNATURE_EXPIRED' });
  const upload = findUpload(world, params.id ?? '');
  if (!upload) throw refuse({ status: 404, code: 'UPLOAD_NOT_FOUND' });
  return upload;
}
