/** The prebuilt bundle, which is one module for the bundler where the package's entry is 150. */
declare module 'pdf-lib/dist/pdf-lib.esm.min.js' {
  export * from 'pdf-lib';
}

declare module 'pdfjs-dist/legacy/build/pdf.worker.min.mjs';
