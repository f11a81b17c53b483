import type { LocalFile } from '../file-picker/types';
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

/** Fetches a public or signed address without credentials. What needs the token goes by an endpoint and `savePdf`. */
export async function downloadPdf(url: string, fileName: string): Promise<LocalFile> {
  const response = await fetch(url, { credentials: 'omit' });
  if (!response.ok) throw new Error(`Download failed with status: ${response.status}`);
  return savePdf(await response.arrayBuffer(), fileName);
}

/** Prints markup to A4 pages. Pictures must be `data:` addresses; scripts and remote addresses are blocked. */
export async function makePdf(content: Html, fileName: string): Promise<LocalFile> {
  const { renderHtml } = await import('./render-html');
  return savePdf(await renderHtml(content), fileName);
}
