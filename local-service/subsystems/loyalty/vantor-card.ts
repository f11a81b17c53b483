import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';

export const VANTOR_CARD_PATH = '/vantor-card';

const PAGE = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>The Vantor card</title>
<style>
  body { margin: 0; height: 100vh; overflow: hidden; display: grid; place-items: center; background: #0c0f2e; }
  svg { width: 216px; margin-top: 16px; transform: perspective(700px) rotateX(12deg) rotateY(-14deg) rotateZ(-3deg); }
</style>
<svg viewBox="0 0 216 136" role="img" aria-label="A midnight-blue card with a gold emblem">
  <linearGradient id="face" x2="1" y2="1"><stop stop-color="#343c86"/><stop offset="1" stop-color="#12163f"/></linearGradient>
  <rect x=".5" y=".5" width="215" height="135" rx="12" fill="url(#face)" stroke="#c6a566"/>
  <g fill="none" stroke="#c6a566">
    <circle cx="160" cy="54" r="32" opacity=".3"/><circle cx="160" cy="54" r="24" opacity=".6"/>
    <path d="M149 45l11 21 11-21" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round"/>
  </g>
  <rect x="20" y="42" width="28" height="21" rx="4" fill="#c6a566"/>
  <text x="20" y="116" fill="#ede4d0" font-family="system-ui, sans-serif" font-size="12" letter-spacing="4">VANTOR</text>
</svg>
</html>`;

export const vantorCardRoute: Route = {
  host: 'static',
  method: 'GET',
  path: VANTOR_CARD_PATH,
  auth: false,
  handle: () => answer({ status: 200, body: PAGE, headers: { 'content-type': 'text/html; charset=utf-8' } }),
};
