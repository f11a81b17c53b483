/*
 * Follows PDFs through the gallery: made from HTML and shown in the viewer, saved as a download,
 * fetched from the service, and printed from hostile markup. The contents are checked as text, as
 * pixels on the canvas and as a parsed file, since a document could be right in one form and empty
 * in another. The last journey bundles the kit's source with esbuild and runs it in the open page,
 * then looks for effects that must not have happened.
 */
import assert from 'node:assert/strict';
import { readFile } from 'node:fs/promises';
import { buildSync } from 'esbuild';
import { PDFDocument } from 'pdf-lib';
import { journey } from '../lib/journey.ts';

journey('A PDF is made from HTML, read in the viewer and saved', async ({ app, page }) => {
  await app.open('/gallery/pdf');
  // In this form ú and ñ are a letter plus a separate accent, while Ł does not split. The document
  // is expected to show the accents joined, Ł as a plain L and the tags as ordinary text.
  await app.fill('Name on the document', 'Łucja <b>Núñez</b>'.normalize('NFD'));
  await app.press('Make a PDF');
  await app.see('Payment history.pdf · 2 pages');

  const viewer = page.getByRole('document', { name: 'Payment history.pdf' });
  const text = (await viewer.innerText()).replace(/\s+/g, ' ');
  assert.match(text, /Prepared for Lucja <b>Núñez<\/b>/);
  // The same amount stands in 36 rows spread over two pages, so the count reveals a row cut off or
  // repeated at the break.
  assert.equal(text.match(/\$2,140\.00/g)?.length, 36, 'no row is lost or doubled at the page break');
  // There is ink in the lower half of the first page.
  await page.waitForFunction(() => {
    const canvas = document.querySelector('canvas');
    const pixels = canvas?.getContext('2d')?.getImageData(0, canvas.height / 2, canvas.width, canvas.height / 2).data;
    // Pixels come as four values: red, green, blue and opacity. An unpainted canvas also has red
    // 0, so the opacity of 255 is what sets ink apart from nothing.
    return pixels?.some((value, index) => index % 4 === 0 && value < 128 && pixels[index + 3] === 255);
  });
  await app.checkScreen('the PDF viewer');

  const saving = page.waitForEvent('download');
  await app.press('Share');
  const download = await saving;
  assert.equal(download.suggestedFilename(), 'Payment history.pdf');
  const saved = await PDFDocument.load(await readFile(await download.path()));
  // This is A4 in points.
  assert.deepEqual(saved.getPage(0).getSize(), { width: 595, height: 842 });
});

journey('A statement from the service opens, after a download that failed', async ({ app, service }) => {
  await app.open('/gallery/pdf');
  await service.refuse('/kit-demos/statement.pdf', { status: 500, code: 'INTERNAL_ERROR' });
  await app.press('Get a statement');
  await app.see('We couldn’t open this document.');

  // The second round shows that a statement can be opened again after it has been opened once.
  for (let opening = 0; opening < 2; opening++) {
    await app.press('Get a statement');
    await app.see('Statement.pdf · 2 pages');
    await app.see('Page 2 of 2');
  }
});

/** No screen prints such markup, so the kit is bundled and called directly. */
const PRINT_UNSAFE_MARKUP = `
  import { html } from './html';
  import { renderHtml } from './render-html.web';
  globalThis.printed = renderHtml(html\`<p>Terms</p>
    <script>parent.document.title = 'ran'</script>
    <img src="/-/partner/kit-demos/terms" onerror="parent.document.title = 'ran'">
    <link rel="stylesheet" href="/-/partner/kit-demos/terms">\`).then((bytes) => bytes.length);`;

journey('Printing runs no script and loads no address', async ({ app, page, service }) => {
  // The blocked script and addresses are reported as errors by the browser, which here are the
  // wanted result.
  app.expectError(/Content Security Policy|Blocked script execution/);
  await app.open('/gallery/pdf');
  // The code has no file of its own, so its relative imports need a folder to start from.
  const stdin = { contents: PRINT_UNSAFE_MARKUP, resolveDir: `${__dirname}/../../platform/pdf` };
  const [bundle] = buildSync({ stdin, bundle: true, write: false }).outputFiles;
  await page.evaluate(bundle?.text ?? '');

  // The page holds a promise of the byte count, and evaluate waits for it. The checks below mean
  // something only once printing is done.
  assert.ok(Number(await page.evaluate('printed')) > 0);
  assert.notEqual(await page.title(), 'ran');
  assert.deepEqual(await service.requests('GET', '/kit-demos/terms'), []);
});
