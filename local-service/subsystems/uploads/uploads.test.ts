/** @jest-environment node */
import { request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { serve } from '../../kit/server.ts';
import { Service } from '../../kit/service.ts';
import { uploadRoutes } from './routes.ts';
import { findUpload, issueDownloadUrl, issueUploadUrl } from './storage.ts';

const service = new Service({ routes: uploadRoutes, contentFields: [], socket: null, memberOf: () => 'ada' });
const server = serve(service, {}, null);
/**
 * These bytes are not valid UTF-8, so they would change if they were handled as text on the way.
 * Four bytes are also exactly the limit that issue() sets.
 */
const PHOTO = Buffer.from([0xff, 0xd8, 0x00, 0x80]);

// Port 0 lets the system choose a free port, so addresses can be issued only once the server
// listens.
beforeAll(() => new Promise<void>((resolve) => server.listen(0, resolve)));
afterAll(() => server.close());
afterEach(() => service.reset());

function issue() {
  // Signed addresses are built from the host header, which therefore has to name the server's real
  // port.
  const headers = { host: `localhost:${(server.address() as AddressInfo).port}` };
  const caller = { world: service.world, now: () => service.clock.now(), memberId: 'ada', headers };
  const issued = issueUploadUrl(caller, { fileName: 'sink.jpg', contentType: 'image/jpeg', maxBytes: 4 });
  return { ...issued, downloadUrl: issueDownloadUrl(caller, issued.uploadId) };
}

const send = (method: string, url: string, body?: Buffer, headers = {}) =>
  new Promise<{ status?: number; body: Buffer }>((resolve, reject) => {
    // Without a shared agent no idle connection is left for server.close() to wait on. A header
    // given by the test replaces the default content type.
    request(url, { method, agent: false, headers: { 'content-type': 'image/jpeg', ...headers } }, async (response) =>
      resolve({ status: response.statusCode, body: Buffer.concat(await response.toArray()) }),
    )
      .on('error', reject)
      .end(body);
  });

test('a file comes back byte for byte, but only from its download address', async () => {
  const { signedUrl, downloadUrl } = issue();
  // The signature is good, but no file has been put yet.
  expect((await send('GET', downloadUrl)).status).toBe(404);
  expect((await send('PUT', signedUrl, PHOTO)).status).toBe(200);
  expect((await send('GET', downloadUrl)).body).toEqual(PHOTO);
  // The method is part of what is signed, so an address for PUT doesn't work for GET.
  expect((await send('GET', signedUrl)).status).toBe(403);
});

// Putting a 9 before the expiry makes it later, but the signature still covers the old number.
test.each<[string, number, (issued: ReturnType<typeof issue>) => ReturnType<typeof send>]>([
  ['a later expiry', 403, ({ signedUrl }) => send('PUT', signedUrl.replace('expires=', 'expires=9'), PHOTO)],
  ['a download address', 403, ({ downloadUrl }) => send('PUT', downloadUrl, PHOTO)],
  ['another type', 403, ({ signedUrl }) => send('PUT', signedUrl, PHOTO, { 'content-type': 'text/html' })],
  ['one byte too many', 413, ({ signedUrl }) => send('PUT', signedUrl, Buffer.alloc(5))],
  ['a member’s token', 400, ({ signedUrl }) => send('PUT', signedUrl, PHOTO, { authorization: 'Bearer ada' })],
  [
    'an expired address',
    403,
    ({ signedUrl }) => {
      // One minute past the 15 that an upload address lasts.
      service.clock.set(new Date(Date.now() + 16 * 60_000));
      return send('PUT', signedUrl, PHOTO);
    },
  ],
])('an upload with %s is refused with %i', async (_, status, put) => {
  const issued = issue();
  expect((await put(issued)).status).toBe(status);
  // Whatever the reason for the refusal, nothing may have been stored.
  expect(findUpload(service.world, issued.uploadId)?.file).toBeUndefined();
});
