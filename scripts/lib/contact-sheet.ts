/*
 * Embeds the pictures in HTML as data URLs, has one browser page render them batch by batch, and
 * saves a full-page screenshot of each batch under a numbered name. The browser stays open for the
 * caller; only the page made here is closed.
 */
import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { Browser } from 'playwright-core';

const COLUMNS = 6;
const PICTURES_PER_SHEET = 12;
const PICTURE_WIDTH = 320;
const GAP = 16;

const figure = (path: string) => `<figure>
  <img src="data:image/png;base64,${readFileSync(path).toString('base64')}">
  <figcaption>${basename(path, '.png').replace(/[<&]/g, '')}</figcaption>
</figure>`;

/** Lays screenshots side by side, twelve to a sheet, as `<target>-1.png`, `<target>-2.png` and so on. */
export async function makeContactSheets(browser: Browser, pictures: string[], target: string): Promise<string[]> {
  // Four pictures give 4 * 336 + 16 = 1360 pixels, so a single short row leaves no empty columns.
  const columns = Math.min(COLUMNS, pictures.length);
  const page = await browser.newPage({ viewport: { width: columns * (PICTURE_WIDTH + GAP) + GAP, height: 100 } });
  const sheets: string[] = [];
  for (let first = 0; first < pictures.length; first += PICTURES_PER_SHEET) {
    await page.setContent(`<style>
      body { margin: ${GAP}px; display: flex; flex-wrap: wrap; gap: ${GAP}px; background: #d3cdc2; font: 13px sans-serif }
      figure { margin: 0; width: ${PICTURE_WIDTH}px; overflow-wrap: anywhere }
      img { width: 100%; border-radius: 12px }
    </style>${pictures
      .slice(first, first + PICTURES_PER_SHEET)
      .map(figure)
      .join('')}`);
    const path = `${target}-${sheets.length + 1}.png`;
    // The viewport is only 100 pixels high; `fullPage` takes in the rows below it.
    await page.screenshot({ path, fullPage: true });
    sheets.push(path);
  }
  await page.close();
  return sheets;
}
