/*
 * Answers requests for map tiles, reading scheme, zoom, column and row from the path and returning
 * the drawn SVG with a day of public caching.
 */
import { answer, refuse } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { drawTile } from './draw.ts';
import { createTile, type Scheme } from './tile.ts';

const MAX_ZOOM = 20;
const TILE_PATH = /^(light|dark)\/(\d+)\/(\d+)\/(\d+)\.svg$/;

export const tileRoutes: Route[] = [
  {
    host: 'static',
    method: 'GET',
    path: '/tiles/*',
    handle: ({ params }) => {
      const [, scheme, ...numbers] = TILE_PATH.exec(params['*'] ?? '') ?? [];
      const [zoom = 0, column = 0, row = 0] = numbers.map(Number);
      // A zoom has 2 ** zoom columns and rows, counted from 0: at zoom 3 the last is 7. A path
      // that doesn't match leaves scheme undefined.
      if (!scheme || zoom > MAX_ZOOM || Math.max(column, row) >= 2 ** zoom) {
        throw refuse({ status: 404, code: 'NO_SUCH_TILE' });
      }
      return answer({
        status: 200,
        body: drawTile(createTile(scheme as Scheme, zoom, column, row)),
        headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
      });
    },
  },
];
