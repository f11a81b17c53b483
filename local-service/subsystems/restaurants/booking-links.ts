/** Links to a reservation partner's page. */
import { randomUUID } from 'node:crypto';
import { piece, type World } from '../../kit/world.ts';

/** What a partner's link says in place of the member. */
const guests = piece('reservation-guests', () => new Map<string, string>());

export const memberOfGuest = (world: World, guest: string): string | undefined => guests(world).get(guest);

export function guestOf(world: World, memberId: string): string {
  const known = [...guests(world)].find(([, id]) => id === memberId)?.[0];
  const guest = known ?? randomUUID();
  guests(world).set(guest, memberId);
  return guest;
}
