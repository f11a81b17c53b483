import { randomBytes, randomUUID } from 'node:crypto';
import { MINUTE_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import type { RegisteredKey } from './webauthn.ts';

export interface Passkey extends RegisteredKey {
  id: string;
  memberId: string;
  label: string;
  createdAt: number;
}

/** Something with a passkey that was begun and waits for its end. */
export interface Ceremony {
  purpose: 'register' | 'sign-in' | 'delete';
  challenge: string;
  memberId: string;
  /** Of the member who began it; a fresh sign-in continues it. */
  sessionId?: string;
  /** The passkey to delete. */
  passkeyId?: string;
  /** The member is signed in and proves it once more. */
  isProof?: boolean;
  expiresAt: number;
}

type Asking = Pick<Exchange, 'world' | 'now'>;

export const passkeys = piece('passkeys', (): Passkey[] => []);
/** Sign-ins that began with a passkey: their members are asked for it again. */
export const passkeySessions = piece('passkeys.sessions', () => new Set<string>());

const ceremonies = piece('passkeys.ceremonies', () => new Map<string, Ceremony>());

const LIFE_MS = 5 * MINUTE_MS;

export function begin({ world, now }: Asking, ceremony: Omit<Ceremony, 'challenge' | 'expiresAt'>) {
  const id = randomUUID();
  const challenge = randomBytes(32).toString('base64url');
  ceremonies(world).set(id, { ...ceremony, challenge, expiresAt: now().getTime() + LIFE_MS });
  return { id, challenge };
}

/** Takes it once: a signed challenge that comes again counts nothing. */
export function end({ world, now }: Asking, id: string, purpose: Ceremony['purpose']): Ceremony | undefined {
  const ceremony = ceremonies(world).get(id);
  ceremonies(world).delete(id);
  const isOpen = ceremony?.purpose === purpose && ceremony.expiresAt > now().getTime();
  return isOpen ? ceremony : undefined;
}
