import { setTimeout as delay } from 'node:timers/promises';
import { z } from 'zod';
import { piece, type World } from '../../kit/world.ts';
import { type Conversation, conversations } from './conversations.ts';

/** What a test can change about the concierge. */
export const settingsBody = z.strictObject({
  /** Multiplies every pause. */
  pace: z.number().min(0).optional(),
  /**
   * Applies to the next answer only. `error`: a failed answer. `silence`: none. `stall`: half of the chunks and no more.
   * `scramble`: chunks out of order and repeated. `long`: about ten seconds of chunks.
   */
  nextTurn: z.enum(['error', 'silence', 'stall', 'scramble', 'long']).optional(),
  /** Without agents, a member who asks for a person gets a ticket. */
  hasAgents: z.boolean().optional(),
  isUnderMaintenance: z.boolean().optional(),
});

export const settings = piece('concierge.settings', (): z.infer<typeof settingsBody> => ({}));

class Interrupted extends Error {}

export type Pause = (ms: number) => Promise<void>;

/** Runs what takes time in a conversation. It ends at a pause when the conversation has closed or the world was reset. */
export function inBackground(world: World, conversation: Conversation, work: (pause: Pause) => Promise<void>): void {
  const pause: Pause = async (ms) => {
    await delay(ms * (settings(world).pace ?? 1), undefined, { ref: false });
    if (conversation.closedAt || !conversations(world).includes(conversation)) throw new Interrupted();
  };
  work(pause).catch((error) => error instanceof Interrupted || console.error(error));
}
