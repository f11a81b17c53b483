/*
 * Serves every motif as an SVG under its own path, with the seed as the last part. The size comes
 * from the query or, failing that, from the motif.
 */
import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { MOTIFS, type Motif, type PictureSize } from './catalog.ts';
import { draw } from './draw.ts';

const SQUARE: PictureSize = { width: 400, height: 400 };
const LARGEST_SIDE = 4000;

function defaultSizeOf(motif: Motif): PictureSize {
  // Must come first, or the pattern below would make it a square like other logos.
  if (motif === 'logo/wordmark') return { width: 600, height: 200 };
  if (motif.startsWith('card/')) return { width: 634, height: 400 };
  return /^(product|goods|logo|portrait|icon)\//.test(motif) ? SQUARE : { width: 600, height: 400 };
}

function sizeOf(motif: Motif, query: URLSearchParams): PictureSize {
  const [width, height] = [Number(query.get('w')), Number(query.get('h'))];
  // Both sides must pass. A missing one becomes 0 and text becomes NaN, so `w=300` alone gives the
  // default size.
  const isUsable = [width, height].every((side) => side >= 1 && side <= LARGEST_SIDE);
  return isUsable ? { width, height } : defaultSizeOf(motif);
}

/** One route for each kind, so an unknown kind is an unknown path: it answers 501 and fails the journey. */
export const pictureRoutes: Route[] = MOTIFS.map((motif) => ({
  host: 'pictures',
  method: 'GET',
  path: `/${motif}/:seed`,
  handle: ({ params, query }) =>
    answer({
      status: 200,
      body: draw(motif, params.seed ?? '', sizeOf(motif, query)),
      headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
    }),
}));
