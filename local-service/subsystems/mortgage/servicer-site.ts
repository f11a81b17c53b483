import { randomUUID } from 'node:crypto';
import { formatCents } from '@core/services/format/money';
import { answer, refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { escapeHtml, partnerPage } from '../../kit/page.ts';
import type { Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { ownAddress } from '../identity/pages.ts';
import { homeOf } from '../residence/homes.ts';
import { installmentParts, type Loan, loanOf } from './loan.ts';

export const SERVICER = { name: 'UWM', hue: 24 };
const LIFE_MS = MINUTE_MS;

const written = (date: string, day?: 'numeric') =>
  new Date(date).toLocaleDateString('en-US', { timeZone: 'UTC', year: 'numeric', month: 'long', day });

const paragraphs = (...lines: string[]) => lines.map((line) => `<p>${escapeHtml(line)}</p>`).join('');

const PAGES: Record<string, (loan: Loan) => [title: string, content: string]> = {
  Home: (loan) => [`Loan #${loan.number}`, paragraphs(`Principal balance: ${formatCents(loan.principalCents)}`)],
  Documents: (loan) => [
    'Documents',
    paragraphs(
      ...loan.payments
        .filter(({ status, installment }) => status === 'completed' && installment)
        .slice(-6)
        .reverse()
        .map(({ installment = '' }) => `${written(installment)} statement`),
    ),
  ],
  Payoff: (loan) => [
    'Payoff estimate',
    paragraphs(
      `${formatCents(loan.principalCents + installmentParts(loan).interest)} pays off this loan through ${written(loan.nextDue, 'numeric')}.`,
      'Call Customer Care for an official payoff statement.',
    ),
  ],
  AccountSettings: () => ['Account settings', paragraphs('Paperless statements are on.')],
  SecureMessaging: () => ['Messages', paragraphs('You have no new messages.')],
};

const tickets = piece('mortgage.tickets', () => new Map<string, { loan: Loan; page: string; expiresAt: number }>());

const LOGO = `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="40" viewBox="0 0 120 40"><rect width="120" height="40" rx="8" fill="#8A4B1F"/><path d="M14 22l11-10 11 10v8H14z" fill="#fff"/><text x="44" y="28" font-family="sans-serif" font-size="22" font-weight="700" fill="#fff">UWM</text></svg>`;

/** The servicer's own site, which the app opens signed in through an address that works once. */
export const servicerSiteRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/mortgage/sso-start',
    handle: (request) => {
      const { world, memberId, query, now } = request;
      const page = query.get('redirectionPage') ?? '';
      if (!Object.hasOwn(PAGES, page)) throw refuse({ status: 400, code: 'UNKNOWN_PAGE' });
      const id = randomUUID();
      const loan = loanOf(world, memberId, homeOf(world, memberId)?.loanUuid);
      tickets(world).set(id, { loan, page, expiresAt: now().getTime() + LIFE_MS });
      return { url: ownAddress(request, 'web', `/servicer/${id}`) };
    },
  },
  {
    host: 'web',
    method: 'GET',
    path: '/servicer/:secret',
    handle: ({ world, params: { secret = '' }, now }) => {
      const ticket = tickets(world).get(secret);
      tickets(world).delete(secret);
      const shown = ticket && ticket.expiresAt > now().getTime() ? PAGES[ticket.page]?.(ticket.loan) : undefined;
      const [title, content] = shown ?? ['This page has expired', paragraphs('Go back to the app and open it again.')];
      return partnerPage(SERVICER, title, content);
    },
  },
  {
    host: 'static',
    method: 'GET',
    path: '/mortgage/:size/servicer.svg',
    auth: false,
    handle: () => answer({ status: 200, body: LOGO, headers: { 'content-type': 'image/svg+xml' } }),
  },
];
