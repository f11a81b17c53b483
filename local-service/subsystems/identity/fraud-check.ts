import { answer, RefusalError, refuse } from '../../kit/answer.ts';
import { errorAnswer } from '../../kit/handle.ts';
import type { Answer, Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import type { Member } from '../start/members.ts';
import { actions, actionUrl, findAction, moveAction, openAction } from './actions.ts';
import { checkCode, mask, sendCode } from './codes.ts';
import { sendLink } from './magic-links.ts';
import { findMember, holdsCard } from './people.ts';
import { signIn } from './sessions.ts';

const FINGERPRINT = 'vnd.zelk.seonfingerprint';

/** Ids of devices that somebody reported. */
const reportedDevices = piece('identity.reportedDevices', () => ['reported-device']);

const demand = (customProperties: Record<string, unknown>): Answer =>
  answer({
    ...errorAnswer({ status: 403, code: 'ALTERNATE_VERIFICATION_REQUIRED', message: '', customProperties }),
    // The check has a session of its own, which ends with it.
    setCookies: ['AUTH_SESSION_ID=fraud-check; Path=/; Secure; HttpOnly; SameSite=Lax'],
  });

/**
 * Stops a sign-in that it doesn't trust: a device without a fingerprint gives a code from the member's other contact,
 * a reported one needs the link in the member's mailbox. Nothing when all is well.
 */
export function checkForFraud(exchange: Exchange, member: Member, startedWith: 'phone' | 'email'): Answer | undefined {
  const fingerprint = exchange.headers[FINGERPRINT];
  if (fingerprint === undefined) return undefined;
  const isReported = reportedDevices(exchange.world).some((device) => fingerprint.includes(device));
  if (fingerprint !== '' && !isReported) return undefined;

  const { id, action } = openAction(exchange, 'fraud-check', member.id);
  const more = holdsCard(exchange.world, member.id) ? ['sc'] : [];
  if (isReported) {
    const addresses = sendLink(exchange, member.email, id, action);
    return demand({
      ...addresses,
      alternateLoginMethods: ['ml-email', ...more],
      maskedDestination: mask(member.email),
    });
  }
  const channel = startedWith === 'phone' ? 'EMAIL' : 'SMS';
  return demand({
    ...sendCode(exchange, member, channel),
    alternateLoginMethods: [channel === 'EMAIL' ? 'email' : 'sms', ...more],
    actionUrl: actionUrl(exchange, id),
  });
}

interface Answered {
  otpCode: string;
  verificationId?: string;
  actionUrl: string;
}

/** The member's answer to a stopped sign-in. */
export function answerFraudCheck(exchange: Exchange, { otpCode, verificationId, actionUrl: url }: Answered): Answer {
  const { id, action } = findAction(exchange, url);
  const member = findMember(exchange.world, action.memberId ?? '');
  if (!member || action.purpose !== 'fraud-check') throw refuse({ status: 400, code: 'INVALID_ACTION' });
  try {
    checkCode(exchange, member.id, otpCode, verificationId);
  } catch (error) {
    if (!(error instanceof RefusalError)) throw error;
    const next = moveAction(exchange, id);
    throw refuse({ ...error.refusal, customProperties: { actionUrl: next } });
  }
  actions(exchange.world).delete(id);
  return signIn(exchange, member);
}
