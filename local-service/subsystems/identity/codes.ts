import { randomInt, randomUUID } from 'node:crypto';
import { refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import type { Member } from '../start/members.ts';
import { inviteToJoin, type Message, sendMessage } from './messages.ts';
import { findByLogin } from './people.ts';
import { settings } from './settings.ts';

interface SentCode {
  id: string;
  /** Nothing fits a code that was never sent. */
  code: string | null;
  expiresAt: number;
  triesLeft: number;
}

type Asking = Pick<Exchange, 'world' | 'now'>;
type Channel = Message['channel'];

/** By member, or by what a stranger typed: a new code replaces the one before it. */
const sent = piece('identity.codes', () => new Map<string, SentCode>());

export const mask = (contact: string) =>
  contact.includes('@') ? contact.replace(/^(.).*(@.*)$/, '$1***$2') : `***-${contact.slice(-4)}`;

function keep({ world, now }: Asking, owner: string, code: string | null): string {
  const { codeSeconds, codeTries } = settings(world);
  const id = randomUUID();
  sent(world).set(owner, { id, code, expiresAt: now().getTime() + codeSeconds * 1000, triesLeft: codeTries });
  return id;
}

/** Sends a code that is later checked for this owner. */
export function sendCodeTo(asking: Asking, owner: string, to: string, channel: Channel): string {
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  sendMessage(asking.world, { channel, to, text: `Your Zelk code is ${code}.`, code });
  return keep(asking, owner, code);
}

/** Sends a code to a member and says under which id it will be checked. */
export function sendCode(asking: Asking, member: Member, channel: Channel) {
  const to = channel === 'EMAIL' ? member.email : member.phoneNumber;
  return { verificationId: sendCodeTo(asking, member.id, to, channel), maskedDestination: mask(to) };
}

const ownerOf = ({ world }: Asking, login: string) => findByLogin(world, login)?.id ?? login.trim().toLowerCase();

/** The same answer whether or not somebody has an account; only the person who reads the message learns it. */
export function sendCodeToLogin(asking: Asking, login: string, channel: Channel): { verificationId: string } {
  const member = findByLogin(asking.world, login);
  if (member) return { verificationId: sendCode(asking, member, channel).verificationId };
  inviteToJoin(asking.world, login, channel);
  return { verificationId: keep(asking, ownerOf(asking, login), null) };
}

const failed = (code: string, message: string) =>
  refuse({ status: 400, code, message, humanReadableMessage: true, retry: code === 'AUTH_OTP_VERIFICATION_FAILED' });

/** Takes a code once. A wrong one costs a try; the code is worth nothing after the last try or its time. */
export function checkCode({ world, now }: Asking, owner: string, otpCode: string, verificationId?: string) {
  const code = sent(world).get(owner);
  if (!code || (verificationId && verificationId !== code.id) || code.expiresAt <= now().getTime()) {
    throw failed('OTP_EXPIRED', 'This code has expired. Please request a new one.');
  }
  if (code.triesLeft === 0) throw failed('OTP_TRIES_EXCEEDED', 'Too many attempts. Please request a new code.');
  if (code.code !== otpCode.trim()) {
    code.triesLeft -= 1;
    throw failed('AUTH_OTP_VERIFICATION_FAILED', 'That code isn’t right. Please try again.');
  }
  sent(world).delete(owner);
}

/** The member whose code it is. A stranger's code is refused like any wrong one. */
export function checkCodeOfLogin(asking: Asking, login: string, otpCode: string, verificationId?: string): Member {
  checkCode(asking, ownerOf(asking, login), otpCode, verificationId);
  return findByLogin(asking.world, login) as Member;
}
