import { refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import type { Member } from '../start/members.ts';
import { settings } from './settings.ts';

const wrongTries = piece('identity.wrongPasswords', () => new Map<string, { count: number; lockedUntil: number }>());

/** Refuses a wrong password, and after some of them every password for a while. */
export function checkPassword(
  { world, now }: Pick<Exchange, 'world' | 'now'>,
  member: Member | undefined,
  text: string,
) {
  const { passwordTries, lockSeconds } = settings(world);
  const tries = (member && wrongTries(world).get(member.id)) ?? { count: 0, lockedUntil: 0 };
  if (tries.lockedUntil > now().getTime()) {
    throw refuse({
      status: 403,
      code: 'ACCOUNT_LOCKED',
      message: 'Your account has been locked for security reasons.',
      humanReadableMessage: true,
    });
  }
  if (member && member.password === text) {
    wrongTries(world).delete(member.id);
    return;
  }
  if (member) {
    const count = tries.count + 1;
    const isLocked = count >= passwordTries;
    const lockedUntil = isLocked ? now().getTime() + lockSeconds * 1000 : 0;
    wrongTries(world).set(member.id, { count: isLocked ? 0 : count, lockedUntil });
  }
  throw refuse({
    status: 401,
    code: 'INVALID_CREDENTIALS',
    message: 'That email and password do not match.',
    humanReadableMessage: true,
  });
}
