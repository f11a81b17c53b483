import type { Html } from './html';

/** A4 portrait, in points. */
export const PAGE = { width: 595, height: 842, margin: 20 };

/** The policy comes first, so that nothing in `content` can run a script or load a remote address. */
export const toPrintableDocument = (content: Html) => `<!doctype html><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; style-src 'unsafe-inline'; img-src data:">
<meta name="viewport" content="width=device-width">
<style>
  @page { size: A4; margin: ${PAGE.margin}pt }
  body { margin: 0; font: 14px/1.45 Helvetica, Arial, sans-serif; color: #15181f; -webkit-print-color-adjust: exact }
  table { width: 100%; border-collapse: collapse }
  tr, img { break-inside: avoid }
</style>${content}`;
