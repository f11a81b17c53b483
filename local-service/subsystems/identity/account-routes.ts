import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import { HOUR_MS } from '../../kit/clock.ts';
import { page } from '../../kit/page.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { checkCode, sendCode, sendCodeTo } from './codes.ts';
import { sendMessage } from './messages.ts';
import { ownAddress } from './pages.ts';
import { changePassword, checkPassword } from './passwords.ts';
import { findByLogin, findMember, memberOf } from './people.ts';
import { proofs } from './proofs.ts';

const verificationChannel = z.enum(['SMS', 'VOICE', 'EMAIL']);
const codeRequest = z.strictObject({ verificationChannel });
const codeAnswer = z.strictObject({
  code: z.string(),
  verificationChannel: z.enum(['SMS', 'VOICE', 'EMAIL', 'PASSWORD']),
  requestHash: z.string(),
});
const password = z.strictObject({ password: z.string(), requestHash: z.string().optional() });
const newEmail = z.strictObject({ newEmail: z.email() });
const emailProof = z.strictObject({ newEmail: z.email(), otpCode: z.string() });
const newPassword = z.strictObject({ password: z.string().min(8) });
const recovery = z.strictObject({ loginId: z.string() });

/** Addresses that were asked for and not yet confirmed, each with the member who wants it. */
const pendingEmails = piece('identity.pendingEmails', () => new Map<string, string>());

/** Members who forgot their password, by the secret in the e-mail. */
const recoveries = piece('identity.recoveries', () => new Map<string, { memberId: string; expiresAt: number }>());

/** Lets the held request through once it comes again. */
function pass({ world }: Exchange, requestHash?: string) {
  const requestToken = randomUUID();
  proofs(world).add(requestToken);
  if (requestHash) proofs(world).add(requestHash);
  return { requestToken };
}

function recoveryOf({ world, now, params }: Exchange) {
  const recovery = recoveries(world).get(params.secret ?? '');
  return recovery && recovery.expiresAt > now().getTime() ? findMember(world, recovery.memberId) : undefined;
}

const EXPIRED = page('This link has expired', '<p>Ask for a new one in the app.</p>', 410);

/** What a member does with the account itself. */
export const accountRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/user/verification/send',
    body: codeRequest,
    handle: (exchange: Exchange<z.infer<typeof codeRequest>>) =>
      sendCode(exchange, memberOf(exchange), exchange.body.verificationChannel),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/user/verification/verify/request-token',
    body: codeAnswer,
    handle: (exchange: Exchange<z.infer<typeof codeAnswer>>) => {
      const { code, verificationChannel: by, requestHash } = exchange.body;
      if (by === 'PASSWORD') checkPassword(exchange, memberOf(exchange), code);
      else checkCode(exchange, exchange.memberId, code);
      return pass(exchange, requestHash);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/account/password/verify',
    body: password,
    handle: (exchange: Exchange<z.infer<typeof password>>) => {
      checkPassword(exchange, memberOf(exchange), exchange.body.password);
      return pass(exchange, exchange.body.requestHash);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/public/user/authentication/start-password-recovery',
    auth: false,
    body: recovery,
    handle: (exchange: Exchange<z.infer<typeof recovery>>) => {
      const member = findByLogin(exchange.world, exchange.body.loginId);
      // The answer is the same for an unknown address: it must not tell who has an account.
      if (!member) return;
      const secret = randomUUID();
      recoveries(exchange.world).set(secret, {
        memberId: member.id,
        expiresAt: exchange.now().getTime() + HOUR_MS,
      });
      const link = ownAddress(exchange, 'web', `/new-password/${secret}`);
      sendMessage(exchange.world, { channel: 'EMAIL', to: member.email, text: 'Choose a new Zelk password.', link });
    },
  },
  {
    host: 'web',
    method: 'GET',
    path: '/new-password/:secret',
    handle: (exchange: Exchange) =>
      recoveryOf(exchange)
        ? page(
            'Choose a new password',
            `<form method="post"><label>New password<input name="password" type="password" minlength="8"
              autocomplete="new-password" required></label><button>Save</button></form>`,
          )
        : EXPIRED,
  },
  {
    host: 'web',
    method: 'POST',
    path: '/new-password/:secret',
    body: newPassword,
    handle: (exchange: Exchange<z.infer<typeof newPassword>>) => {
      const member = recoveryOf(exchange);
      if (!member) return EXPIRED;
      recoveries(exchange.world).delete(exchange.params.secret ?? '');
      changePassword(exchange, member, exchange.body.password);
      return page('Password changed', '<p>Go back to the Zelk app and sign in with it.</p>');
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/user/contact/email/change-request',
    body: newEmail,
    handle: (exchange: Exchange<z.infer<typeof newEmail>>) => {
      const email = exchange.body.newEmail.toLowerCase();
      const owner = findByLogin(exchange.world, email);
      if (owner?.id === exchange.memberId) throw decline('EMAIL_IN_USE', 'This is already your email.', 409);
      if (owner) throw decline('EMAIL_IN_USE', 'This email is already used by another account.', 409);
      pendingEmails(exchange.world).set(email, exchange.memberId);
      sendCodeTo(exchange, `new address ${email}`, email, 'EMAIL');
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/public/user/contact/email/change-request/verification',
    auth: false,
    body: emailProof,
    handle: (exchange: Exchange<z.infer<typeof emailProof>>) => {
      const email = exchange.body.newEmail.toLowerCase();
      checkCode(exchange, `new address ${email}`, exchange.body.otpCode);
      const member = members(exchange.world).find(({ id }) => id === pendingEmails(exchange.world).get(email));
      if (!member) throw refuse({ status: 400, code: 'CONTACT_VERIFICATION_TOKEN_EXPIRED' });
      pendingEmails(exchange.world).delete(email);
      member.email = email;
      return { email };
    },
  },
];
