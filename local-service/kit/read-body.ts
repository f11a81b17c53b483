import type { IncomingMessage } from 'node:http';
import { refuse } from './answer.ts';

const LARGEST = 30 * 1024 * 1024;

async function readAll(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let size = 0;
  try {
    for await (const chunk of request) {
      size += chunk.length;
      if (size > LARGEST) throw refuse({ status: 413, code: 'BODY_TOO_LARGE' });
      chunks.push(chunk);
    }
  } catch (error) {
    // The client has left in the middle of an upload. Nobody reads the answer, and the service has not failed.
    if ((error as NodeJS.ErrnoException).code === 'ECONNRESET') throw refuse({ status: 499, code: 'REQUEST_ABORTED' });
    throw error;
  }
  return Buffer.concat(chunks);
}

/** One value, or a list of those that stand on a line each. */
function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return parseLines(text);
  }
}

function parseLines(text: string): unknown[] {
  try {
    return text
      .trim()
      .split('\n')
      .map((line) => JSON.parse(line));
  } catch {
    throw refuse({ status: 400, code: 'INVALID_REQUEST', message: 'The body is not JSON.' });
  }
}

/** JSON as its value, a form or an upload as a record, no body as `undefined`. */
export async function readBody(request: IncomingMessage): Promise<unknown> {
  const bytes = await readAll(request);
  if (bytes.length === 0) return undefined;

  const type = request.headers['content-type'] ?? '';
  if (type.startsWith('multipart/form-data') || type.startsWith('application/x-www-form-urlencoded')) {
    const form = await new Response(new Uint8Array(bytes), { headers: { 'content-type': type } })
      .formData()
      .catch(() => {
        throw refuse({ status: 400, code: 'INVALID_REQUEST', message: 'The body is not a valid form.' });
      });
    return Object.fromEntries(form as unknown as Iterable<[string, string | File]>);
  }
  // A file that is put to a signed address.
  if (request.method === 'PUT' && /[?&]signature=/.test(request.url ?? '')) {
    return new Blob([new Uint8Array(bytes)], { type });
  }
  return parseJson(bytes.toString('utf8'));
}
