import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import { page } from '../../kit/page.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';
import type { Member } from '../start/members.ts';
import { type Action, actions, actionUrl, findAction, openAction } from './actions.ts';
import { inviteToJoin, sendMessage } from './messages.ts';
import { ownAddress } from './pages.ts';
import { findByLogin, findMember } from './people.ts';
import { proveAgain, signIn } from './sessions.ts';

type Asking = Pick<Exchange, 'world' | 'now' | 'headers'>;

const login = z.strictObject({ loginId: z.string() });
const completion = z.strictObject({ loginId: z.string().optional() });

/** E-mails a link and gives the two addresses by which the app follows it. */
export function sendLink(asking: Asking, to: string, id: string, { secret, memberId }: Action) {
  const link = ownAddress(asking, 'web', `/magic-link/${secret}`);
  if (memberId) {
    sendMessage(asking.world, { channel: 'EMAIL', to, text: 'Open this link to continue in the Zelk app.', link });
  } else inviteToJoin(asking.world, to, 'EMAIL');
  return {
    actionUrl: actionUrl(asking, id),
    pollingUrl: ownAddress(asking, 'identity', `/magic-links/${id}/status`),
  };
}

/** These answers have the identity server's own form, a name and a description. */
const refused = (error: string, description: string, status = 400): Answer =>
  answer({ status, body: { error, error_description: description } });

const bySecret = ({ world }: Asking, secret: string) =>
  [...actions(world).values()].find((action) => action.secret === secret);

const isOver = ({ expiresAt }: Action, { now }: Asking) => expiresAt <= now().getTime();

function complete(exchange: Exchange<z.infer<typeof completion>>): Answer {
  const { id, action } = findAction(exchange, actionUrl(exchange, exchange.params.id ?? ''));
  if (!action.isConfirmed) return refused('too_early', 'The link hasn’t been opened yet.');
  const member = findMember(exchange.world, action.memberId ?? '') as Member;
  if (action.purpose === 'step-up') {
    if (exchange.memberId !== member.id) return refused('invalid_user', 'This link is for a different account.');
    actions(exchange.world).delete(id);
    return proveAgain(exchange);
  }
  if (findByLogin(exchange.world, exchange.body.loginId ?? '')?.id !== member.id) {
    return refused('invalid_user', 'This link is for a different account.');
  }
  actions(exchange.world).delete(id);
  return signIn(exchange, member);
}

const EXPIRED = page('This link has expired', '<p>Go back to the app and ask for a new one.</p>', 410);

export const magicLinkRoutes: Route[] = [
  {
    host: 'identity',
    method: 'POST',
    path: '/public/magic-links',
    body: login,
    handle: (exchange: Exchange<z.infer<typeof login>>) => {
      const { loginId } = exchange.body;
      const { id, action } = openAction(exchange, 'sign-in', findByLogin(exchange.world, loginId)?.id);
      return sendLink(exchange, loginId, id, action);
    },
  },
  {
    host: 'identity',
    method: 'POST',
    path: '/magic-links',
    auth: true,
    handle: (exchange: Exchange) => {
      const { email } = findMember(exchange.world, exchange.memberId) as Member;
      const { id, action } = openAction(exchange, 'step-up', exchange.memberId);
      return sendLink(exchange, email, id, action);
    },
  },
  {
    host: 'identity',
    method: 'GET',
    path: '/magic-links/:id/status',
    handle: (exchange: Exchange) => {
      const action = actions(exchange.world).get(exchange.params.id ?? '');
      if (!action) throw refuse({ status: 404, code: 'SESSION_NOT_FOUND' });
      if (isOver(action, exchange)) return { status: 'expired' };
      if (action.isConfirmed) return { status: 'confirmed' };
      return { status: 'pending', expires_in: Math.ceil((action.expiresAt - exchange.now().getTime()) / 1000) };
    },
  },
  {
    host: 'identity',
    method: 'POST',
    path: '/login-actions/:id',
    body: completion,
    handle: complete,
  },
  {
    // Programs that look through a mailbox open every link: only the press on the page counts.
    host: 'web',
    method: 'GET',
    path: '/magic-link/:secret',
    handle: (exchange: Exchange) => {
      const action = bySecret(exchange, exchange.params.secret ?? '');
      if (!action || isOver(action, exchange)) return EXPIRED;
      return page(
        'Is this you?',
        '<p>Confirm that you’re the one signing in to Zelk.</p><form method="post"><button>Yes, it’s me</button></form>',
      );
    },
  },
  {
    host: 'web',
    method: 'POST',
    path: '/magic-link/:secret',
    handle: (exchange: Exchange) => {
      const action = bySecret(exchange, exchange.params.secret ?? '');
      if (!action || isOver(action, exchange)) return EXPIRED;
      action.isConfirmed = true;
      return page('All set', '<p>Go back to the Zelk app. You can close this page.</p>');
    },
  },
];
