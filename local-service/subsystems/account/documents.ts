import { escapeHtml, page } from '../../kit/page.ts';
import type { Route } from '../../kit/types.ts';

/** Pages of the website that the app links to. The demo has no text for them. */
const PATHS = [
  '/terms/*',
  '/cardholder-agreement',
  '/legal/*',
  '/privacy',
  '/policies',
  '/partners/*',
  '/partner-properties',
  '/newsroom',
  '/careers',
  '/reviews',
  '/social/:network',
];

const titleOf = (path: string) => {
  const words = (path.split('/').filter(Boolean).at(-1) ?? '').replace(/\.\w+$/, '').replaceAll('-', ' ');
  const title = words.charAt(0).toUpperCase() + words.slice(1);
  return path.startsWith('/terms/') && !/terms/i.test(title) ? `${title} terms` : title;
};

const placeholder = (path: string) => `<div class="card"><div><strong>This is a placeholder</strong>
<p>The demo doesn’t include this page’s text. On Zelk’s website, you’d find it at ${escapeHtml(path)}.</p></div></div>
<a class="button secondary" href="/-/web/help">Visit the Help Center</a>`;

const HELP_TOPICS = [
  ['How do I pay my rent?', 'Open the Rent tab and tap Pay rent. You’ll see any fee before you confirm.'],
  ['How do I earn points?', 'Pay rent through Zelk, use your Zelk Card, or pay with a linked card at nearby spots.'],
  ['How do I add a card or bank account?', 'Open the Wallet tab and tap Add.'],
  [
    'Where is my sign-in code?',
    'This demo doesn’t send texts or emails. Find your code in <a href="/-/web/messages">Messages</a>.',
  ],
  ['Will I be charged?', 'No. Payments in this demo are simulated, and no money moves.'],
];

const HELP = `<p>Quick answers to common questions.</p><div class="card">${HELP_TOPICS.map(
  ([question, reply]) => `<details><summary>${question}</summary><p>${reply}</p></details>`,
).join('')}</div>`;

export const documentRoutes: Route[] = [
  {
    host: 'web',
    method: 'GET',
    path: '/help/requests/new',
    handle: ({ path }) => page('Send a request', placeholder(path)),
  },
  { host: 'web', method: 'GET', path: '/help/*', handle: () => page('Help Center', HELP) },
  ...PATHS.map(
    (path): Route => ({
      host: 'web',
      method: 'GET',
      path,
      handle: ({ path: asked }) => page(titleOf(asked), placeholder(asked)),
    }),
  ),
];
