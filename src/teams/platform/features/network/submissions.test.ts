/** @jest-environment node */
import { createServer, type IncomingMessage } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Attempt } from '@core/services/submission/types';

jest.mock('react-native-mmkv', () => ({
  createMMKV: require('react-native-mmkv/lib/createMMKV/createMockMMKV').createMockMMKV,
}));

/** The same sequence at every run, so that a failure can be looked at again. */
function dice(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

const roll = dice(48);
const carriedOut = new Map<string, string>();
let nextAnswer = () => 'ok';

/** Members whose patience ends when the service stays silent; no clock, so that a busy machine changes nothing. */
const waiting = new Map<string, AbortController>();

async function read(request: IncomingMessage) {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks).toString();
}

/** Pays once a key. It loses requests and answers, gives up like a gateway, hangs, refuses and turns away. */
const server = createServer(async (request, response) => {
  const body = await read(request);
  const key = String(request.headers['idempotency-key']);
  const fate = nextAnswer();
  if (fate === 'lost request') return void response.destroy();
  if (fate === 'too many') return void response.writeHead(429).end();
  if (fate === 'refused') {
    response.writeHead(carriedOut.has(key) ? 200 : 422, { 'content-type': 'application/json' });
    return void response.end('{}');
  }
  carriedOut.set(key, body);
  if (fate === 'lost answer') return void response.destroy();
  if (fate === 'silence') return waiting.get(key)?.abort();
  response.writeHead(fate === 'gateway' ? 504 : 200, { 'content-type': 'application/json' });
  response.end('{}');
});

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, resolve));
  process.env.EXPO_PUBLIC_SERVICE_ORIGIN = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

test('whatever is lost on the way, each payment is made once or plainly refused, and none is called failed that was made', async () => {
  const { coreFetcher } = require('./fetcher') as typeof import('./fetcher');
  const { submit } =
    require('@core/services/submission/submission') as typeof import('@core/services/submission/submission');
  const fates = ['ok', 'ok', 'lost request', 'lost answer', 'gateway', 'silence', 'refused', 'too many'];
  nextAnswer = () => fates[Math.floor(roll() * fates.length)] as string;

  async function pay(id: number) {
    const payment = {
      name: `payment-${id}`,
      readAnswer: () => 'accepted' as const,
      send: (body: { id: number }, { idempotencyKey, headers }: Attempt) => {
        const { signal } = waiting.set(idempotencyKey, new AbortController()).get(idempotencyKey) as AbortController;
        return coreFetcher.post({ url: '/pay', body, extraHeaders: headers, signal });
      },
    };
    for (;;) {
      const presses = [submit(payment, { id }), ...(roll() < 0.3 ? [submit(payment, { id })] : [])];
      const [outcome, second] = await Promise.all(presses);
      expect(second?.kind ?? 'busy').toBe('busy');
      if (outcome?.kind !== 'unknown') return outcome?.kind;
    }
  }
  const outcomes = await Promise.all(Array.from({ length: 60 }, (_, id) => pay(id)));

  const paid = [...carriedOut.values()].map((body) => (JSON.parse(body) as { id: number }).id);
  outcomes.forEach((kind, id) => {
    expect({ id, kind, times: paid.filter((other) => other === id).length }).toEqual({
      id,
      kind,
      times: kind === 'accepted' ? 1 : 0,
    });
  });
  expect(new Set(outcomes)).toEqual(new Set(['accepted', 'refused']));
}, 60_000);
