import { answer } from '../../kit/answer.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';

const STYLE = `
:root { color-scheme: light dark; font: 17px/1.5 'Hanken Grotesk', system-ui, sans-serif; }
body { margin: 0; padding: 32px 20px; background: light-dark(#f8f7f3, #0c0e14); color: light-dark(#14161d, #f3f1ea); }
main { max-width: 400px; margin: 0 auto; display: grid; gap: 20px; }
h1 { margin: 0; font-size: 28px; line-height: 1.2; }
p { margin: 0; color: light-dark(#55575f, #b3b4ba); }
form { display: grid; gap: 16px; }
label { display: grid; gap: 6px; font-size: 15px; font-weight: 500; }
input { font: inherit; padding: 12px 14px; border-radius: 12px; border: 1px solid light-dark(#8b8c92, #74767f);
  background: light-dark(#fff, #161922); color: inherit; }
button, .button { font: inherit; font-weight: 600; padding: 14px 20px; border: 0; border-radius: 999px;
  background: light-dark(#14161d, #f3f1ea); color: light-dark(#fff, #14161d); text-align: center; text-decoration: none; }
article { display: grid; gap: 4px; padding: 14px 16px; border-radius: 16px; background: light-dark(#fff, #161922); }
[role='alert'] { color: light-dark(#b3261e, #ffb4ab); }
a { color: light-dark(#1f45e0, #9db2ff); }`;

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

/** A page of the program's web site. Its parts are HTML: whatever a person wrote goes through `escapeHtml`. */
export const page = (title: string, content: string, status = 200): Answer =>
  answer({
    status,
    headers: { 'content-type': 'text/html; charset=utf-8' },
    body: `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title><style>${STYLE}</style><main><h1>${escapeHtml(title)}</h1>${content}</main></html>`,
  });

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
      return page('This link leads nowhere', '<p>Open the app yourself.</p>', 400);
    return page(
      'Return to Zelk',
      `<p>You can close this window and go on in the app.</p><a class="button" href="${escapeHtml(link)}">Open the app</a>
<script>if (/iPhone|iPad|Android/.test(navigator.userAgent)) location.replace(document.querySelector('a').href)</script>`,
    );
  },
};
