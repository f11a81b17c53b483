import type { PDFFont } from 'pdf-lib';
import { answer } from '../../kit/answer.ts';
import type { Answer } from '../../kit/types.ts';

export type PdfBlock =
  | { heading: string }
  | { paragraph: string }
  /** Ruled lines with a label at the left and a value at the right. */
  | { rows: [label: string, value: string][] };

export interface PdfContent {
  title: string;
  subtitle?: string;
  blocks: PdfBlock[];
}

const PAGE = { width: 595, height: 842, margin: 48 };
const TEXT_WIDTH = PAGE.width - 2 * PAGE.margin;
const LOOKALIKES: Record<string, string> = { '−': '-', '→': '->', Ł: 'L', ł: 'l' };

/** The standard fonts only have Western European characters and throw on any other. */
function encodable(text: string, font: PDFFont): string {
  const known = new Set(font.getCharacterSet());
  const has = (character: string) => known.has(character.codePointAt(0) ?? 0);
  const replace = (character: string) => LOOKALIKES[character] ?? [...character.normalize('NFD')].find(has) ?? '?';
  return [...text.replace(/\s/g, ' ')].map((character) => (has(character) ? character : replace(character))).join('');
}

function wrap(text: string, font: PDFFont, size: number, width: number): string[] {
  const lines: string[] = [];
  for (const word of encodable(text, font).split(' ')) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length > 0 && font.widthOfTextAtSize(longer, size) <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

/** Lays out a statement, lease or receipt on as many A4 pages as it needs. */
export async function renderPdf({ title, subtitle, blocks }: PdfContent): Promise<Uint8Array> {
  // Loaded on first use, to keep the service's start fast.
  const { PDFDocument, StandardFonts, rgb } = await import('pdf-lib');
  const pdf = await PDFDocument.create();
  pdf.setTitle(title);
  const regular = await pdf.embedFont(StandardFonts.Helvetica);
  const bold = await pdf.embedFont(StandardFonts.HelveticaBold);
  const [ink, muted, rule] = [rgb(0.08, 0.09, 0.12), rgb(0.36, 0.38, 0.42), rgb(0.87, 0.85, 0.8)];
  const right = PAGE.width - PAGE.margin;

  let page = pdf.addPage([PAGE.width, PAGE.height]);
  let y = PAGE.height - PAGE.margin;

  function makeRoom(height: number) {
    if (y - height >= PAGE.margin + 12) return;
    page = pdf.addPage([PAGE.width, PAGE.height]);
    y = PAGE.height - PAGE.margin;
  }

  function write(text: string, { font = regular, size = 12, color = ink, width = TEXT_WIDTH } = {}) {
    for (const line of wrap(text, font, size, width)) {
      makeRoom(size * 1.5);
      y -= size * 1.5;
      page.drawText(line, { x: PAGE.margin, y, font, size, color });
    }
  }

  function writeRow([label, value]: [string, string]) {
    const text = encodable(value, bold);
    const valueWidth = bold.widthOfTextAtSize(text, 12);
    write(label, { width: TEXT_WIDTH - valueWidth - 16 });
    page.drawText(text, { x: right - valueWidth, y, font: bold, size: 12, color: ink });
    y -= 10;
    page.drawLine({ start: { x: PAGE.margin, y }, end: { x: right, y }, thickness: 0.5, color: rule });
  }

  write('zelk', { font: bold, size: 16, color: rgb(0.14, 0.28, 0.94) });
  write(title, { font: bold, size: 26 });
  if (subtitle) write(subtitle, { color: muted });
  for (const block of blocks) {
    y -= 8;
    if ('rows' in block) block.rows.forEach(writeRow);
    else if ('paragraph' in block) write(block.paragraph);
    else {
      // A heading stays with the first lines under it.
      makeRoom(80);
      y -= 10;
      write(block.heading, { font: bold, size: 15 });
    }
  }
  for (const [index, each] of pdf.getPages().entries()) {
    const footer = `Page ${index + 1} of ${pdf.getPageCount()}`;
    each.drawText(footer, { x: PAGE.margin, y: 32, font: regular, size: 9, color: muted });
  }
  return pdf.save();
}

/** What a route returns to serve a document. */
export const pdfAnswer = async (content: PdfContent): Promise<Answer> =>
  answer({ status: 200, body: await renderPdf(content), headers: { 'content-type': 'application/pdf' } });
