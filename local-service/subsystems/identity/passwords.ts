import { decline } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import type { Member } from '../start/members.ts';
import { findByLogin } from './people.ts';
import { settings } from './settings.ts';

type Asking = Pick<Exchange, 'world' | 'now'>;

const wrongTries = piece('identity.wrongPasswords', () => new Map<string, { count: number; lockedUntil: number }>());

/** Refuses a wrong password, and after some of them every password for a while; strangers are treated the same. */
function check({ world, now }: Asking, owner: string, isRight: boolean, refusal: string) {
  const { passwordTries, lockSeconds } = settings(world);
  const tries = wrongTries(world).get(owner) ?? { count: 0, lockedUntil: 0 };
  if (tries.lockedUntil > now().getTime()) {
    throw decline('ACCOUNT_LOCKED', 'Your account has been locked for security reasons.', 403);
  }
  if (isRight) {
    wrongTries(world).delete(owner);
    return;
  }
  const count = tries.count + 1;
  const isLocked = count >= passwordTries;
  const lockedUntil = isLocked ? now().getTime() + lockSeconds * 1000 : 0;
  wrongTries(world).set(owner, { count: isLocked ? 0 : count, lockedUntil });
  throw decline('INVALID_CREDENTIALS', refusal, 401);
}

export const checkPassword = (asking: Asking, member: Member, text: string) =>
  check(asking, member.id, member.password === text, 'That password isn’t right.');

/** Whoever could choose a new one has shown that the account is theirs: no wrong try counts any more. */
export function changePassword({ world }: Asking, member: Member, password: string) {
  member.password = password;
  wrongTries(world).delete(member.id);
}

export function checkPasswordOfLogin(asking: Asking, login: string, text: string): Member {
  const member = findByLogin(asking.world, login);
  const owner = member?.id ?? login.trim().toLowerCase();
  check(asking, owner, member?.password === text, 'That email and password don’t match.');
  return member as Member;
}
