import type { Route } from '../../kit/types.ts';
import { escapeHtml, page } from '../identity/pages.ts';

/** Pages of the program's web site that the app leads to. What they say is written elsewhere. */
const PATHS = [
  '/terms/*',
  '/cardholder-agreement',
  '/legal/licenses',
  '/policies',
  '/partners/*',
  '/partner-properties',
  '/help/*',
  '/newsroom',
  '/careers',
  '/reviews',
  '/social/:network',
];

const titleOf = (path: string) => {
  const words = (path.split('/').filter(Boolean).at(-1) ?? '').replace(/\.\w+$/, '').replaceAll('-', ' ');
  return words.charAt(0).toUpperCase() + words.slice(1);
};

export const documentRoutes: Route[] = PATHS.map((path) => ({
  host: 'web',
  method: 'GET',
  path,
  handle: ({ path: asked }) => page(titleOf(asked), `<p>The web site shows ${escapeHtml(asked)} here.</p>`),
}));
