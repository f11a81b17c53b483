import { z } from 'zod';
import { answer } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { pdfAnswer } from '../documents/pdf.ts';
import { issueDownloadUrl, issueUploadUrl } from '../uploads/storage.ts';

const page = (title: string, content: string) =>
  answer({
    status: 200,
    headers: { 'content-type': 'text/html; charset=utf-8' },
    body: `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 0; padding: 24px 20px; display: grid; gap: 12px; font: 15px/1.4 system-ui, sans-serif; background: #eef5f1; color: #12352a }
  h1, p { margin: 0 } h1 { font-size: 22px }
  a, button { padding: 12px; border: 1px solid #1f6e54; border-radius: 999px; font: inherit; font-weight: 600; text-align: center; text-decoration: none; background: none; color: #17573f; cursor: pointer }
  .primary { background: #1f6e54; color: #fff }
</style>
<h1>${title}</h1>${content}</html>`,
  });

const SIGN_IN = `<p>A simulated partner page. Connect your account to book classes with points.</p>
<a class="primary" href="connected?code=demo-4821">Connect my account</a>
<a href="terms">Read the terms</a>
<button onclick="(window.ReactNativeWebView ?? { postMessage: (text) => parent.postMessage(text, '*') }).postMessage('help')">Ask Zelk for help</button>`;

const PURCHASES: [string, string][] = [
  ['Osteria Lina', '$86.40'],
  ['Form Pilates', '$34.00'],
  ['Corner Market', '$52.18'],
  ['Ride to the airport', '$41.75'],
  ['Café Złota', '$6.50'],
];

const fileDescription = z.strictObject({ fileName: z.string(), contentType: z.string() });

/** What the gallery's device pages talk to. The gallery has no session, so none of this needs one. */
export const kitDemoRoutes: Route[] = [
  { host: 'partner', method: 'GET', path: '/kit-demos/sign-in', handle: () => page('Form Pilates', SIGN_IN) },
  {
    host: 'partner',
    method: 'GET',
    path: '/kit-demos/terms',
    handle: () => page('Studio terms', '<p>Cancel up to 12 hours before class.</p><a href="sign-in">Done reading</a>'),
  },
  {
    host: 'partner',
    method: 'GET',
    path: '/kit-demos/statement.pdf',
    handle: () =>
      pdfAnswer({
        title: 'Card statement',
        subtitle: 'Ada Moreno · Zelk Card ••••0087',
        blocks: [
          { heading: 'Summary' },
          {
            rows: [
              ['Payments', '−$640.00'],
              ['New balance', '$1,324.98'],
            ],
          },
          { heading: 'Purchases' },
          { rows: Array.from({ length: 6 }, () => PURCHASES).flat() },
          { paragraph: 'This is a sample statement. Pay the new balance by the due date to avoid interest.' },
        ],
      }),
  },
  {
    host: 'partner',
    method: 'POST',
    path: '/kit-demos/upload-url',
    body: fileDescription,
    handle: (exchange: Exchange<z.infer<typeof fileDescription>>) => {
      const { uploadId, signedUrl } = issueUploadUrl(exchange, exchange.body);
      return { signedUrl, downloadUrl: issueDownloadUrl(exchange, uploadId) };
    },
  },
];
