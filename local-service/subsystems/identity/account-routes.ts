import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { type Member, members } from '../start/members.ts';
import { checkCode, sendCode } from './codes.ts';
import { sendMessage } from './messages.ts';
import { checkPassword } from './passwords.ts';
import { findByLogin, findMember } from './people.ts';

const verificationChannel = z.enum(['SMS', 'VOICE', 'EMAIL']);
const codeRequest = z.strictObject({ verificationChannel });
const codeAnswer = z.strictObject({ code: z.string(), verificationChannel, requestHash: z.string() });
const password = z.strictObject({ password: z.string() });
const newEmail = z.strictObject({ newEmail: z.email() });
const emailProof = z.strictObject({ token: z.string() });
const recovery = z.strictObject({ loginId: z.string() });

const memberOf = ({ world, memberId }: Exchange) => findMember(world, memberId) as Member;

/** Addresses that a member has asked for and not yet confirmed, by the token in the e-mail. */
const pendingEmails = piece('identity.pendingEmails', () => new Map<string, { memberId: string; email: string }>());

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
      checkCode(exchange, exchange.memberId, exchange.body.code);
      return { requestToken: randomUUID() };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/account/password/verify',
    body: password,
    handle: (exchange: Exchange<z.infer<typeof password>>) => {
      checkPassword(exchange, memberOf(exchange), exchange.body.password);
      return { requestToken: randomUUID() };
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/public/user/authentication/start-password-recovery',
    auth: false,
    body: recovery,
    handle: ({ world, body }: Exchange<z.infer<typeof recovery>>) => {
      const member = findByLogin(world, body.loginId);
      // The answer is the same for an unknown address: it must not tell who has an account.
      if (member) sendMessage(world, { channel: 'EMAIL', to: member.email, text: 'Choose a new password.' });
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/user/contact/email/change-request',
    body: newEmail,
    handle: ({ world, memberId, body }: Exchange<z.infer<typeof newEmail>>) => {
      const email = body.newEmail.toLowerCase();
      if (findByLogin(world, email)) {
        throw refuse({
          status: 409,
          code: 'EMAIL_IN_USE',
          message: 'This email address belongs to another account.',
          humanReadableMessage: true,
        });
      }
      const token = randomUUID();
      pendingEmails(world).set(token, { memberId, email });
      sendMessage(world, { channel: 'EMAIL', to: email, text: 'Confirm your new email address.', code: token });
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/public/user/contact/email/change-request/verification',
    auth: false,
    body: emailProof,
    handle: ({ world, body }: Exchange<z.infer<typeof emailProof>>) => {
      const pending = pendingEmails(world).get(body.token);
      const member = members(world).find(({ id }) => id === pending?.memberId);
      if (!pending || !member) throw refuse({ status: 400, code: 'CONTACT_VERIFICATION_TOKEN_EXPIRED' });
      pendingEmails(world).delete(body.token);
      member.email = pending.email;
      return { email: pending.email };
    },
  },
];
