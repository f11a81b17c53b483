import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { answer } from './answer.ts';
import type { Answer, Route } from './types.ts';

const STYLE = readFileSync(join(__dirname, 'page.css'), 'utf8');

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

/** An HTML document with the app's look. `page.css` styles plain elements, `.button`, `.secondary` and `.card`. */
export const htmlDocument = (title: string, body: string, status = 200): Answer =>
  answer({
    status,
    headers: { 'content-type': 'text/html; charset=utf-8' },
    body: `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeHtml(title)}</title><style>${STYLE}</style><body>${body}</body></html>`,
  });

const main = (title: string, content: string) => `<main><h1>${escapeHtml(title)}</h1>${content}</main>`;

/** A page of Zelk's website. `content` is HTML: pass anything from a request or a record through `escapeHtml`. */
export const page = (title: string, content: string, status = 200): Answer =>
  htmlDocument(title, `<header class="wordmark">zelk</header>${main(title, content)}`, status);

export interface Partner {
  name: string;
  /** Hue of its logo and buttons, 0 to 360 in OKLCH. The lightness is fixed, so that text on them stays readable. */
  hue: number;
}

/** A simulated partner's page. `failures` are links or buttons, as HTML, that are folded under "Simulate". */
export function partnerPage({ name, hue }: Partner, title: string, content: string, failures = ''): Answer {
  const simulate = failures && `<details class="simulate"><summary>Simulate</summary><div>${failures}</div></details>`;
  return htmlDocument(
    title,
    `<style>:root { --primary: light-dark(oklch(0.45 0.1 ${hue}), oklch(0.8 0.1 ${hue})); --accent: var(--primary) }</style>
<header><span class="logo" aria-hidden="true">${escapeHtml(name.charAt(0))}</span>${escapeHtml(name)}<span class="badge">Simulated</span></header>
${main(title, content + simulate)}`,
  );
}

/** The fonts that `page.css` loads. */
export const fontRoutes: Route[] = ['400Regular', '600SemiBold'].map((weight) => ({
  host: 'static',
  method: 'GET',
  path: `/fonts/${weight}.ttf`,
  handle: () =>
    answer({
      status: 200,
      headers: { 'content-type': 'font/ttf', 'cache-control': 'public, max-age=86400' },
      body: readFileSync(require.resolve(`@expo-google-fonts/hanken-grotesk/${weight}/HankenGrotesk_${weight}.ttf`)),
    }),
}));
