// Entry of the web worker that parses documents in the browser.
import 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
