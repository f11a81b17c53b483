/*
 * Takes files at signed addresses, serves them again, and hands out such addresses for
 * verification documents. The document route reserves an upload and records the document; the file
 * follows in a separate PUT, and storage.ts checks the signature of each PUT and GET.
 */
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { issueUploadUrl, verifySignedRequest } from './storage.ts';
import { verificationDocuments } from './verification-documents.ts';

const documentRequest = z.strictObject({
  externalId: z.string().min(1),
  documentType: z.string().min(1),
  replace: z.boolean(),
});

export const uploadRoutes: Route[] = [
  {
    host: 'static',
    method: 'PUT',
    path: '/uploads/:id',
    body: z.instanceof(Blob),
    handle: (exchange: Exchange<Blob>) => {
      const { body, headers } = exchange;
      // Real storage belongs to a third party, which must never see a member's token.
      if (headers.authorization) throw refuse({ status: 400, code: 'UNEXPECTED_AUTHORIZATION' });
      // The upload is changed only after signature, type and size have passed, so a refused file
      // leaves it as it was.
      const upload = verifySignedRequest('PUT', exchange);
      if (upload.contentType && upload.contentType !== body.type) throw refuse({ status: 403, code: 'WRONG_TYPE' });
      if (body.size > upload.maxBytes) throw refuse({ status: 413, code: 'FILE_TOO_LARGE' });
      upload.file = body;
      upload.size = body.size;
      // From here on the type is fixed: another PUT to the same address must send the same one.
      upload.contentType = body.type;
      return answer({ status: 200 });
    },
  },
  {
    host: 'static',
    method: 'GET',
    path: '/uploads/:id',
    handle: async (exchange) => {
      const { file } = verifySignedRequest('GET', exchange);
      if (!file) throw refuse({ status: 404, code: 'UPLOAD_NOT_FOUND' });
      return answer({
        status: 200,
        body: new Uint8Array(await file.arrayBuffer()),
        // The file shares the app's origin here, so an uploaded page or SVG must not run.
        headers: {
          'content-type': file.type,
          'content-security-policy': 'sandbox',
          'x-content-type-options': 'nosniff',
        },
      });
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/document-verification/upload-url',
    body: documentRequest,
    handle: (exchange: Exchange<z.infer<typeof documentRequest>>) => {
      const { memberId, world, body } = exchange;
      // Each character other than a letter, digit, underscore or hyphen becomes a hyphen: type
      // "Driver License" with id "A/7" gives "driver-license-a-7".
      const fileName = `${body.documentType}-${body.externalId}`.toLowerCase().replace(/[^\w-]/g, '-');
      const issued = issueUploadUrl(exchange, { fileName });
      // Recorded before the file exists; documentsFor leaves the document out until it has
      // arrived.
      verificationDocuments(world).push({ ...body, memberId, uploadId: issued.uploadId });
      return { ...issued, fileName };
    },
  },
];
