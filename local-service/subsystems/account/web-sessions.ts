/*
 * Takes a member from the app to a page on the web site and back again. The app asks for an
 * address, and a ticket under a random id remembers who asked, for which page and where to return.
 * Opening the address marks the ticket as open and shows the form. Sending the form uses the
 * ticket up and leads back to the app, so the form only works after the page was opened.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { backToApp, ownAddress } from '../identity/pages.ts';
import { findMember } from '../identity/people.ts';
import { attemptClaim, claimAnswers, claimPage } from '../mortgage/claim.ts';

interface Ticket {
  memberId: string;
  target: z.infer<typeof wish>['target'];
  redirectUri: string;
  expiresAt: number;
  isOpen: boolean;
}

/**
 * Limits the time until the page is opened. Sending the form doesn't look at it again.
 */
const LIFE_MS = MINUTE_MS;

const tickets = piece('account.webSessions', () => new Map<string, Ticket>());

/**
 * The way back has to start with the app's own scheme, so a web address is refused, and so are
 * unknown fields.
 */
const wish = z.strictObject({
  target: z.enum(['CARD_APPLICATION', 'MORTGAGE_CLAIM']),
  redirectUri: z.string().startsWith('zelkrewards://'),
});

const OVER = page('This page has expired', '<p>Go back to the app and open it again.</p>', 410);

/** A member of the app is signed in to the web site by an address that works once. */
export const webSessionRoutes: Route[] = [
  {
    host: 'identity',
    method: 'POST',
    path: '/web-sessions',
    auth: true,
    body: wish,
    handle: (exchange: Exchange<z.infer<typeof wish>>) => {
      const { world, memberId, now, body } = exchange;
      const id = randomUUID();
      tickets(world).set(id, { ...body, memberId, expiresAt: now().getTime() + LIFE_MS, isOpen: false });
      return { address: ownAddress(exchange, 'web', `/app-session/${id}`) };
    },
  },
  {
    host: 'web',
    method: 'GET',
    path: '/app-session/:secret',
    handle: ({ world, params, now }) => {
      const ticket = tickets(world).get(params.secret ?? '');
      // Opening it a second time, or exactly at the end of the minute, already gives the expired
      // page.
      if (!ticket || ticket.isOpen || ticket.expiresAt <= now().getTime()) return OVER;
      ticket.isOpen = true;
      const name = findMember(world, ticket.memberId)?.firstName ?? '';
      if (ticket.target === 'MORTGAGE_CLAIM') return claimPage(name);
      return page(
        'Apply for the Zelk Card',
        `<p>You’re signed in as ${escapeHtml(name)}.</p><form method="post"><button>Done</button></form>`,
      );
    },
  },
  {
    host: 'web',
    method: 'POST',
    path: '/app-session/:secret',
    body: claimAnswers.optional(),
    handle: (exchange: Exchange<z.infer<typeof claimAnswers> | undefined>) => {
      const ticket = tickets(exchange.world).get(exchange.params.secret ?? '');
      // Deleted before the check, so even a form sent too early uses up the ticket, and a second
      // sending finds none.
      tickets(exchange.world).delete(exchange.params.secret ?? '');
      if (!ticket?.isOpen) return OVER;
      const { world, body, path } = exchange;
      // Only a mortgage claim with answers can give a message. It then travels back in the query,
      // along with this page's address.
      const message = ticket.target === 'MORTGAGE_CLAIM' && body && attemptClaim(world, ticket.memberId, body);
      const query = message ? `?${new URLSearchParams({ message, from: ownAddress(exchange, 'web', path) })}` : '';
      return backToApp(exchange, ticket.redirectUri + query);
    },
  },
];
