import { randomInt, randomUUID } from 'node:crypto';
import { refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import type { Member } from '../start/members.ts';
import { type Message, sendMessage } from './messages.ts';
import { settings } from './settings.ts';

interface SentCode {
  id: string;
  memberId: string;
  code: string;
  expiresAt: number;
  triesLeft: number;
}

type Asking = Pick<Exchange, 'world' | 'now'>;

/** By member: a new code replaces the one before it. */
const sent = piece('identity.codes', () => new Map<string, SentCode>());

const mask = (contact: string) =>
  contact.includes('@') ? contact.replace(/^(.).*(@.*)$/, '$1***$2') : `***-${contact.slice(-4)}`;

/** Sends a code and says under which id it will be checked. */
export function sendCode({ world, now }: Asking, member: Member, channel: Message['channel']) {
  const { codeSeconds, codeTries } = settings(world);
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const verificationId = randomUUID();
  sent(world).set(member.id, {
    id: verificationId,
    memberId: member.id,
    code,
    expiresAt: now().getTime() + codeSeconds * 1000,
    triesLeft: codeTries,
  });
  const to = channel === 'EMAIL' ? member.email : member.phoneNumber;
  sendMessage(world, { channel, to, text: `Your Zelk code is ${code}.`, code });
  return { verificationId, maskedDestination: mask(to) };
}

const failed = (code: string, message: string) =>
  refuse({ status: 400, code, message, humanReadableMessage: true, retry: code === 'AUTH_OTP_VERIFICATION_FAILED' });

/** Takes a code once. A wrong one costs a try; the code is worth nothing after the last try or its time. */
export function checkCode({ world, now }: Asking, memberId: string, otpCode: string, verificationId?: string) {
  const code = sent(world).get(memberId);
  if (!code || (verificationId && verificationId !== code.id) || code.expiresAt <= now().getTime()) {
    throw failed('OTP_EXPIRED', 'This code has expired. Please ask for a new one.');
  }
  if (code.triesLeft === 0) throw failed('OTP_TRIES_EXCEEDED', 'Too many tries. Please ask for a new code.');
  if (code.code !== otpCode.trim()) {
    code.triesLeft -= 1;
    throw failed('AUTH_OTP_VERIFICATION_FAILED', "That code isn't right. Please try again.");
  }
  sent(world).delete(memberId);
}
