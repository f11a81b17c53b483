/*
 * Serves the flags to the app's flag client and lets a test or a person replace them. Reads go
 * through togglesFor with the query as context, and writes change the same list in the world, so
 * the next read shows them under a new etag.
 */
import { createHash } from 'node:crypto';
import { z } from 'zod';
import { answer } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { type Flag, flags, togglesFor } from './flags.ts';

/**
 * Strict objects refuse unknown keys. The name is not accepted here because it comes from the
 * path.
 */
const change = z.strictObject({
  enabled: z.boolean(),
  variant: z
    .strictObject({
      name: z.string(),
      enabled: z.boolean(),
      payload: z.strictObject({ type: z.enum(['json', 'string']), value: z.string() }).optional(),
    })
    .optional(),
  impressionData: z.boolean().optional(),
  onlyFor: z.strictObject({ property: z.string(), values: z.array(z.string()) }).optional(),
});

export const flagRoutes: Route[] = [
  {
    host: 'flags',
    method: 'GET',
    path: '/api/frontend',
    handle: ({ world, query, headers }) => {
      const toggles = togglesFor(flags(world), query);
      // The hash covers the filtered toggles, so it changes with a switched flag and also with a
      // context that turns on other flags.
      const etag = `"${createHash('sha1').update(JSON.stringify(toggles)).digest('hex')}"`;
      if (headers['if-none-match'] === etag) return answer({ status: 304 });
      return answer({ status: 200, headers: { etag }, body: { toggles } });
    },
  },
  {
    // How often each flag was asked for; nobody here reads it.
    host: 'flags',
    method: 'POST',
    path: '/api/frontend/client/metrics',
    body: z.looseObject({}),
    handle: () => answer({ status: 202 }),
  },
  {
    // The flag service's own console: how a person or a test switches a flag.
    host: 'flags',
    method: 'PUT',
    path: '/api/admin/flags/:name',
    testOnly: true,
    body: change,
    // The body replaces the whole flag: a variant or onlyFor that is left out is gone afterwards.
    handle: ({ world, params, body }: Exchange<Omit<Flag, 'name'>>) => {
      const all = flags(world);
      const flag = { name: params.name ?? '', ...body };
      const index = all.findIndex(({ name }) => name === flag.name);
      // An unknown name adds a flag, and a known one keeps its place in the list.
      if (index === -1) all.push(flag);
      else all[index] = flag;
      return flag;
    },
  },
];
