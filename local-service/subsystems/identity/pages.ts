import { answer } from '../../kit/answer.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';

/** The address under which this service was asked: what it gives out must lead back to it. */
export function ownAddress({ headers }: Pick<Exchange, 'headers'>, host: 'identity' | 'web', path: string): string {
  const scheme = headers['x-forwarded-proto'] ?? 'http';
  return `${scheme}://${headers.host}/-/${host}${path}`;
}

/** Brings a person from the web site back to the app, by the page below. */
export const backToApp = (exchange: Pick<Exchange, 'headers'>, link: string): Answer =>
  answer({
    status: 303,
    headers: { location: `${ownAddress(exchange, 'web', '/open-app')}?link=${encodeURIComponent(link)}` },
  });

/** Phones follow the link; a browser can't, so there the app's own window watches for this page and closes it. */
export const openAppRoute: Route = {
  host: 'web',
  method: 'GET',
  path: '/open-app',
  handle: ({ query }: Exchange) => {
    const link = query.get('link') ?? '';
    if (!link.startsWith('zelkrewards://'))
      return page('This link isn’t valid', '<p>Open the Zelk app to continue.</p>', 400);
    return page(
      'Return to Zelk',
      `<p>You can close this window and continue in the app.</p><a class="button" href="${escapeHtml(link)}">Open the app</a>
<script>if (/iPhone|iPad|Android/.test(navigator.userAgent)) location.replace(document.querySelector('a').href)</script>`,
    );
  },
};
