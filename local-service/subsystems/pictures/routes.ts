import { answer } from '../../kit/answer.ts';
import type { Route } from '../../kit/types.ts';
import { draw } from './draw.ts';

export const pictureRoutes: Route[] = [
  {
    host: 'pictures',
    method: 'GET',
    path: '/:subject/*',
    handle: ({ params, query }) =>
      answer({
        status: 200,
        body: draw({
          subject: params.subject ?? '',
          variant: params['*'] ?? '',
          width: Number(query.get('w')) || 600,
          height: Number(query.get('h')) || 400,
        }),
        headers: { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' },
      }),
  },
];
