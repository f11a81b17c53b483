import { z } from 'zod';
import type { Exchange, Route } from '../../kit/types.ts';
import { memberRecord } from '../member/member.ts';
import { checkCode, sendCode } from './codes.ts';
import { checkPassword } from './passwords.ts';
import { memberOf } from './people.ts';
import { proveAgain } from './sessions.ts';

const optional = z.string().optional();
const channel = z.enum(['SMS', 'VOICE']);
const smsRequest = z.strictObject({ channel, resend: z.boolean() });
const emailRequest = z.strictObject({ resend: z.boolean() });
const smsAnswer = z.strictObject({
  otpCode: z.string(),
  channel,
  requestVerificationId: optional,
  verificationId: optional,
});
const emailAnswer = smsAnswer.omit({ channel: true });
const passwordAnswer = z.strictObject({ password: z.string(), requestVerificationId: optional });

/** A signed-in member proves it once more, for one request. */
export const proofRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/auth/sms',
    body: smsRequest,
    handle: (exchange: Exchange<z.infer<typeof smsRequest>>) =>
      sendCode(exchange, memberOf(exchange), exchange.body.channel),
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/auth/sms',
    body: smsAnswer,
    handle: (exchange: Exchange<z.infer<typeof smsAnswer>>) => {
      checkCode(exchange, exchange.memberId, exchange.body.otpCode, exchange.body.verificationId);
      memberRecord(exchange.world, exchange.memberId).phoneLastVerifiedAt = exchange.now().toISOString();
      return proveAgain(exchange);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/auth/email',
    body: emailRequest,
    handle: (exchange: Exchange) => sendCode(exchange, memberOf(exchange), 'EMAIL'),
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/auth/email',
    body: emailAnswer,
    handle: (exchange: Exchange<z.infer<typeof emailAnswer>>) => {
      checkCode(exchange, exchange.memberId, exchange.body.otpCode, exchange.body.verificationId);
      return proveAgain(exchange);
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/auth/pwd',
    body: passwordAnswer,
    handle: (exchange: Exchange<z.infer<typeof passwordAnswer>>) => {
      checkPassword(exchange, memberOf(exchange), exchange.body.password);
      return proveAgain(exchange);
    },
  },
];
