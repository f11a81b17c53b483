import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Answer, Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { memberRecord } from '../member/member.ts';
import type { Member } from '../start/members.ts';
import { checkCodeOfLogin, sendCodeToLogin } from './codes.ts';
import { answerFraudCheck, checkForFraud } from './fraud-check.ts';
import { checkPasswordOfLogin } from './passwords.ts';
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

type Given = { loginId?: string; memberId?: string };

function loginOf({ world }: Exchange, { loginId, memberId }: Given): string {
  const login = loginId ?? findMember(world, memberId ?? '')?.phoneNumber;
  if (login) return login;
  throw refuse({ status: 400, code: 'INVALID_REQUEST', message: 'Enter your email or phone number.' });
}

const YEAR_MS = 365 * DAY_MS;

/** When each member last proved to have their number. After a year the carrier may have given it to somebody else. */
const phoneProofs = piece('identity.phoneProofs', () => new Map<string, number>());

const mayBeReassigned = ({ world, now }: Exchange, member: Member | undefined) =>
  now().getTime() - (phoneProofs(world).get(member?.id ?? '') ?? now().getTime()) > YEAR_MS;

type Code = z.infer<typeof smsAnswer> | z.infer<typeof emailAnswer>;

function answerCode(exchange: Exchange<Code>): Answer {
  const { otpCode, verificationId, actionUrl } = exchange.body;
  if (actionUrl) return answerFraudCheck(exchange, { otpCode, verificationId, actionUrl });
  const login = loginOf(exchange, exchange.body);
  const member = checkCodeOfLogin(exchange, login, otpCode, verificationId);
  const isPhone = !login.includes('@');
  // A code that went to the mailbox says nothing of the number.
  if ('channel' in exchange.body) {
    phoneProofs(exchange.world).set(member.id, exchange.now().getTime());
    memberRecord(exchange.world, member.id).phoneLastVerifiedAt = exchange.now().toISOString();
  }
  return checkForFraud(exchange, member, isPhone ? 'phone' : 'email') ?? signIn(exchange, member);
}

/** Sign-in before the app holds any token. Every way ends with a token pair and the refresh cookie. */
export const signInRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/public/auth/sms',
    auth: false,
    body: smsRequest,
    handle: (exchange: Exchange<z.infer<typeof smsRequest>>) => {
      const login = loginOf(exchange, exchange.body);
      // Whoever has the number now must not get into the account: the way in is the member's mailbox.
      if (mayBeReassigned(exchange, findByLogin(exchange.world, login))) return { dataExchangeToken: login };
      return sendCodeToLogin(exchange, login, exchange.body.channel);
    },
  },
  { host: 'api', method: 'PUT', path: '/public/auth/sms', auth: false, body: smsAnswer, handle: answerCode },
  {
    host: 'api',
    method: 'POST',
    path: '/public/auth/email',
    auth: false,
    body: emailRequest,
    handle: (exchange: Exchange<z.infer<typeof emailRequest>>) =>
      sendCodeToLogin(exchange, exchange.body.loginId, 'EMAIL'),
  },
  { host: 'api', method: 'PUT', path: '/public/auth/email', auth: false, body: emailAnswer, handle: answerCode },
  {
    host: 'api',
    method: 'PUT',
    path: '/public/auth/pwd',
    auth: false,
    body: passwordAnswer,
    handle: (exchange: Exchange<z.infer<typeof passwordAnswer>>) => {
      const member = checkPasswordOfLogin(exchange, exchange.body.loginId, exchange.body.password);
      return checkForFraud(exchange, member, 'email') ?? signIn(exchange, member);
    },
  },
];
