import { GlobalWorkerOptions, getDocument, type PDFPageProxy, PDFWorker } from 'pdfjs-dist/legacy/build/pdf.mjs';

/** A run of text; all measures are fractions of the page's width. */
export interface TextRun {
  text: string;
  left: number;
  top: number;
  size: number;
}

export interface OpenPage {
  number: number;
  aspectRatio: number;
  runs: TextRun[];
  /** Returns the function that cancels the drawing. */
  draw(canvas: HTMLCanvasElement, pixelWidth: number): () => void;
}

let worker: PDFWorker | undefined;

async function describe(page: PDFPageProxy): Promise<OpenPage> {
  const viewport = page.getViewport({ scale: 1 });
  const { width, height } = viewport;
  const { items } = await page.getTextContent();
  const runs = items.flatMap((item) => {
    if (!('str' in item) || !item.str.trim()) return [];
    const [x, baseline] = viewport.convertToViewportPoint(item.transform[4], item.transform[5]);
    return { text: item.str, left: x / width, top: (baseline - item.height * 0.85) / width, size: item.height / width };
  });
  return {
    number: page.pageNumber,
    aspectRatio: width / height,
    runs,
    draw(canvas, pixelWidth) {
      const scaled = page.getViewport({ scale: pixelWidth / width });
      canvas.width = scaled.width;
      canvas.height = scaled.height;
      const task = page.render({ canvas, viewport: scaled });
      // Rejects when it is cancelled.
      task.promise.catch(() => {});
      return () => task.cancel();
    },
  };
}

/** Reads a document's pages; they stay usable until `signal` aborts. */
export async function openDocument(uri: string, signal: AbortSignal): Promise<OpenPage[]> {
  const data = await (await fetch(uri, { credentials: 'omit', signal })).arrayBuffer();
  signal.throwIfAborted();
  GlobalWorkerOptions.workerPort ??= new Worker(new URL('./pdf-worker', window.location.href));
  // Passed in, so that closing one document doesn't shut down the worker under the next.
  worker ??= PDFWorker.create({ port: GlobalWorkerOptions.workerPort });
  const task = getDocument({ data, worker });
  signal.addEventListener('abort', () => void task.destroy());
  const pdf = await task.promise;
  return Promise.all(Array.from({ length: pdf.numPages }, (_, index) => pdf.getPage(index + 1).then(describe)));
}
