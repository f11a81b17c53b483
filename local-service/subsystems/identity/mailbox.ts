import type { Exchange, Route } from '../../kit/types.ts';
import { type Message, messages } from './messages.ts';
import { escapeHtml, page } from './pages.ts';

const KINDS: Record<Message['channel'], string> = { SMS: 'Text', VOICE: 'Call', EMAIL: 'Email' };

const show = ({ channel, to, text, link }: Message) =>
  `<article><p>${KINDS[channel]} to ${escapeHtml(to)}</p><strong>${escapeHtml(text)}</strong>${
    link ? `<a href="${escapeHtml(link)}" target="_blank">Open the link</a>` : ''
  }</article>`;

/** Whoever tries the app by hand has none of the members' phones and mailboxes: here is what they would hold. */
export const mailboxRoutes: Route[] = [
  {
    host: 'web',
    method: 'GET',
    path: '/messages',
    testOnly: true,
    handle: ({ world }: Exchange) => {
      const newestFirst = [...messages(world)].reverse();
      const list = newestFirst.map(show).join('') || '<p>Codes and links appear here once the app asks for one.</p>';
      return page('Messages', `<meta http-equiv="refresh" content="3">${list}`);
    },
  },
];
