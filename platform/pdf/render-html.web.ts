import {
  PDFDocument,
  type PDFFont,
  type PDFPage,
  rgb,
  StandardFonts,
  setCharacterSqueeze,
} from 'pdf-lib/dist/pdf-lib.esm.min.js';
import { measureShapes, type Shape } from './measure-layout.web';
import { PAGE, toPrintableDocument } from './page';
import { type Span, splitIntoPages } from './page-breaks';
import type { RenderHtml } from './types';

const POINTS_PER_PIXEL = 0.75;
const CONTENT_WIDTH = (PAGE.width - 2 * PAGE.margin) / POINTS_PER_PIXEL;
const CONTENT_HEIGHT = (PAGE.height - 2 * PAGE.margin) / POINTS_PER_PIXEL;
const LOOKALIKES: Record<string, string> = { '−': '-', '→': '->', Ł: 'L', ł: 'l' };

async function layOut(markup: string) {
  const frame = document.createElement('iframe');
  // Without `allow-scripts` the page can be measured but can't run anything.
  frame.setAttribute('sandbox', 'allow-same-origin');
  frame.setAttribute('scrolling', 'no');
  frame.style.cssText = `position:fixed;left:-200vw;width:${CONTENT_WIDTH}px;border:0;opacity:0`;
  frame.inert = true;
  frame.srcdoc = markup;
  try {
    await new Promise((resolve) => {
      frame.onload = resolve;
      document.body.append(frame);
    });
    const { body } = frame.contentDocument as Document;
    const shapes = measureShapes(body);
    const rows = Array.from(body.querySelectorAll('tr'), (row) => row.getBoundingClientRect());
    const content = shapes.filter(({ kind }) => kind !== 'fill');
    const height = content.reduce((lowest, { bottom }) => Math.max(lowest, bottom), 0);
    return { shapes, pages: splitIntoPages(height, CONTENT_HEIGHT, [...rows, ...content]) };
  } finally {
    frame.remove();
  }
}

function paint(cssColor: string) {
  const [red = 0, green = 0, blue = 0, opacity] = cssColor.match(/[\d.]+/g)?.map(Number) ?? [];
  return { color: rgb(red / 255, green / 255, blue / 255), opacity };
}

/** The standard fonts only have Western European characters and throw on any other. */
function encodable(text: string, font: PDFFont): string {
  const known = font.getCharacterSet();
  const has = (character: string) => known.includes(character.codePointAt(0) ?? 0);
  const replace = (character: string) => LOOKALIKES[character] ?? [...character.normalize('NFD')].find(has) ?? '?';
  // Some keyboards type an accent as a character of its own.
  return [...text.normalize()].map((character) => (has(character) ? character : replace(character))).join('');
}

async function draw(page: PDFPage, slice: Span, shape: Shape, fonts: { regular: PDFFont; bold: PDFFont }) {
  const x = PAGE.margin + shape.left * POINTS_PER_PIXEL;
  const width = (shape.right - shape.left) * POINTS_PER_PIXEL;
  const yOf = (pixel: number) => PAGE.height - PAGE.margin - (pixel - slice.top) * POINTS_PER_PIXEL;

  if (shape.kind === 'fill') {
    const [top, y] = [yOf(Math.max(shape.top, slice.top)), yOf(Math.min(shape.bottom, slice.bottom))];
    if (top > y) page.drawRectangle({ x, y, width, height: top - y, ...paint(shape.color) });
    return;
  }
  const middle = (shape.top + shape.bottom) / 2;
  if (middle < slice.top || middle >= slice.bottom) return;
  if (shape.kind === 'image') {
    const y = yOf(shape.bottom);
    page.drawImage(await page.doc.embedPng(shape.png), { x, y, width, height: yOf(shape.top) - y });
    return;
  }
  const font = shape.isBold ? fonts.bold : fonts.regular;
  const text = encodable(shape.text, font);
  const size = shape.size * POINTS_PER_PIXEL;
  // The browser may have measured with another font, so the line is fitted to the room it took there.
  page.pushOperators(setCharacterSqueeze((100 * width) / (font.widthOfTextAtSize(text, size) || width)));
  page.drawText(text, { x, y: yOf(middle + shape.size * 0.35), font, size, ...paint(shape.color) });
}

/** Browsers can't print to a file, so the markup is laid out off screen and redrawn as real PDF text and shapes. */
export const renderHtml: RenderHtml = async (content) => {
  const { shapes, pages } = await layOut(toPrintableDocument(content));
  const pdf = await PDFDocument.create();
  const fonts = {
    regular: await pdf.embedFont(StandardFonts.Helvetica),
    bold: await pdf.embedFont(StandardFonts.HelveticaBold),
  };
  for (const slice of pages) {
    const page = pdf.addPage([PAGE.width, PAGE.height]);
    for (const shape of shapes) await draw(page, slice, shape, fonts);
  }
  return new Uint8Array(await pdf.save());
};
