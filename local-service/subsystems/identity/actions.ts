import { randomUUID } from 'node:crypto';
import { decline } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { ownAddress } from './pages.ts';

/** Something that a person still has to do before a sign-in or a request goes on. */
export interface Action {
  purpose: 'sign-in' | 'step-up' | 'fraud-check';
  /** Nobody when a stranger asked: such an action waits until it expires. */
  memberId?: string;
  /** In the e-mail: whoever opens it has the mailbox. */
  secret: string;
  isConfirmed: boolean;
  expiresAt: number;
}

type Asking = Pick<Exchange, 'world' | 'now' | 'headers'>;

const LIFE_MS = 10 * MINUTE_MS;
const PATH = '/login-actions/';

export const actions = piece('identity.actions', () => new Map<string, Action>());

export const actionUrl = (asking: Asking, id: string) => ownAddress(asking, 'identity', PATH + id);

export function openAction(asking: Asking, purpose: Action['purpose'], memberId?: string) {
  const id = randomUUID();
  const action: Action = {
    purpose,
    memberId,
    secret: randomUUID(),
    isConfirmed: false,
    expiresAt: asking.now().getTime() + LIFE_MS,
  };
  actions(asking.world).set(id, action);
  return { id, action };
}

/** The open action behind an address that this server gave out. */
export function findAction(asking: Asking, url: string): { id: string; action: Action } {
  const [, id = ''] = url.split(actionUrl(asking, ''));
  const action = actions(asking.world).get(id);
  if (!action || action.expiresAt <= asking.now().getTime()) {
    throw decline('SESSION_EXPIRED', 'This sign-in has expired. Please start again.', 400);
  }
  return { id, action };
}

/** After a wrong answer the same action goes on under a new address. */
export function moveAction(asking: Asking, id: string): string {
  const action = actions(asking.world).get(id) as Action;
  const next = randomUUID();
  actions(asking.world).delete(id);
  actions(asking.world).set(next, action);
  return actionUrl(asking, next);
}
