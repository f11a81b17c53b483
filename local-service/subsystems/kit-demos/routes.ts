/*
 * Serves the sample pages, the sample PDF and the upload addresses that the gallery's demos open.
 * The pages are fixed HTML and link to each other by relative addresses. The upload route is the
 * one that creates something: it passes the file's description to the upload storage and returns
 * an address to send the file to and one to read it from.
 */
import { z } from 'zod';
import { htmlDocument, partnerPage } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { pdfAnswer } from '../documents/pdf.ts';
import { issueDownloadUrl, issueUploadUrl } from '../uploads/storage.ts';

const STUDIO = { name: 'Form Pilates', hue: 165 };

/**
 * The links are relative, so they resolve beside the page, under /kit-demos/. The button posts
 * "help" to the React Native web view if there is one, and otherwise to the window that frames the
 * page.
 */
const SIGN_IN = `<p>Connect your account to book classes with points.</p>
<a class="button" href="connected?code=demo-4821">Connect my account</a>
<a class="button secondary" href="terms">Read the terms</a>
<button class="secondary" onclick="(window.ReactNativeWebView ?? { postMessage: (text) => parent.postMessage(text, '*') }).postMessage('help')">Ask Zelk for help</button>`;

const FAILURES = '<a class="button secondary" href="unavailable">Studio is unavailable</a>';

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
  {
    host: 'partner',
    method: 'GET',
    path: '/kit-demos/sign-in',
    handle: () => partnerPage(STUDIO, 'Form Pilates', SIGN_IN, FAILURES),
  },
  {
    host: 'partner',
    method: 'GET',
    path: '/kit-demos/unavailable',
    // Answers with a real 503, so the demo sees a failed load and not just a page with bad news.
    handle: () => htmlDocument('Unavailable', '<h1>Service unavailable</h1>', 503),
  },
  {
    host: 'partner',
    method: 'GET',
    path: '/kit-demos/terms',
    handle: () =>
      partnerPage(
        STUDIO,
        'Studio terms',
        '<p>Cancel up to 12 hours before class.</p><a class="button secondary" href="sign-in">Done reading</a>',
      ),
  },
  {
    host: 'partner',
    method: 'GET',
    path: '/kit-demos/statement.pdf',
    // The five purchases are repeated six times, which gives 30 rows and a longer document. The
    // summary's amounts are fixed text, not sums of the rows.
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
      // Both addresses belong to one upload id, so the download address is handed out before the
      // file has arrived.
      const { uploadId, signedUrl } = issueUploadUrl(exchange, exchange.body);
      return { signedUrl, downloadUrl: issueDownloadUrl(exchange, uploadId) };
    },
  },
];
