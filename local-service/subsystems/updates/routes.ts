/*
 * Keeps the latest release of each update channel in the world and answers requests for updates
 * from it. Publishing replaces the channel's release; the manifest route returns that release, or
 * 204 when there is none, and the bundle route accepts no id but the current one.
 */
import { z } from 'zod';
import { answer, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';

/** What was published last on a channel of the over-the-air updates. */
interface Release {
  type: 'new' | 'rollback';
  id: string;
  manifest?: unknown;
}

const releases = piece('updates', (): Record<string, Release> => ({}));

/**
 * Falls back to the same channel as a release published without one, so the two meet when neither
 * names a channel.
 */
const channelOf = ({ headers }: Pick<Exchange, 'headers'>) => headers['expo-channel-name'] ?? 'production';

const release = z.strictObject({
  channel: z.string().default('production'),
  type: z.enum(['new', 'rollback']),
  id: z.string(),
  /** Rules that say who gets it; without any it reaches nobody. */
  metadata: z.looseObject({}).optional(),
});

export const updateRoutes: Route[] = [
  {
    host: 'updates',
    method: 'GET',
    path: '/manifest',
    auth: false,
    handle: (exchange) => releases(exchange.world)[channelOf(exchange)] ?? answer({ status: 204 }),
  },
  {
    host: 'updates',
    method: 'GET',
    path: '/bundles/:id',
    auth: false,
    handle: (exchange) => {
      const { id } = exchange.params;
      if (releases(exchange.world)[channelOf(exchange)]?.id !== id)
        throw refuse({ status: 404, code: 'NO_SUCH_BUNDLE' });
      return { id };
    },
  },
  {
    // What the people who publish updates do.
    host: 'updates',
    method: 'POST',
    path: '/releases',
    testOnly: true,
    auth: false,
    body: release,
    handle: ({ world, body }: Exchange<z.infer<typeof release>>) => {
      const { channel, type, id, metadata } = body;
      // Overwrites the channel's former release, whose bundle id gets a 404 from then on.
      releases(world)[channel] = { type, id, manifest: { id, extra: { expoClient: { extra: { metadata } } } } };
      return { id };
    },
  },
];
