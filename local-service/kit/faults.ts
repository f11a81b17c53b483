import { matchPath } from './paths.ts';
import type { HostName, Refusal } from './types.ts';

/** What a test wants to go wrong. */
export type Fault =
  | { kind: 'delay'; ms: number }
  /** Does nothing until the faults are cleared, and then the work. */
  | { kind: 'hold' }
  | ({ kind: 'refuse' } & Refusal)
  /** Never answers; the app's own time-out has to end it. */
  | { kind: 'silence' }
  /** Closes the connection before any work is done. */
  | { kind: 'drop' }
  /** Does the work, then closes the connection, or answers as a gateway that gave up (`status: 504`). */
  | { kind: 'lose-answer'; status?: number }
  /** Answers with other values in the fields of these names, at any depth; null stands for a missing one. */
  | { kind: 'change-answer'; fields: Record<string, unknown> }
  /** Refuses until the request comes again with the proof that the member passed the challenge. */
  | { kind: 'challenge'; code: string; status?: number; customProperties?: Record<string, unknown> };

export interface FaultRule {
  /** Absent: every host. */
  host?: HostName;
  /** Absent: every method. */
  method?: string;
  /** A route's pattern: `/unit/:unitUuid/packages`, `/rent/*`. */
  path: string;
  /** How many requests it changes. Default 1. A challenge counts once for each request that it let pass. */
  times?: number | 'always';
  fault: Fault;
}

interface Armed {
  rule: FaultRule;
  left: number;
  /** The bearer tokens that were challenged: a read is let through with a fresh one. */
  challenged: Set<string>;
}

export interface Asked {
  host: HostName;
  method: string;
  path: string;
  requestToken: string;
  authorization: string;
  /** Whether the identity server gave out this token, or took a proof for this hash, since the member proved it. */
  isProof: (text: string) => boolean;
}

export class Faults {
  private armed: Armed[] = [];
  private held: (() => void)[] = [];

  push(rule: FaultRule) {
    const left = rule.times === 'always' ? Number.POSITIVE_INFINITY : (rule.times ?? 1);
    this.armed.push({ rule, left, challenged: new Set() });
  }

  clear() {
    this.armed = [];
    for (const release of this.held.splice(0)) release();
  }

  waitForClear = () => new Promise<void>((resolve) => this.held.push(resolve));

  /** The fault that this request meets, if any; the oldest fitting rule decides. */
  take(asked: Asked): Fault | null {
    const armed = this.armed.find(({ rule, left }) => left > 0 && fits(rule, asked));
    if (!armed) return null;

    const { fault } = armed.rule;
    if (fault.kind !== 'challenge') {
      armed.left -= 1;
      return fault;
    }
    if (!passes(armed, asked)) {
      armed.challenged.add(asked.authorization);
      return fault;
    }
    armed.left -= 1;
    return null;
  }
}

function fits(rule: FaultRule, asked: Asked): boolean {
  if (rule.host && rule.host !== asked.host) return false;
  if (rule.method && rule.method !== asked.method) return false;
  return matchPath(rule.path, asked.path) !== null;
}

function passes({ rule, challenged }: Armed, { method, requestToken, authorization, isProof }: Asked): boolean {
  if (challenged.size === 0) return false;
  const isFresh = !challenged.has(authorization);
  if (method !== 'GET') return requestToken !== '' || (isFresh && isProof(authorization.replace(/^Bearer /, '')));
  const hash = rule.fault.kind === 'challenge' ? rule.fault.customProperties?.requestHash : undefined;
  return isFresh || (typeof hash === 'string' && isProof(hash));
}
