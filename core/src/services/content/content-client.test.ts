import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { getRejectedDatoConfigs, setRejectedDatoConfigs, storeContentOverride } from './config-override';
import { getClient } from './content-client';
import { prodDatoConfig } from './dato-configs';
import { GET_JSON_DATA_ITEM_QUERY } from './queries/json-data-item';

const OTHER_TOKEN = 'f'.repeat(30);
const override = (config: object) => ({
  default: { url: 'https://other.example/graphql', token: OTHER_TOKEN, ...config },
});
const flag = (env: unknown, enabled = true, type = 'json') => [
  {
    name: 'app.cms-tokens',
    enabled,
    variant: { name: 'v', enabled, payload: { type, value: JSON.stringify({ env }) } },
  },
];

const answers: (() => Response)[] = [];
const json =
  (body: object, status = 200) =>
  () =>
    ({
      status,
      statusText: status < 300 ? 'OK' : 'Refused',
      headers: { get: () => 'application/json' },
      json: async () => body,
    }) as unknown as Response;
const fetched = jest.fn(async (_url: string | URL, _init?: RequestInit) => {
  const next = answers.shift();
  if (!next) throw new TypeError('offline');
  return next();
});

beforeEach(() => {
  globalThis.fetch = fetched as typeof fetch;
  fetched.mockClear();
  answers.length = 0;
  zelkStorage.clearAll();
  setRejectedDatoConfigs(undefined);
});

const ask = () => getClient().request(GET_JSON_DATA_ITEM_QUERY, { contentId: 'housing-copy' });

test('a query is posted with the token; its answer is remembered', async () => {
  answers.push(json({ data: { jsonDataItem: { id: '1', data: { a: 1 } } } }));
  expect(await ask()).toEqual({ data: { jsonDataItem: { id: '1', data: { a: 1 } } } });
  const [url, init] = fetched.mock.calls[0] ?? [];
  expect(String(url)).toBe(prodDatoConfig.default?.url);
  expect(init).toMatchObject({
    method: 'POST',
    headers: { authorization: `Bearer ${prodDatoConfig.default?.token}` },
  });
  const body = JSON.parse(String(init?.body));
  expect(body.query.replace(/\s/g, '')).toBe(GET_JSON_DATA_ITEM_QUERY.replace(/\s/g, ''));
  expect(body.variables).toEqual({ contentId: 'housing-copy' });
  expect(getClient().read(GET_JSON_DATA_ITEM_QUERY, { contentId: 'housing-copy' })).toMatchObject({ jsonDataItem: {} });
});

test('parts of a screen that ask the same at once share one request', async () => {
  answers.push(json({ data: { jsonDataItem: { id: '1' } } }));
  expect(await Promise.all([ask(), ask()])).toEqual(Array(2).fill({ data: { jsonDataItem: { id: '1' } } }));
  expect(fetched).toHaveBeenCalledTimes(1);
  answers.push(json({ data: { jsonDataItem: { id: '2' } } }));
  expect(await ask()).toEqual({ data: { jsonDataItem: { id: '2' } } });
});

test('failures arrive in the result', async () => {
  expect(await ask()).toEqual({ error: { fetchError: { name: 'TypeError', message: 'offline' } } });
  answers.push(json({}, 503));
  expect(await ask()).toMatchObject({ error: { httpError: { status: 503 } } });
  answers.push(json({ errors: [{ message: 'No such field' }] }));
  expect((await ask()).error?.graphQLErrors?.[0]?.message).toBe('No such field');
});

test('an answer that stops half-way is a failure, and the next try asks anew', async () => {
  jest.useFakeTimers();
  const stopped = (signal?: AbortSignal | null) =>
    new Promise<string>((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason)));
  answers.push(() => Object.assign(json({})(), { json: () => stopped(fetched.mock.lastCall?.[1]?.signal) }));
  const asked = ask();
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await asked).toEqual({ error: { fetchError: { name: 'Error', message: 'Request timed out' } } });
  jest.useRealTimers();
  answers.push(json({ data: { jsonDataItem: null } }));
  expect(await ask()).toEqual({ data: {} });
});

test('an override counts until the service refuses it, and again when another arrives', async () => {
  storeContentOverride(flag(override({})));
  answers.push(json({ errors: [{ message: 'Unauthorized' }] }, 401), json({ data: { jsonDataItem: null } }));
  expect(await ask()).toEqual({ data: {} });
  expect(fetched.mock.calls.map(([url]) => String(url))).toEqual([
    'https://other.example/graphql',
    prodDatoConfig.default?.url,
  ]);
  const refused = zelkStorage.getString(appKeys.DATO_CONFIGS);
  expect(getRejectedDatoConfigs()).toBe(refused);

  storeContentOverride(flag(override({})));
  expect(getRejectedDatoConfigs()).toBe(refused);
  storeContentOverride(flag(override({ url: 'https://third.example' })));
  expect(getRejectedDatoConfigs()).toBeUndefined();
  expect(getClient().source.config.url).toBe('https://third.example');
});

test('a screen that keeps its client asks where content comes from now', async () => {
  const kept = getClient();
  storeContentOverride(flag(override({})));
  answers.push(json({ data: { jsonDataItem: { id: '2' } } }));
  await kept.request(GET_JSON_DATA_ITEM_QUERY);
  expect(String(fetched.mock.calls[0]?.[0])).toBe('https://other.example/graphql');
  expect(kept.read(GET_JSON_DATA_ITEM_QUERY)).toEqual({ jsonDataItem: { id: '2' } });
});

test('what is no override stores nothing', () => {
  const write = jest.spyOn(zelkStorage, 'setString');
  storeContentOverride([]);
  storeContentOverride(flag(undefined));
  storeContentOverride(flag(override({}), false));
  storeContentOverride(flag(override({}), true, 'string'));
  expect(write).not.toHaveBeenCalled();
  storeContentOverride(flag(override({})));
  storeContentOverride(flag(override({})));
  expect(write).toHaveBeenCalledTimes(1);
});

test("an override that can't be read is refused at once", () => {
  storeContentOverride(flag({ default: { url: 'nowhere' } }));
  expect(getClient().source).toEqual({ config: prodDatoConfig.default });
  expect(getRejectedDatoConfigs()).toBeDefined();
});
