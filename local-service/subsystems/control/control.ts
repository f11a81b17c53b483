/*
 * Steers the running service over HTTP: resets it, sets or stops its clock, adds faults, takes it
 * down, and reads its log or a piece of its world. `control` joins method and path into a name,
 * answers `GET /world/` itself and looks up the rest in a table of commands. An unknown name gets
 * 404, and an error thrown by a command gets 400.
 */
import type { IncomingMessage } from 'node:http';
import { z } from 'zod';
import type { FaultRule } from '../../kit/faults.ts';
import { readBody } from '../../kit/read-body.ts';
import type { Service } from '../../kit/service.ts';
import type { Answer } from '../../kit/types.ts';

const fault = z.discriminatedUnion('kind', [
  z.strictObject({ kind: z.literal('delay'), ms: z.number() }),
  z.strictObject({ kind: z.literal('hold') }),
  z.strictObject({
    kind: z.literal('refuse'),
    status: z.number(),
    code: z.string(),
    message: z.string().optional(),
    retry: z.boolean().optional(),
    humanReadableMessage: z.boolean().optional(),
    customProperties: z.record(z.string(), z.unknown()).optional(),
  }),
  z.strictObject({ kind: z.literal('silence') }),
  z.strictObject({ kind: z.literal('drop') }),
  z.strictObject({ kind: z.literal('lose-answer'), status: z.number().optional() }),
  z.strictObject({ kind: z.literal('change-answer'), fields: z.record(z.string(), z.unknown()) }),
  z.strictObject({
    kind: z.literal('challenge'),
    code: z.string(),
    status: z.number().optional(),
    customProperties: z.record(z.string(), z.unknown()).optional(),
  }),
]);

/**
 * Strict, so a misspelt key such as `time` for `times` is rejected instead of being dropped, which
 * would leave a test with a fault it didn't ask for.
 */
const rule = z.strictObject({
  host: z.string().optional(),
  method: z.string().optional(),
  path: z.string(),
  times: z.union([z.number(), z.literal('always')]).optional(),
  fault,
});

/**
 * The moment must carry `Z` or an offset: `2026-12-27T23:00:00+01:00` is read as 22:00 UTC, and
 * the same text without `+01:00` is rejected.
 */
const readMoment = (body: unknown) =>
  new Date(z.strictObject({ now: z.iso.datetime({ offset: true }) }).parse(body).now);

type Command = (service: Service, body: unknown) => unknown;

const commands: Record<string, Command> = {
  'POST /reset': (service) => service.reset(),
  'POST /clock': (service, body) => {
    service.clock.set(readMoment(body));
  },
  'POST /clock/stop': (service, body) => {
    service.clock.stopAt(readMoment(body));
  },
  'GET /clock': (service) => ({ now: service.clock.now().toISOString() }),
  'POST /faults': (service, body) => service.faults.push(rule.parse(body) as FaultRule),
  'DELETE /faults': (service) => service.faults.clear(),
  'POST /down': (service, body) => {
    service.isDown = z.strictObject({ isDown: z.boolean() }).parse(body).isDown;
  },
  'GET /log': (service) => service.log.entries,
};

/** Maps and sets say nothing as JSON; a test reads them as records and lists. */
const readable = (_key: string, value: unknown) => {
  if (value instanceof Map) return Object.fromEntries(value);
  return value instanceof Set ? [...value] : value;
};

/** Lets a test arrange the service and read what it holds. Mounted only with `--test-routes`. */
export async function control(service: Service, request: IncomingMessage, path: string): Promise<Answer> {
  const name = `${request.method} ${path}`;
  if (name.startsWith('GET /world/')) {
    const held = service.world.read(decodeURIComponent(path.slice('/world/'.length)));
    // Going through text lets `readable` reach nested maps and sets. The `null` is needed for a
    // piece that isn't held, since `JSON.stringify(undefined)` gives undefined, which `JSON.parse`
    // can't read.
    return { status: 200, body: JSON.parse(JSON.stringify(held ?? null, readable)) };
  }
  const command = commands[name];
  if (!command) return { status: 404, body: { message: `The control endpoint has no ${name}.` } };
  // Commands that use the body parse it before they change anything, so a body that fails its
  // schema leaves the service as it was.
  try {
    return { status: 200, body: command(service, await readBody(request)) ?? null };
  } catch (error) {
    return { status: 400, body: { message: String(error) } };
  }
}
