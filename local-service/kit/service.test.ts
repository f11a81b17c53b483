/** @jest-environment node */
import type { AddressInfo } from 'node:net';
import { z } from 'zod';
import { refuse } from './answer.ts';
import type { ContentField } from './content.ts';
import { matching } from './content.ts';
import type { FaultRule } from './faults.ts';
import { serve } from './server.ts';
import { Service } from './service.ts';
import type { Exchange, Route } from './types.ts';
import { piece } from './world.ts';

/**
 * The amounts whose work was really done. They live in the world, so a test can look there for
 * what a request left behind.
 */
const payments = piece('payments', () => [] as number[]);
/**
 * A gate that the payment handler waits at. It stands open unless a test puts a pending promise
 * here to hold a payment back.
 */
let finishPayment: Promise<void> = Promise.resolve();

const routes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/payments',
    body: z.strictObject({ amount: z.number(), idempotencyKey: z.string().optional() }),
    // The refusal comes before the push, so a refused payment leaves no trace. The answer is the
    // count after the push: work that was done twice would answer 2, while a replayed answer still
    // says 1.
    handle: async ({ body, world }: Exchange<{ amount: number }>) => {
      await finishPayment;
      if (body.amount > 100) throw refuse({ status: 422, code: 'TOO_MUCH' });
      payments(world).push(body.amount);
      return { number: payments(world).length };
    },
  },
  { host: 'api', method: 'GET', path: '/payments/:id', handle: ({ params }) => params },
  { host: 'api', method: 'GET', path: '/payments/last', handle: () => 'the last' },
  {
    host: 'identity',
    method: 'GET',
    path: '/who',
    // Gives back what the handler gets to see, so that a test can compare it with what was sent.
    handle: ({ headers, cookies }) => ({ agent: headers['user-agent'], cookies }),
  },
];

/**
 * The two links are of different types, so a query has to choose its fields by the type of each
 * record.
 */
const heroes = [
  { id: 'a', _modelApiKey: 'hero', title: 'First', link: { _modelApiKey: 'route', path: '/rent' } },
  { id: 'b', _modelApiKey: 'hero', title: 'Second', link: { _modelApiKey: 'web_page', url: 'https://zelk.test' } },
];
const contentFields: ContentField[] = [{ name: 'allHeros', resolve: ({ args }) => matching(heroes, args) }];

const service = new Service({
  routes,
  contentFields,
  socket: null,
  // `nobody` belongs to no member and is refused, while `ada, fresh` still counts as `ada`.
  memberOf: (token) => (token.startsWith('ada') ? 'ada' : ''),
});
/**
 * No app and no control function: this server answers only for the hosts of the service.
 */
const server = serve(service, {}, null);
/**
 * A function, because port 0 lets the system choose, and the port is known only once the server
 * listens.
 */
const url = () => `http://127.0.0.1:${(server.address() as AddressInfo).port}/-`;

beforeAll(() => new Promise<void>((done) => server.listen(0, done)));
afterAll(() => new Promise((done) => server.close(done)));
// All tests share one service. Without the reset, payments of an earlier test would shift the
// numbers that a later one expects.
beforeEach(() => {
  service.reset();
  finishPayment = Promise.resolve();
});

/**
 * The headers are merged after `init` is spread, so a test's own headers add to the defaults and
 * don't replace them all. Every answer is read as JSON, so one with an empty body would throw
 * here.
 */
async function ask(path: string, { token = 'ada', ...init }: RequestInit & { token?: string } = {}) {
  const response = await fetch(url() + path, {
    ...init,
    headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json', ...init.headers },
  });
  return { status: response.status, body: await response.json(), headers: response.headers };
}

/**
 * Without a token the argument is `undefined`, and `ask` falls back to `ada`.
 */
const pay = (body: object, token?: string) =>
  ask('/api/payments', { method: 'POST', body: JSON.stringify(body), token });

test.each([
  ['a body with a field too many', () => pay({ amount: 1, tip: 2 }), 400, 'INVALID_REQUEST'],
  ['a body that lacks a field', () => pay({}), 400, 'INVALID_REQUEST'],
  ['no valid token', () => pay({ amount: 1 }, 'nobody'), 401, 'UNAUTHORIZED'],
  ['an unknown path', () => ask('/api/nowhere'), 501, 'UNKNOWN_PATH'],
  ['a known path with another method', () => ask('/api/payments/3', { method: 'DELETE' }), 501, 'UNKNOWN_PATH'],
])('refuses %s', async (_what, request, status, code) => {
  const answer = await request();
  expect(answer.status).toBe(status);
  expect(answer.body.error).toMatchObject({ code, retry: false, humanReadableMessage: false });
  // Only a path that nobody answers is marked as unknown in the log; a bad body or token is not.
  expect(service.log.entries.some(({ unknown }) => unknown)).toBe(status === 501);
  expect(payments(service.world)).toEqual([]);
});

// `/payments/last` stands after `/payments/:id` in the list, so the order of the routes can't be
// what decides. The path is split before it is decoded, which keeps `a%2Fb` one segment.
test('a path of its own comes before one with a value in it', async () => {
  expect((await ask('/api/payments/last')).body).toBe('the last');
  expect((await ask('/api/payments/a%2Fb')).body).toEqual({ id: 'a/b' });
});

describe('a repeated idempotency key', () => {
  const first = { amount: 5, idempotencyKey: 'one' };

  test('gets the first answer, also while the first is still running', async () => {
    // The promise runs its function at once, so `finish` is already the real resolver when the
    // timer gets it.
    let finish = () => {};
    finishPayment = new Promise((resolve) => {
      finish = resolve;
    });
    const both = Promise.all([pay(first), pay(first)]);
    // The 50 ms let both requests arrive while the first still waits at the gate. The third is
    // sent after both have their answers and gets the stored one.
    setTimeout(finish, 50);
    const answers = [...(await both), await pay(first)];
    expect(answers.map(({ body }) => body)).toEqual([{ number: 1 }, { number: 1 }, { number: 1 }]);
    expect(payments(service.world)).toEqual([5]);
  });

  // 500 is over the limit, so the first try is refused and its key forgotten. The same key then
  // works with 5, and with 6 it meets the fingerprint of the body with 5.
  test('is free again after a refusal, and refused with another body', async () => {
    expect((await pay({ ...first, amount: 500 })).status).toBe(422);
    expect((await pay(first)).status).toBe(200);
    expect((await pay({ ...first, amount: 6 })).body.error.code).toBe('IDEMPOTENCY_KEY_REUSED');
    expect(payments(service.world)).toEqual([5]);
  });
});

describe('what a test lets go wrong', () => {
  // `more` is spread last, so it can add to the rule, such as `times`, or replace its path.
  const fail = (fault: FaultRule['fault'], more?: Partial<FaultRule>) =>
    service.faults.push({ path: '/payments', fault, ...more });

  test('a lost answer leaves the work done', async () => {
    fail({ kind: 'lose-answer' });
    const submission = { amount: 7, idempotencyKey: 'lost' };
    // The connection breaks after the handler has pushed its amount, so `fetch` rejects. The
    // second sending finds the key and gets number 1 without a second push.
    await expect(pay(submission)).rejects.toThrow();
    expect((await pay(submission)).body).toEqual({ number: 1 });
    expect(payments(service.world)).toEqual([7]);
  });

  test('a refusal counts down and leaves the work undone', async () => {
    // These payments have no key, so each stands for itself: two use up `times: 2`, and the third
    // is the only one whose work is done.
    fail({ kind: 'refuse', status: 503, code: 'BUSY', retry: true }, { times: 2 });
    const answers = [await pay({ amount: 1 }), await pay({ amount: 2 }), await pay({ amount: 3 })];
    expect(answers.map(({ status }) => status)).toEqual([503, 503, 200]);
    expect(payments(service.world)).toEqual([3]);
  });

  test('a changed answer leaves the stored one as it is', async () => {
    // A `null` takes the field out of the answer, which leaves `{}`. The repeat then shows that
    // the answer kept for the key still has its number.
    fail({ kind: 'change-answer', fields: { number: null } });
    const submission = { amount: 7, idempotencyKey: 'changed' };
    expect((await pay(submission)).body).toEqual({});
    expect((await pay(submission)).body).toEqual({ number: 1 });
  });

  test('a challenge lets the request through once it brings the proof', async () => {
    fail({ kind: 'challenge', code: 'STEP_UP_REQUIRED', customProperties: { requestHash: 'h' } });
    const refused = await pay({ amount: 1 });
    expect(refused.body.error).toMatchObject({ code: 'STEP_UP_REQUIRED', customProperties: { requestHash: 'h' } });
    // The challenge isn't used up by being answered: a second try without proof is refused too.
    expect((await pay({ amount: 1 })).status).toBe(403);
    // The route's strict body doesn't name `zelkDeviceInformation`, and the payment still goes
    // through, so that field is no part of what the schema checks.
    expect((await pay({ amount: 1, zelkDeviceInformation: { requestToken: 'passed' } })).status).toBe(200);

    // A GET has no body to carry a proof, so here it comes with the token.
    service.faults.push({ path: '/payments/:id', fault: { kind: 'challenge', code: 'REQUEST_TOKEN_REQUIRED' } });
    expect((await ask('/api/payments/1')).status).toBe(403);
    expect((await ask('/api/payments/1', { token: 'ada, fresh' })).status).toBe(200);
  });
});

test('the browser’s own cookies and agent give way to those that the app sends', async () => {
  const headers = { cookie: 'browser=1', 'x-app-cookie': 'rt=a=b; other=2', 'x-app-user-agent': 'Zelk' };
  // Only the first `=` parts a cookie's name from its value, so `rt` is `a=b`. The `browser`
  // cookie is gone altogether, not merged with the others.
  expect((await ask('/identity/who', { headers })).body).toEqual({ agent: 'Zelk', cookies: { rt: 'a=b', other: '2' } });
});

describe('the content service', () => {
  const query = (text: string, variables?: object) =>
    ask('/content', { method: 'POST', body: JSON.stringify({ query: text, variables }) });

  test('picks from the records what the query asks of each type', async () => {
    const text = `query Heroes($ids: [ItemId]) {
      heroes: allHeros(filter: { id: { in: $ids } }) {
        ... on HeroRecord { title missing link { ...Path ... on WebPageRecord { url } } }
      }
    }
    fragment Path on RouteRecord { path }`;
    // The filter leaves only `b`. Its link is a web page, so the `Path` fragment adds nothing, and
    // a field that the record lacks comes back as `null`.
    expect((await query(text, { ids: ['b'] })).body.data).toEqual({
      heroes: [{ title: 'Second', missing: null, link: { url: 'https://zelk.test' } }],
    });
    // The link of `a` is a route: now `Path` applies, and `url` is absent, not `null`.
    expect((await query(text, { ids: ['a'] })).body.data.heroes[0].link).toEqual({ path: '/rent' });
  });

  test('does not pretend to know a root field that nobody brought', async () => {
    // No entry in `contentFields` has this name. An empty result would look like a real one, so
    // the answer is 501 and the log marks the request as unknown.
    expect((await query('{ allPets { id } }')).status).toBe(501);
    expect(service.log.entries.at(-1)?.unknown).toBe(true);
  });
});
