/*
 * Draws the card pictures as SVG and says which finishes each edition comes in. Other code gets a
 * picture's address from cardArtUrl, and a request for it reaches cardArtRoute, which looks up the
 * edition's colors and fills in the template.
 */
import type { CardDesign, CardProduct } from '@core/features/zelk-card/vocabulary';
import { answer, refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';

export const DESIGNS: Record<CardProduct, CardDesign[]> = {
  SAPREL: ['STANDARD_PACKAGING'],
  TOLVO: ['STANDARD_PACKAGING', 'MIRROR'],
  ELBRIN: ['STANDARD_PACKAGING', 'MIRROR'],
};

const COLORS: Record<CardProduct, [light: string, middle: string, dark: string]> = {
  SAPREL: ['#6f8cff', '#2447f0', '#101c63'],
  TOLVO: ['#6b6f78', '#2c2e34', '#0e0f12'],
  ELBRIN: ['#d9b48a', '#7d5f41', '#2d241b'],
};

/**
 * The part after /-/static has to keep matching the path of cardArtRoute.
 */
export const cardArtUrl = (product: CardProduct, design: CardDesign) => `/-/static/card-art/${product}/${design}`;

const SHEEN = '<path d="M150 0h70L110 200H40zM240 0h22L152 200h-22z" fill="#fff" opacity=".16"/>';

export const cardArtRoute: Route = {
  host: 'static',
  method: 'GET',
  path: '/card-art/:product/:design',
  handle: ({ params }) => {
    // Searching the entries, not indexing with the raw parameter, means inherited names such as
    // constructor get a 404 too.
    const colors = Object.entries(COLORS).find(([product]) => product === params.product)?.[1];
    if (!colors) throw refuse({ status: 404, code: 'NOT_FOUND' });
    const [light, middle, dark] = colors;
    const body = `<svg xmlns="http://www.w3.org/2000/svg" width="340" height="200" viewBox="0 0 340 200" preserveAspectRatio="none">
<radialGradient id="face" cx=".96" cy="0" r="1.2"><stop stop-color="${light}"/><stop offset=".38" stop-color="${middle}"/><stop offset="1" stop-color="${dark}"/></radialGradient>
<rect width="340" height="200" fill="url(#face)"/>${params.design === 'MIRROR' ? SHEEN : ''}
<rect x="22" y="72" width="40" height="30" rx="6" fill="#fff" opacity=".35"/></svg>`;
    // Browsers may keep a picture for 86,400 seconds, so changed colors can take a day to show.
    return answer({
      status: 200,
      body,
      headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
    });
  },
};
