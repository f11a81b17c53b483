import type { LocalFile } from '../file-picker/types';
import { within } from '../time-limit';
import type { Html } from './html';
import { pdfStore } from './store';

const toFileName = (name: string) => `${name.replace(/\.pdf$/i, '').replace(/[^\w ()-]+/g, '_') || 'document'}.pdf`;

/** Readers accept the header anywhere in the first kilobyte. */
const isPdf = (bytes: Uint8Array) => String.fromCharCode(...bytes.subarray(0, 1024)).includes('%PDF-');

/** The file is of another kind, such as a picture. */
export class NotPdfError extends Error {}

/** Keeps a document that an endpoint returned, for viewing or sharing. Rejects with a `NotPdfError` for other files. */
export async function savePdf(data: ArrayBuffer | Uint8Array, fileName: string): Promise<LocalFile> {
  const bytes = new Uint8Array(data);
  if (!isPdf(bytes)) throw new NotPdfError('The file is not a PDF');
  return pdfStore.save(bytes, toFileName(fileName));
}

async function download(url: string): Promise<ArrayBuffer> {
  const response = await fetch(url, { credentials: 'omit' });
  if (!response.ok) throw new Error(`Download failed with status: ${response.status}`);
  return response.arrayBuffer();
}

/** An Android phone sets `fetch` no limit, and would wait for a lost connection for good. */
const LONGEST_DOWNLOAD_MS = 2 * 60_000;

/** Fetches a public or signed address without credentials. What needs the token goes by an endpoint and `savePdf`. */
export async function downloadPdf(url: string, fileName: string): Promise<LocalFile> {
  return savePdf(await within(LONGEST_DOWNLOAD_MS, download(url), 'Download timed out'), fileName);
}

/** Prints markup to A4 pages. Pictures must be `data:` addresses; scripts and remote addresses are blocked. */
export async function makePdf(content: Html, fileName: string): Promise<LocalFile> {
  const { renderHtml } = await import('./render-html');
  return savePdf(await renderHtml(content), fileName);
}
