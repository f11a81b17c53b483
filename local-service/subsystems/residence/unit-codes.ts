import { randomInt, randomUUID } from 'node:crypto';
import type { MaskedContact } from '@core/features/unit-connection/types';
import { decline, refuse } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';
import { sendMessage } from '../identity/messages.ts';
import type { Listing } from './buildings.ts';

const CODE_LIFETIME_MS = 10 * MINUTE_MS;
const MAX_ATTEMPTS = 5;

interface Challenge {
  code: string;
  expiresAt: number;
  attempts: number;
}

/** By member and unit. */
const challenges = piece('unit-codes', (): Record<string, Challenge> => ({}));
const proofs = piece('unit-proofs', () => new Map<string, { memberId: string; unitUuid: string }>());

export const proofOf = (world: World, hash = '') => proofs(world).get(hash);

const contactsOf = ({ apartment }: Listing): MaskedContact[] =>
  apartment.tenants.flatMap(({ phone, email }) => [
    ...(phone ? [{ type: 'PHONE' as const, value: phone }] : []),
    ...(email ? [{ type: 'EMAIL' as const, value: email }] : []),
  ]);

export const maskedContactsOf = (listing: Listing): MaskedContact[] =>
  contactsOf(listing).map(({ type, value }) => ({
    type,
    value: type === 'PHONE' ? `(•••) •••-${value.slice(-4)}` : value.replace(/(?<=^.)[^@]*/, '•••••'),
  }));

export function sendUnitCode(world: World, memberId: string, listing: Listing, contactIndex: number) {
  const contact = contactsOf(listing)[contactIndex];
  if (!contact) throw refuse({ status: 404, code: 'CONTACT_NOT_FOUND' });
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  const expiresAt = world.now().getTime() + CODE_LIFETIME_MS;
  challenges(world)[`${memberId}/${listing.apartment.uuid}`] = { code, expiresAt, attempts: 0 };
  sendMessage(world, {
    channel: contact.type === 'PHONE' ? 'SMS' : 'EMAIL',
    to: contact.value,
    text: `${code} is your code to connect your home at ${listing.building.name} to Zelk.`,
    code,
  });
}

/** A code works once. Returns the hash that lets this member connect this unit. */
export function redeemUnitCode(world: World, memberId: string, unitUuid: string, code: string): string {
  const key = `${memberId}/${unitUuid}`;
  const challenge = challenges(world)[key];
  if (!challenge || challenge.expiresAt < world.now().getTime() || challenge.attempts >= MAX_ATTEMPTS) {
    throw decline('UNIT_CODE_EXPIRED', 'This code has expired. Request a new one.');
  }
  challenge.attempts += 1;
  if (challenge.code !== code) throw decline('UNIT_CODE_INCORRECT', 'That code isn’t right. Check it and try again.');
  delete challenges(world)[key];
  const hash = randomUUID();
  proofs(world).set(hash, { memberId, unitUuid });
  return hash;
}
