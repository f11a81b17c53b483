import type { World } from '../../kit/world.ts';
import { members } from '../start/members.ts';
import { readToken } from './tokens.ts';

/** The member whose valid access token this is; the empty text when there is none. */
export function memberOf(token: string, world: World, now: Date): string {
  const claims = readToken(token, now);
  return members(world).find(({ id }) => id === claims?.sub)?.id ?? '';
}
