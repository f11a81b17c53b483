import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { checkCode, sendCode } from './codes.ts';
import { checkPassword } from './passwords.ts';
import { findByLogin, findMember } from './people.ts';
import { signIn } from './sessions.ts';

const channel = z.enum(['SMS', 'VOICE']);
const device = z.strictObject({ seonFingerprint: z.string() }).optional();
const optional = z.string().optional();

const smsRequest = z.strictObject({ loginId: optional, memberId: optional, channel, resend: z.boolean() });
const emailRequest = z.strictObject({
  loginId: z.string(),
  verificationId: optional,
  dataExchangeToken: optional,
  resend: z.boolean(),
});
const answeredCode = {
  otpCode: z.string(),
  loginId: optional,
  verificationId: optional,
  iframe: z.literal(false),
  actionUrl: optional,
  zelkDeviceInformation: device,
};
const smsAnswer = z.strictObject({ ...answeredCode, memberId: optional, channel });
const emailAnswer = z.strictObject({ ...answeredCode, dataExchangeToken: optional });
const passwordAnswer = z.strictObject({ loginId: z.string(), password: z.string(), iframe: z.literal(false) });

function whoSignsIn({ world }: Exchange, { loginId, memberId }: { loginId?: string; memberId?: string }) {
  const member = loginId ? findByLogin(world, loginId) : findMember(world, memberId ?? '');
  if (member) return member;
  throw refuse({
    status: 404,
    code: 'USER_NOT_FOUND',
    message: "We couldn't find an account with these details.",
    humanReadableMessage: true,
  });
}

/** Sign-in before the app holds any token. Every way ends with a token pair and the refresh cookie. */
export const signInRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/public/auth/sms',
    auth: false,
    body: smsRequest,
    handle: (exchange: Exchange<z.infer<typeof smsRequest>>) =>
      sendCode(exchange, whoSignsIn(exchange, exchange.body), exchange.body.channel),
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/public/auth/sms',
    auth: false,
    body: smsAnswer,
    handle: (exchange: Exchange<z.infer<typeof smsAnswer>>) => {
      const member = whoSignsIn(exchange, exchange.body);
      checkCode(exchange, member.id, exchange.body.otpCode, exchange.body.verificationId);
      return signIn(exchange, member);
    },
  },
  {
    host: 'api',
    method: 'POST',
    path: '/public/auth/email',
    auth: false,
    body: emailRequest,
    handle: (exchange: Exchange<z.infer<typeof emailRequest>>) =>
      sendCode(exchange, whoSignsIn(exchange, exchange.body), 'EMAIL'),
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/public/auth/email',
    auth: false,
    body: emailAnswer,
    handle: (exchange: Exchange<z.infer<typeof emailAnswer>>) => {
      const member = whoSignsIn(exchange, exchange.body);
      checkCode(exchange, member.id, exchange.body.otpCode, exchange.body.verificationId);
      return signIn(exchange, member);
    },
  },
  {
    host: 'api',
    method: 'PUT',
    path: '/public/auth/pwd',
    auth: false,
    body: passwordAnswer,
    handle: (exchange: Exchange<z.infer<typeof passwordAnswer>>) => {
      const member = findByLogin(exchange.world, exchange.body.loginId);
      checkPassword(exchange, member, exchange.body.password);
      return signIn(exchange, whoSignsIn(exchange, exchange.body));
    },
  },
];
